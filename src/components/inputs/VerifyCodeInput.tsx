import { type Ref, useImperativeHandle, useRef } from 'react';
import { type TextInput as PlatformTextInput, Pressable, StyleSheet, View } from 'react-native';
import { isAndroid } from '#/platform/os';
import { Text, TextInput } from '../Text';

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

/** Typing goes to one hidden input under the cells, so that pasting and the phone's own code filling work. */
export function VerifyCodeInput(props: VerifyCodeInputProps) {
  const { verifyCode = '', onChangeText, verifyCodeLength = 6, ref } = props;
  const input = useRef<PlatformTextInput>(null);

  const onTouchInput = () => {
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
        autoFocus={isAndroid()}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        maxLength={verifyCodeLength}
        value={verifyCode}
        onChangeText={accept}
      />
      <Pressable style={styles.cells} onPress={onTouchInput}>
        {Array.from(verifyCode.padEnd(verifyCodeLength).slice(0, verifyCodeLength), (character, place) => (
          <View key={place} style={[styles.cell, character !== ' ' && styles.filled]}>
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
  filled: { borderColor: '#2D3238' },
  digit: { fontSize: 24, lineHeight: 30, color: '#2D3238' },
});
