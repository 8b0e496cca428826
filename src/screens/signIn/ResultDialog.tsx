import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_RETURN_TO_SIGN_ON_RESET_PASSWORD_PAGE } from '#/analytics/events';
import { Illustration } from '#/components/illustrations/Illustration';
import { Text } from '#/components/Text';
import { DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { MainButton } from './SignInParts';

export type ResultType = 'RESET_PASSWORD' | 'DEFAULT';

interface ResultDialogProps {
  /** The name of a picture. */
  image: string;
  title: string;
  type: ResultType;
  ctaTxt: string;
  onClick?: () => void;
}

export function ResultDialog({ image, title, type, ctaTxt, onClick }: ResultDialogProps) {
  const { f20 } = useFontStyle();
  const press = () => {
    if (type === 'RESET_PASSWORD') track(CLICK_RETURN_TO_SIGN_ON_RESET_PASSWORD_PAGE);
    onClick?.();
  };
  return (
    <View style={styles.card}>
      <Illustration name={image} width={90} height={90} />
      <Text role="heading" style={[DefaultStyles.textHeader, f20]}>
        {title}
      </Text>
      <MainButton label={ctaTxt} onPress={press} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: 320, alignItems: 'center', gap: 22, padding: 20, borderRadius: 16, backgroundColor: 'white' },
});
