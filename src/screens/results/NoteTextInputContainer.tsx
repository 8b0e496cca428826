import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useInput } from '#/components/inputs/useInput';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsSqueezed } from '#/components/theme/useIsSqueezed';
import { t } from '#/i18n/translator';
import { setNoteField, switchToPreScreen } from '#/measurement/form/measureFormSlice';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** Edits the note of the shown reading. Going back by the header changes nothing. */
export function NoteTextInputContainer() {
  const dispatch = useAppDispatch();
  const noteField = useAppState((state) => state.measureForm.noteField);
  const keyboardHeight = useAppState((state) => state.keyboard.keyboardHeight);
  // Until something is typed: a message may lead to this reading, and to a note on it, over this page.
  const [typed, setTyped, latest] = useInput<string | null>(null);
  const isFirstTap = useLeadingEdge(1000);
  const { bottom } = useSafeAreaInsets();
  const { f18, f20 } = useFontStyle();
  const isSqueezed = useIsSqueezed();

  const cancel = () => dispatch(switchToPreScreen());
  const finish = () => {
    if (!isFirstTap()) return;
    dispatch(setNoteField(latest() ?? noteField, true));
    dispatch(switchToPreScreen());
  };

  return (
    <View style={styles.page}>
      {/* The header says so, too. */}
      {!isSqueezed && <Text style={[styles.heading, f20]}>{t('Notes')}</Text>}
      <TextInput
        autoFocus
        multiline
        autoCapitalize="sentences"
        textAlignVertical="top"
        aria-label={t('Notes')}
        placeholder={t('Enter notes hint')}
        placeholderTextColor={Colors.secondaryText}
        value={typed ?? noteField}
        onChangeText={setTyped}
        style={[styles.field, f18]}
      />
      <View style={[styles.bar, { marginBottom: isAndroid() ? bottom : Math.max(keyboardHeight, bottom) }]}>
        <TouchableOpacity once role="button" hitSlop={8} onPress={cancel} style={styles.button}>
          <Text style={[styles.label, f18]}>{t('Cancel')}</Text>
        </TouchableOpacity>
        <TouchableOpacity role="button" hitSlop={8} onPress={finish} style={styles.button}>
          <Text style={[styles.label, f18, styles.strong]}>{t('Done')}</Text>
        </TouchableOpacity>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  heading: { paddingHorizontal: 20, paddingTop: 20, color: Colors.text, fontWeight: 'bold' },
  field: { flex: 1, paddingHorizontal: 20, paddingVertical: 12, color: Colors.text },
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: Colors.divider,
    backgroundColor: 'rgb(250,250,250)',
  },
  button: { justifyContent: 'center', minHeight: 50 },
  label: { color: 'rgb(0,122,255)' },
  strong: { fontWeight: 'bold' },
});
