import { type StyleProp, StyleSheet, type TextStyle, type TouchableOpacityProps, type ViewStyle } from 'react-native';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';

interface CustomButtonProps extends TouchableOpacityProps {
  title?: string;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Looks the same while disabled, unless `buttonStyle` says otherwise. A `style` replaces the whole look of the box. */
export const CustomButton = ({ title, buttonStyle, textStyle, ...touchable }: CustomButtonProps) => (
  <TouchableOpacity role="button" style={[styles.box, buttonStyle]} {...touchable}>
    <Text style={[styles.title, textStyle]}>{title}</Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    height: 50,
    borderWidth: 1,
    borderColor: Colors.inactive,
    backgroundColor: '#EEEEEE',
  },
  title: { textAlign: 'center' },
});
