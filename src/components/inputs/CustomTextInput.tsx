import { type Ref, useState } from 'react';
import type { TextInput as PlatformTextInput, StyleProp, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { TextInput } from '../Text';
import { DefaultStyles } from '../theme/theme';

interface CustomTextInputProps extends Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur'> {
  containerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  /** Marks the box while it has the focus. */
  focusable?: boolean;
  ref?: Ref<PlatformTextInput>;
}

export function CustomTextInput({ containerStyle, inputStyle, defaultValue = '', ...input }: CustomTextInputProps) {
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.box, containerStyle, focused && input.focusable && styles.focused]}>
      <TextInput
        underlineColorAndroid="transparent"
        {...input}
        defaultValue={defaultValue}
        style={[DefaultStyles.text, styles.input, inputStyle]}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { height: 44, borderWidth: 1, borderColor: '#D8D8D8', backgroundColor: 'white' },
  focused: { borderBottomWidth: 3, borderBottomColor: '#0D5C9D' },
  input: { flex: 1, paddingHorizontal: 10, paddingVertical: 0 },
});
