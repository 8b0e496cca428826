import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type TextInput as NativeTextInput, StyleSheet, type TextInputProps } from 'react-native';
import { isDialogOpen } from '#/components/dialogs/dialogStore';
import { TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { DECIMAL_VALUE, INT_VALUE } from '#/lib/utilities';
import { keepEntryTime } from '#/measurement/form/measureFormSlice';
import type { ScreenNavigation } from '#/navigation/screenProps';
import { useAppDispatch } from '#/store/useStore';

interface NumberFieldProps extends TextInputProps {
  onChangeText: (text: string) => void;
  /** Takes one decimal. */
  decimal?: boolean;
}

/** Lets nothing in but the digits of a value. */
export function NumberField({ decimal, onChangeText, style, ...field }: NumberFieldProps) {
  const navigation = useNavigation<ScreenNavigation>();
  const input = useRef<NativeTextInput>(null);
  const dispatch = useAppDispatch();
  const { autoFocus } = field;

  // The menu that opened the page takes the focus back as it closes.
  useEffect(() => {
    if (!autoFocus) return;
    const stop = navigation.addListener('transitionEnd', () => {
      stop();
      // Who has opened the wheel meanwhile would get the keyboard over it.
      if (!isDialogOpen()) input.current?.focus();
    });
    return stop;
  }, [autoFocus, navigation]);

  return (
    <TextInput
      ref={input}
      keyboardType={decimal ? 'numeric' : 'number-pad'}
      returnKeyType="done"
      onChangeText={(text) => {
        dispatch(keepEntryTime());
        onChangeText((decimal ? DECIMAL_VALUE : INT_VALUE)(text));
      }}
      style={[styles.field, style]}
      {...field}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    width: 112,
    height: 56,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: '#A9CBEF',
    color: Colors.text,
    fontSize: 34,
    fontWeight: 'bold',
    textAlign: 'center',
  },
});
