import { StyleSheet, View } from 'react-native';
import { Spinner } from '../loading/Spinner';
import { Text } from '../Text';
import { DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

export function SpinnerModalBody({ text }: { text?: string }) {
  const { f18 } = useFontStyle();
  return (
    <View style={DefaultStyles.progressContainer}>
      <Spinner size="large" />
      <Text role="heading" style={[DefaultStyles.textBlack, f18, styles.text]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: 16, paddingHorizontal: 16, textAlign: 'center' },
});
