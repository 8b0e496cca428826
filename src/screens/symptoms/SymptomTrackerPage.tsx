import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { OWN_WORDS, SymptomEnum, type SymptomKey } from '#/api/records/logRecords';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Illustration } from '#/components/illustrations/Illustration';
import { useInput } from '#/components/inputs/useInput';
import { TextInput, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { setAddedSymptoms } from '#/features/symptoms/symptomFormSlice';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import type { ScreenProps } from '#/navigation/screenProps';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch } from '#/store/useStore';
import { plainLabel } from './symptomLabels';
import { Aside, Choice, choiceStyles, NextButton, SymptomPage } from './symptomParts';

const OFFERED: SymptomEnum[] = [
  SymptomEnum.ABDOMINAL_PAIN,
  SymptomEnum.CONSTIPATION,
  SymptomEnum.DIARRHEA,
  SymptomEnum.DIZZINESS,
  SymptomEnum.HAIR_LOSS,
  SymptomEnum.HEADACHE,
  SymptomEnum.LACK_OF_APPETITE,
  SymptomEnum.NAUSEA,
  SymptomEnum.RASH,
  SymptomEnum.VOMITING,
];

interface OwnSymptomProps {
  value: string;
  onChange: (value: string) => void;
  onDelete: () => void;
}

function OwnSymptom({ value, onChange, onDelete }: OwnSymptomProps) {
  const { f18 } = useFontStyle();
  return (
    <View style={[choiceStyles.box, choiceStyles.chosen]}>
      <TextInput
        autoFocus
        aria-label={t('Symptom')}
        value={value}
        onChangeText={onChange}
        style={[styles.field, f18]}
      />
      <TouchableOpacity role="button" aria-label={t('Remove')} hitSlop={10} onPress={onDelete}>
        <Icon name="delete" color={Colors.secondaryText} />
      </TouchableOpacity>
    </View>
  );
}

interface Box {
  id: string;
  value: string;
}

function symptomsOf(selected: SymptomEnum[], boxes: Box[]): SymptomKey[] {
  const typed = boxes.map(({ value }) => value).filter(isNonBlankString);
  return [...[...selected].sort(), ...new Set(typed.map((text) => `${OWN_WORDS}${text}` as const))];
}

/** Asks which symptoms the patient has. It stays under the pages that follow, with its choices. */
export function SymptomTrackerPage({ navigation }: ScreenProps<'SymptomTracker'>) {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const [selected, setSelected, latestSelected] = useInput<SymptomEnum[]>([]);
  const [boxes, setBoxes, latestBoxes] = useInput<Box[]>([]);
  const [showExitPop, setShowExitPop] = useState(false);
  const boxCount = useRef(0);
  useEffect(() => onHardwareBack(() => true), []);

  const toggle = (code: SymptomEnum) => {
    const before = latestSelected();
    setSelected(before.includes(code) ? before.filter((each) => each !== code) : [...before, code]);
  };
  const addBox = () => {
    boxCount.current += 1;
    setBoxes([...latestBoxes(), { id: `custom_${boxCount.current}`, value: '' }]);
  };
  const count = `${selected.length + boxes.length} ${t('selected')}`;
  const next = () => {
    const symptoms = symptomsOf(latestSelected(), latestBoxes());
    if (symptoms.length === 0) return;
    track(events.CLICK_SYMPTOM_SELECTION_PAGE_NEXT_BUTTON);
    dispatch(setAddedSymptoms(symptoms));
  };
  const exit = () => {
    track(events.CLICK_SYMPTOM_SELECTION_PAGE_EXIT_BUTTON);
    setShowExitPop(false);
    navigation.goBack();
  };

  return (
    <View style={styles.page}>
      <ThemeableHeader title={t('Symptom Tracker')} headerLeft={<HeaderArrow onPress={() => setShowExitPop(true)} />} />
      <SymptomPage
        title={t('What are you experiencing?')}
        footer={
          <>
            <FittedText font={f18} style={styles.count}>
              {count}
            </FittedText>
            <NextButton disabled={symptomsOf(selected, boxes).length === 0} onPress={next} />
          </>
        }
      >
        {OFFERED.map((code) => (
          <Choice
            key={code}
            role="checkbox"
            label={plainLabel(code)}
            chosen={selected.includes(code)}
            onPress={() => toggle(code)}
          />
        ))}
        {boxes.map(({ id, value }) => (
          <OwnSymptom
            key={id}
            value={value}
            onChange={(text) => setBoxes(latestBoxes().map((box) => (box.id === id ? { id, value: text } : box)))}
            onDelete={() => setBoxes(latestBoxes().filter((box) => box.id !== id))}
          />
        ))}
        <PillButton look="outlined" label={t('+ Add Another Symptom')} onPress={addBox} />
        <Aside size="f14">{t('symptom_disclaimer')}</Aside>
      </SymptomPage>
      <DimmedModal visible={showExitPop}>
        <PopupCard
          picture={<Illustration name="exitWarning.png" width={80} height={80} />}
          text={t('symptom_exit_warning')}
          buttons={[
            { label: t('Yes, Exit'), onPress: exit },
            { label: t('Not Now'), onPress: () => setShowExitPop(false) },
          ]}
        />
      </DimmedModal>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  field: { flex: 1, minWidth: 0, paddingVertical: 10, color: Colors.text },
  count: { flex: 1, alignSelf: 'center', color: Colors.secondaryText },
});
