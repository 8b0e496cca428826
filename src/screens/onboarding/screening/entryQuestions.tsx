import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_INPUT_VALUE_ON_Q3, CLICK_NOT_SURE_ON_Q3, PROPERTIES_NAME } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useInput } from '#/components/inputs/useInput';
import { Text } from '#/components/Text';
import { DefaultStyles } from '#/components/theme/theme';
import { evaluationOf, getPotentialTreatments, NO_TREATMENT } from '#/features/onboarding/questionnaire';
import { t } from '#/i18n/translator';
import { INT_VALUE } from '#/lib/utilities';
import { AnswerField, DropDowns, OptionButton, TAP_GAP, TickRow } from './answerControls';
import { selectAll } from './choiceQuestions';
import { QuestionFrame, useIsOnCard } from './QuestionFrame';
import { evaluationsWith, type QuestionProps } from './questionProps';
import { FREQUENCIES, optionOf, titleOf, UNITS } from './wording';

/** The years travel as text, since "not sure" is the empty one. */
export function SelfAssignmentQ3(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  const given = evaluationOf(name, answers.evaluations)?.yearsWithCondition;
  const [yearsWithCondition, setYears, latest] = useInput(/^\d+/.exec(String(given))?.[0] ?? '');
  const [selectNotSure, setNotSure] = useState(given === '');
  const beginsBurst = useLeadingEdge(TAP_GAP);
  const title = titleOf(name, 'years');

  const type = (text: string) => {
    if (beginsBurst()) trackWithProperties(CLICK_INPUT_VALUE_ON_Q3, { [PROPERTIES_NAME]: name });
    setYears(INT_VALUE(text));
    setNotSure(false);
  };
  const flipNotSure = () => {
    trackWithProperties(CLICK_NOT_SURE_ON_Q3, { [PROPERTIES_NAME]: name });
    setYears('');
    setNotSure(!selectNotSure);
  };

  return (
    <QuestionFrame
      title={title}
      skippable
      isAnswered={yearsWithCondition !== '' || selectNotSure}
      onDone={() => onAnswer(evaluationsWith(props, (held) => ({ ...held, yearsWithCondition: latest() })))}
    >
      <AnswerField
        aria-label={t(title)}
        keyboardType="number-pad"
        value={yearsWithCondition}
        onFocus={() => setNotSure(false)}
        onChangeText={type}
      />
      <OptionButton role="checkbox" label="Not sure" checked={selectNotSure} onPress={flipNotSure} />
      <Text style={styles.note}>{`* ${t('If you are not sure, you can provide the approximate number')}`}</Text>
    </QuestionFrame>
  );
}

export function SelfAssignmentQ6(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  const given = evaluationOf(name, answers.evaluations);
  const [freq, setFreq, latestFreq] = useInput(optionOf(FREQUENCIES, given?.freq));
  const [unit, setUnit, latestUnit] = useInput(optionOf(UNITS, given?.unit));
  return (
    <QuestionFrame
      title={titleOf(name, 'frequency')}
      skippable
      isAnswered
      onDone={() =>
        onAnswer(evaluationsWith(props, (held) => ({ ...held, freq: latestFreq().value, unit: latestUnit().value })))
      }
    >
      <DropDowns
        fields={[
          { options: FREQUENCIES, chosen: freq, onChoose: (index) => setFreq(FREQUENCIES[index]) },
          { options: UNITS, chosen: unit, onChoose: (index) => setUnit(UNITS[index]) },
        ]}
      />
    </QuestionFrame>
  );
}

export function SelfAssignmentQ7(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  const [potentialTreatments, setTreatments, latest] = useInput(getPotentialTreatments(name, answers.evaluations));
  const treatments = () =>
    latest()
      .filter(({ selected }) => selected)
      .map(({ treatment }) => treatment);
  const isFirstTap = useLeadingEdge(TAP_GAP);

  const flip = (tapped: string) => {
    if (!isFirstTap(tapped)) return;
    const ticks = !treatments().includes(tapped);
    const excludes = (other: string) => ticks && (tapped === NO_TREATMENT || other === NO_TREATMENT);
    setTreatments(
      latest().map(({ treatment, selected }) => ({
        treatment,
        selected: treatment === tapped ? ticks : selected && !excludes(treatment),
      })),
    );
  };

  return (
    <QuestionFrame
      title={titleOf(name, 'treatments')}
      secondLine={selectAll()}
      skippable
      isAnswered
      onDone={() => onAnswer(evaluationsWith(props, (held) => ({ ...held, treatments: treatments() })))}
    >
      {potentialTreatments.map(({ treatment, selected }) => (
        <TickRow key={treatment} label={treatment} checked={selected} onPress={() => flip(treatment)} />
      ))}
    </QuestionFrame>
  );
}

export const CONTACT_SEPARATOR = '::';

export function SelfAssignmentQ8Info(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  const pieces = (evaluationOf(name, answers.evaluations)?.specialistInfo?.contact ?? '').split(CONTACT_SEPARATOR);
  const [givenName, givenContact] = pieces.length === 2 ? pieces : ['', ''];
  const [specialistName, setName, latestName] = useInput(givenName);
  const [specialistContact, setContact, latestContact] = useInput(givenContact);
  const contact = () => latestName() + CONTACT_SEPARATOR + latestContact();
  return (
    <QuestionFrame
      title={`Please list specialist’s names and contact numbers below if you have them${useIsOnCard() ? '.' : ''}`}
      skippable
      isAnswered={specialistName !== ''}
      onDone={() =>
        onAnswer(
          evaluationsWith(props, (held) => ({
            ...held,
            specialistInfo: { ...held.specialistInfo, contact: contact() },
          })),
        )
      }
    >
      <Text style={styles.label}>{t('Specialist name')}</Text>
      <AnswerField placeholder={t('Full name')} value={specialistName} onChangeText={setName} />
      <Text style={styles.label}>{t('Contact information (optional)')}</Text>
      <AnswerField placeholder={t('email or phone number')} value={specialistContact} onChangeText={setContact} />
    </QuestionFrame>
  );
}

const styles = StyleSheet.create({
  note: { ...DefaultStyles.textTitle, fontWeight: '400', textAlign: 'center' },
  label: { ...DefaultStyles.textTitle, marginBottom: -8 },
});
