import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, type TextInput as PlatformTextInput, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { isAndroid, isBrowser } from '#/platform/os';
import { Pressable, Text, TextInput } from '../Text';
import { Colors } from '../theme/theme';

export interface VerifyCodeInputHandle {
  /** Opens the number pad. */
  onTouchInput(): void;
}

interface VerifyCodeInputProps {
  verifyCode?: string;
  onChangeText?: (code: string) => void;
  verifyCodeLength?: number;
  ref?: Ref<VerifyCodeInputHandle>;
}

const ONLY_DIGITS = /^[0-9]*$/;

/** Phones pass by the input, since it can't be seen. */
const spoken = (code: string) =>
  isBrowser() ? null : { 'aria-label': t('Verification code'), 'aria-valuetext': code };

/** Typing goes to one hidden input under the cells, so that pasting and the phone's own code filling work. */
export function VerifyCodeInput(props: VerifyCodeInputProps) {
  const { verifyCode = '', onChangeText, verifyCodeLength = 6, ref } = props;
  const input = useRef<PlatformTextInput>(null);
  const [focused, setFocused] = useState(false);
  const nextPlace = focused ? Math.min(verifyCode.length, verifyCodeLength - 1) : null;

  const onTouchInput = () => {
    // Android puts the keyboard away and leaves the focus, with which nothing would bring it back.
    if (isAndroid() && !Keyboard.isVisible()) input.current?.blur();
    if (!input.current?.isFocused()) input.current?.focus();
  };
  useImperativeHandle(ref, () => ({ onTouchInput }));

  const accept = (text: string) => {
    if (ONLY_DIGITS.test(text)) onChangeText?.(text.slice(0, verifyCodeLength));
  };

  return (
    <View style={styles.box}>
      <TextInput
        ref={input}
        style={styles.input}
        underlineColorAndroid="transparent"
        caretHidden
        aria-label={t('Verification code')}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoFocus={isAndroid()}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        maxLength={verifyCodeLength}
        value={verifyCode}
        onChangeText={accept}
      />
      <Pressable {...spoken(verifyCode)} style={styles.cells} onPress={onTouchInput}>
        {Array.from(verifyCode.padEnd(verifyCodeLength).slice(0, verifyCodeLength), (character, place) => (
          <View
            key={place}
            style={[styles.cell, character !== ' ' && styles.filled, place === nextPlace && styles.next]}
          >
            <Text style={styles.digit}>{character}</Text>
          </View>
        ))}
      </Pressable>
    </View>
  );
}

const CELL = 50;

const styles = StyleSheet.create({
  box: { width: '100%', height: CELL },
  input: { ...StyleSheet.absoluteFill, opacity: 0 },
  cells: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 30,
  },
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CELL - 6,
    height: CELL,
    borderWidth: 1.5,
    borderRadius: 8,
    borderColor: '#C4C8CC',
    backgroundColor: 'white',
  },
  filled: { borderColor: Colors.text },
  next: { borderWidth: 2.5, borderColor: Colors.mainColor },
  digit: { fontSize: 24, lineHeight: 30, color: Colors.text },
});
