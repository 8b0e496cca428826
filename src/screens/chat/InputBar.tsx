import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type TextInput as Field, StyleSheet } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { useInput } from '#/components/inputs/useInput';
import { Pressable, TextInput, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { chatTextInputChange } from '#/features/chat/chatSlice';
import { send } from '#/features/chat/outgoingMessages';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import { isBrowser } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';

const LOWEST = 45;
const HIGHEST = 200;

/** What the patient is writing. It begins with the kept draft and is kept in turn when the page or the app is left. */
export function useDraft() {
  const dispatch = useAppDispatch();
  const kept = useAppState(({ chat }) => chat.chatTextInputValue);
  const [writer] = useState(useAppState(({ auth }) => auth.user.id));
  const isAway = useAppState(({ appState }) => appState.appState !== 'active');
  const [text, onChangeText, latest] = useInput(kept ?? '');

  const keep = useEffectEvent(() =>
    dispatch((_, getState) => {
      const draft = latest();
      // The page may outlive a sign-out.
      if (getState().auth.user.id === writer) dispatch(chatTextInputChange(isNonBlankString(draft) ? draft : null));
    }),
  );
  useEffect(() => () => keep(), []);
  useEffect(() => {
    if (isAway) keep();
  }, [isAway]);

  const onSend = () => {
    dispatch(send(latest()));
    onChangeText('');
  };
  return { text, onChangeText, onSend };
}

export function InputBar({ text, onChangeText, onSend, onPlus }: ReturnType<typeof useDraft> & { onPlus(): void }) {
  const { f18 } = useFontStyle();
  const field = useRef<Field>(null);
  // A phone's field grows by itself; a browser's must be told, and never says that it could shrink.
  const [needed, setNeeded] = useState(LOWEST);
  const size = isBrowser() && { height: text ? needed : LOWEST };
  return (
    <>
      <Pressable accessible={false} onPress={() => field.current?.focus()} style={styles.bar}>
        <TextInput
          ref={field}
          multiline
          autoCorrect
          autoCapitalize="sentences"
          aria-label={t('Your message')}
          placeholder={t('Your message')}
          placeholderTextColor={Colors.secondaryText}
          value={text}
          onChangeText={onChangeText}
          onContentSizeChange={({ nativeEvent }) => setNeeded(nativeEvent.contentSize.height)}
          style={[styles.field, f18, size]}
        />
        {isNonBlankString(text) ? (
          <PillButton label={t('SEND')} size="f16" once={false} onPress={onSend} style={styles.send} />
        ) : (
          <TouchableOpacity role="button" aria-label={t('Share')} onPress={onPlus} style={styles.plus}>
            <Icon name="plus" size={26} color="white" />
          </TouchableOpacity>
        )}
      </Pressable>
      <KeyboardSpacer backgroundColor={Colors.background} />
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, padding: 10 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: LOWEST,
    maxHeight: HIGHEST,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 22,
    backgroundColor: 'white',
    color: Colors.text,
  },
  send: { alignSelf: 'flex-end', minHeight: LOWEST, paddingHorizontal: 12 },
  plus: {
    alignItems: 'center',
    justifyContent: 'center',
    width: LOWEST,
    height: LOWEST,
    borderRadius: LOWEST,
    backgroundColor: Colors.mainColor,
  },
});
