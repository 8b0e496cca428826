import { trackWithProperties } from '#/analytics/client';
import { PROPERTIES_NAME, PROPERTIES_VALUE } from '#/analytics/events';
import { useInput } from '#/components/inputs/useInput';
import { type ConditionName, evaluationOf } from '#/features/onboarding/questionnaire';
import { t } from '#/i18n/translator';
import { OptionButton } from './answerControls';
import { QuestionFrame, useIsOnCard } from './QuestionFrame';
import { evaluationsWith, type QuestionProps } from './questionProps';
import * as wording from './wording';

export const selectAll = () => `(${t('Select all that apply')})`;

interface ChoicesProps<Value> extends wording.ChoiceQuestion<Value> {
  given: unknown[];
  /** With it, any number may be chosen. */
  secondLine?: string;
  /** Questions on one condition name it in their events, and may be skipped. */
  name?: ConditionName;
  /** In the order of the choices. */
  onDone: (chosen: Value[]) => void;
}

function Choices<Value>({ title, choices, given, secondLine, name, onDone }: ChoicesProps<Value>) {
  const [marked, setMarked, latest] = useInput(given);
  const chosenOf = (values: unknown[]) => choices.map(({ value }) => value).filter((value) => values.includes(value));
  const chosen = chosenOf(marked);
  const takesSeveral = secondLine !== undefined;

  const flip = ({ value, event }: wording.Choice<Value>) => {
    const before = chosenOf(latest());
    const selects = !before.includes(value);
    trackWithProperties(event, { [PROPERTIES_VALUE]: selects, ...(name && { [PROPERTIES_NAME]: name }) });
    const others = takesSeveral ? before.filter((other) => other !== value) : [];
    setMarked(selects ? [...others, value] : others);
  };

  return (
    <QuestionFrame
      title={title}
      secondLine={secondLine}
      isAnswered={chosen.length > 0}
      skippable={name !== undefined}
      onDone={() => onDone(chosenOf(latest()))}
    >
      {choices.map((choice) => (
        <OptionButton
          key={choice.label}
          role={takesSeveral ? 'checkbox' : 'radio'}
          label={choice.label}
          checked={chosen.includes(choice.value)}
          onPress={() => flip(choice)}
        />
      ))}
    </QuestionFrame>
  );
}

export const SelfAssignmentQ1 = ({ answers, onAnswer }: QuestionProps) => (
  <Choices
    {...wording.AREAS}
    secondLine={useIsOnCard() ? selectAll() : t('Select all that apply')}
    given={answers.areasOfImprovement}
    onDone={(value) => onAnswer({ key: 'areasOfImprovement', value })}
  />
);

export const SelfAssignmentQ2BG = ({ answers, onAnswer }: QuestionProps) => (
  <Choices
    {...wording.DIABETES}
    given={[answers.diabetesAns]}
    onDone={([value = null]) => onAnswer({ key: 'diabetesAns', value })}
  />
);

export const SelfAssignmentQ2BP = ({ answers, onAnswer }: QuestionProps) => (
  <Choices
    {...wording.BLOOD_PRESSURE}
    given={[answers.bloodPressureAns]}
    onDone={([value = null]) => onAnswer({ key: 'bloodPressureAns', value })}
  />
);

export const SelfAssignmentQ2BO = ({ answers, onAnswer }: QuestionProps) => (
  <Choices
    {...wording.LUNG_DISEASE}
    {...(useIsOnCard() && { title: 'Do you have Chronic obstructive pulmonary disease (COPD)? ' })}
    given={[answers.CPODAns]}
    onDone={([value = null]) => onAnswer({ key: 'CPODAns', value })}
  />
);

export function SelfAssignmentQ4(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  return (
    <Choices
      title={wording.titleOf(name, 'doctor')}
      choices={wording.SEEN_DOCTOR}
      name={name}
      given={[evaluationOf(name, answers.evaluations)?.seenDoctorInLastSixMonth]}
      onDone={([value = null]) =>
        onAnswer(evaluationsWith(props, (held) => ({ ...held, seenDoctorInLastSixMonth: value })))
      }
    />
  );
}

export function SelfAssignmentQ5(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  return (
    <Choices
      title={wording.titleOf(name, 'testing')}
      choices={wording.TESTS_AT_HOME}
      name={name}
      given={[evaluationOf(name, answers.evaluations)?.testRegularly]}
      onDone={([testRegularly = null]) => {
        const isYes = testRegularly === 'YES';
        const answer = evaluationsWith(props, (held) => {
          const { freq, unit, ...withoutFrequency } = held;
          return { ...(isYes ? held : withoutFrequency), testRegularly };
        });
        onAnswer(answer, isYes);
      }}
    />
  );
}

export function SelfAssignmentQ8(props: QuestionProps) {
  const { answers, name, onAnswer } = props;
  return (
    <Choices
      {...wording.SPECIALIST}
      name={name}
      given={[evaluationOf(name, answers.evaluations)?.specialistInfo?.seenSpecialist]}
      onDone={([seenSpecialist = false]) => {
        const answer = evaluationsWith(props, (held) => ({
          ...held,
          specialistInfo: { ...held.specialistInfo, seenSpecialist },
        }));
        onAnswer(answer, seenSpecialist);
      }}
    />
  );
}

export const SelfAssignmentQ9 = ({ answers, onAnswer }: QuestionProps) => (
  <Choices
    {...wording.OTHER_CONDITIONS}
    secondLine={selectAll()}
    given={answers.otherAreaAns}
    onDone={(value) => onAnswer({ key: 'otherAreaAns', value })}
  />
);
