import { StyleSheet, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import {
  measurementWithConvertedUnitsSelector,
  setMoodTags,
  switchToPreScreen,
} from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { BottomSubmitBar } from '../BottomSubmitBar';

/** A reading keeps its tags under these English keys, whatever the language shown. */
const SECTIONS = [
  { title: 'Moods', tags: ['Panic', 'Anxious', 'Sad', 'Happy'] },
  {
    title: 'Symptoms',
    tags: [
      'Headache',
      'Hungry',
      'Thirsty',
      'Frequent Urination',
      'Blurred Vision',
      'Trembling',
      'Sweating',
      'Exhausted',
      'Dizzy',
      'Very Full',
    ],
  },
];

/** Every tap on a tag changes the reading at once. */
export function MoodInputContainer({ route }: ScreenProps<'MoodInput'>) {
  const { from } = route.params;
  const dispatch = useAppDispatch();
  const { f16, f18, f20 } = useFontStyle();
  const answersIn = (state: AppState) =>
    from === 'measureform' ? state.measureForm : measurementWithConvertedUnitsSelector(state);
  const chosen = useAppState((state) => answersIn(state).moodTags) ?? [];
  // The answers of this moment: a busy phone brings several taps before the page is drawn anew, and the other ones may
  // have been changed over the chat.
  const toggle = (tag: string) =>
    dispatch((send, getState) => {
      const { moodTags, hadMedicine, hadActivity, hadInsulin } = answersIn(getState());
      send(setMoodTags(from, tag, moodTags ?? [], hadMedicine, hadActivity, hadInsulin));
    });

  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.question}>
          <Text style={[styles.title, f20]}>{t('How are you today?')}</Text>
          <Text style={[styles.note, f16]}>{t('Select all that apply')}</Text>
        </View>
        {SECTIONS.map(({ title, tags }) => (
          <View key={title} style={styles.section}>
            <Text role="heading" style={[styles.title, f18]}>
              {t(title)}
            </Text>
            <View style={styles.tags}>
              {tags.map((tag) => (
                <TouchableOpacity
                  key={tag}
                  role="checkbox"
                  aria-checked={chosen.includes(tag)}
                  style={[styles.tag, chosen.includes(tag) && styles.chosen]}
                  onPress={() => toggle(tag)}
                >
                  <Text style={[styles.label, f16, chosen.includes(tag) && styles.chosenLabel]}>{t(tag)}</Text>
                </TouchableOpacity>
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
      <BottomSubmitBar title="Done" onPress={() => dispatch(switchToPreScreen())} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 20, paddingBottom: 20 },
  question: { gap: 4, padding: 20, backgroundColor: 'white' },
  title: { color: Colors.text, fontWeight: 'bold' },
  note: { color: Colors.secondaryText },
  section: { gap: 12, paddingHorizontal: 20 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tag: {
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Colors.faint,
    backgroundColor: 'white',
  },
  chosen: { borderColor: Colors.mainColor, backgroundColor: Colors.mainColor },
  label: { color: Colors.mainText, fontWeight: 'bold' },
  chosenLabel: { color: 'white' },
});
