import { type Ref, useState } from 'react';
import type { TextInput as PlatformTextInput, StyleProp, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { Text, TextInput, TouchableOpacity } from '../Text';
import { DefaultStyles } from '../theme/theme';

interface LoginCustomTextInputProps extends Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur' | 'secureTextEntry'> {
  /** The picture at the left; without one, the country code of a phone number stands there. */
  svg?: 'user' | 'password' | 'code';
  type?: 'password';
  /** Of the pictures and the country code. */
  tintColor?: ColorValue;
  borderFocusColor?: ColorValue;
  borderDefaultColor?: ColorValue;
  containerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  ref?: Ref<PlatformTextInput>;
}

const PICTURES = { user: 'iconProfile', password: 'lock', code: 'message-code' };

export function LoginCustomTextInput(props: LoginCustomTextInputProps) {
  const {
    svg,
    type,
    tintColor = 'white',
    borderFocusColor = 'white',
    borderDefaultColor = 'rgb(85,135,199)',
    containerStyle,
    inputStyle,
    defaultValue = '',
    ...input
  } = props;
  const [focused, setFocused] = useState(false);
  const [passwordVisible, setPasswordVisible] = useState(false);
  const isPassword = type === 'password';

  return (
    <View style={[styles.box, { borderColor: focused ? borderFocusColor : borderDefaultColor }, containerStyle]}>
      <View style={styles.slot}>
        {svg === undefined && <Text style={[styles.countryCode, inputStyle, { color: tintColor }]}>+1</Text>}
        {svg !== undefined && PICTURES[svg] && <Icon name={PICTURES[svg]} color={tintColor} />}
      </View>
      <TextInput
        underlineColorAndroid="transparent"
        placeholderTextColor="rgba(255,255,255,0.7)"
        {...input}
        defaultValue={defaultValue}
        secureTextEntry={isPassword && !passwordVisible}
        style={[DefaultStyles.text, styles.input, inputStyle]}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
      {isPassword && (
        <TouchableOpacity
          role="button"
          aria-label={t(passwordVisible ? 'Hide password' : 'Show password')}
          hitSlop={12}
          onPress={() => setPasswordVisible(!passwordVisible)}
          style={styles.toggle}
        >
          <Icon name={passwordVisible ? 'eye' : 'eye-off'} color={tintColor} />
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 50,
    borderWidth: 1,
    borderRadius: 25,
    paddingHorizontal: 16,
    backgroundColor: 'rgb(85,135,199)',
  },
  slot: { width: 32 },
  countryCode: { fontSize: 16 },
  input: { flex: 1, minWidth: 0, height: '100%', paddingVertical: 0, paddingHorizontal: 6, color: 'white' },
  toggle: { marginLeft: 8 },
});
