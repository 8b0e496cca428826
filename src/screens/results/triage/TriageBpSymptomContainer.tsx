import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_SUBMIT_ON_BP_TRIAGE_SYMPTOMS_PAGE } from '#/analytics/events';
import type { BpSymptomEnum } from '#/backend/enumerations/measurement';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useInput } from '#/components/inputs/useInput';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { setBpSymptoms, switchToRecheckBpNoticeNew } from '#/measurement/form/measureFormSlice';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch } from '#/store/useStore';
import { HIGH_BP_SYMPTOMS, LOW_BP_SYMPTOMS, symptomKey } from '../bpSymptoms';
import { useHeldBack } from '../useHeldBack';
import { TriagePage } from './TriagePage';

/** Either the patient feels fine, or the symptoms in the order in which they were tapped. */
type Choice = 'fine' | BpSymptomEnum[];

const symptomsIn = (choice: Choice) => (choice === 'fine' ? [] : choice);

/** Asks how the patient feels: somebody without symptoms rests and measures again, everybody else needs help. */
export function TriageBpSymptomContainer({ route }: ScreenProps<'TriageBpSymptom'>) {
  const { hadMedicine, isHighTriage = false } = route.params ?? {};
  const dispatch = useAppDispatch();
  const [choice, setChoice, latest] = useInput<Choice>([]);
  const isFirstTap = useLeadingEdge(1000);
  const { f20 } = useFontStyle();
  useHeldBack();

  const toggle = (code: BpSymptomEnum) => {
    const symptoms = symptomsIn(latest());
    setChoice(symptoms.includes(code) ? symptoms.filter((chosen) => chosen !== code) : [...symptoms, code]);
  };
  const submit = () => {
    if (latest().length === 0 || !isFirstTap()) return;
    track(CLICK_SUBMIT_ON_BP_TRIAGE_SYMPTOMS_PAGE);
    if (latest() === 'fine') dispatch(switchToRecheckBpNoticeNew(hadMedicine, isHighTriage));
    else dispatch(setBpSymptoms('measureform', hadMedicine, symptomsIn(latest()), isHighTriage));
  };

  return (
    <TriagePage pinsFoot foot={<PillButton label={t('Submit')} disabled={choice.length === 0} onPress={submit} />}>
      <Text role="heading" style={[styles.title, f20]}>
        {t('Are you experiencing any of the following?')}
      </Text>
      <Chip
        label="No, I feel fine"
        chosen={choice === 'fine'}
        onPress={() => setChoice(latest() === 'fine' ? [] : 'fine')}
      />
      <View style={styles.divider} />
      <View style={styles.chips}>
        {(isHighTriage ? HIGH_BP_SYMPTOMS : LOW_BP_SYMPTOMS).map((code) => (
          <Chip
            key={code}
            label={symptomKey(code)}
            chosen={symptomsIn(choice).includes(code)}
            onPress={() => toggle(code)}
          />
        ))}
      </View>
    </TriagePage>
  );
}

interface ChipProps {
  /** A key for the translator. */
  label: string;
  chosen: boolean;
  onPress: () => void;
}

function Chip({ label, chosen, onPress }: ChipProps) {
  const { f18 } = useFontStyle();
  return (
    <TouchableOpacity
      role="checkbox"
      aria-checked={chosen}
      onPress={onPress}
      style={[styles.chip, chosen && styles.chosen]}
    >
      <Text style={[styles.label, f18, chosen && styles.chosenLabel]}>{t(label)}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: 20, color: Colors.text, fontWeight: 'bold' },
  divider: { height: 1, marginVertical: 20, backgroundColor: '#D3D3D3' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 15 },
  chip: {
    alignSelf: 'flex-start',
    justifyContent: 'center',
    minWidth: '45%',
    maxWidth: '100%',
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1.5,
    borderRadius: 24,
    borderColor: Colors.mainColor,
    backgroundColor: 'white',
  },
  chosen: { backgroundColor: Colors.mainColor },
  label: { color: Colors.mainColor, textAlign: 'center' },
  chosenLabel: { color: 'white' },
});
