import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { Colors, DefaultStyles } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { useDialogName } from './dialogName';

export function SpinnerModalBody({ text }: { text?: string }) {
  const { f18 } = useFontStyle();
  useDialogName(text);
  return (
    <View style={DefaultStyles.progressContainer}>
      <ActivityIndicator size="large" color={Colors.mainColor} />
      <Text style={[DefaultStyles.textBlack, f18, styles.text]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: 16, paddingHorizontal: 16, textAlign: 'center' },
});
