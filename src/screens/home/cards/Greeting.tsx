import { StyleSheet } from 'react-native';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { greetingWord } from '#/lib/utilities';
import { useAppState, useClock } from '#/store/useStore';

export function Greeting() {
  const { f20 } = useFontStyle();
  const name = useAppState(
    ({ userProfile: { nickname, firstName }, auth }) => nickname || firstName || auth.user.username,
  );
  const word = useClock(greetingWord);
  return <Text role="heading" style={[styles.greeting, f20]}>{`${t(word)}, ${name}`}</Text>;
}

const styles = StyleSheet.create({
  greeting: { paddingHorizontal: 16, color: Colors.text, fontWeight: 'bold' },
});
