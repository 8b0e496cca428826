import { StyleSheet, View } from 'react-native';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { greetingWord } from '#/lib/utilities';
import { useAppState } from '#/store/useStore';
import type { HomeCardProps } from './homeCard';

export function Greeting({ refreshing, onRefresh }: HomeCardProps) {
  const { f20 } = useFontStyle();
  const name = useAppState(
    ({ userProfile: { nickname, firstName }, auth }) => nickname || firstName || auth.user.username,
  );
  return (
    <View style={styles.row}>
      <Text role="heading" style={[styles.greeting, f20]}>{`${t(greetingWord())}, ${name}`}</Text>
      <View>
        <RefreshButton refreshing={refreshing} onRefresh={onRefresh} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  greeting: { flex: 1, paddingLeft: 16, color: '#2D3238', fontWeight: 'bold' },
});
