import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { answersOf, type Field, getName, type QuestionId, STATUS_EDIT } from '#/features/onboarding/questionnaire';
import {
  FIRST_QUESTION,
  getNextQuestion,
  getPreQuestion,
  getProgress,
  listAfter,
  questionAfterSkip,
} from '#/features/onboarding/questionOrder';
import {
  entrySelector,
  liveSelfAssignment,
  reviewSelfAssignment,
  setFields,
} from '#/features/onboarding/selfAssignmentSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useHeldBack } from '#/screens/results/useHeldBack';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { QuestionPlace } from './QuestionFrame';
import { questionWith } from './questions';

interface HeaderProps {
  /** None on the questions about weight. */
  progress?: `${number}%`;
  onBack?: () => void;
  onExit: () => void;
}

const Header = ({ progress, onBack, onExit }: HeaderProps) => (
  <>
    <View style={styles.header}>
      <View style={styles.side}>{onBack && <HeaderArrow tintColor={Colors.secondaryText} onPress={onBack} />}</View>
      <Text style={styles.progress}>{progress}</Text>
      <TouchableOpacity role="button" onPress={onExit} style={styles.side}>
        <Text style={styles.exit}>{t('Exit')}</Text>
      </TouchableOpacity>
    </View>
    {progress && (
      <View aria-hidden style={styles.track}>
        <View style={[styles.done, { width: progress }]} />
      </View>
    )}
  </>
);

interface SelfAssignmentPageProps {
  visitId: string;
  reviewStatus: number;
  /** After the last question. */
  onEnd: () => void;
}

/** Asks one question at a time, from a list of its own: the store's rules rewrite the stored one with some answers. */
function SelfAssignmentPage({ visitId, reviewStatus, onEnd }: SelfAssignmentPageProps) {
  useHeldBack();
  const dispatch = useAppDispatch();
  const answers = answersOf(useAppState((state) => entrySelector(state, visitId)));
  const [currentQuestion, setCurrentQuestion] = useState(answers.currentQuestion || FIRST_QUESTION);
  const [list, setList] = useState(answers.candidateQuestions);
  const [showExit, setShowExit] = useState(false);

  const report = (event: string) => trackWithProperties(event, { [events.PROPERTIES_QUESTIONS]: currentQuestion });
  const store = (field: Field) => dispatch(setFields(field, visitId, reviewStatus));

  /** The place is kept at every step, so that a closed app goes on from there. */
  const standAt = (question: QuestionId, questions = list) => {
    setCurrentQuestion(question);
    setList(questions);
    store({ key: 'currentQuestion', value: question });
    store({ key: 'candidateQuestions', value: questions });
  };
  const advance = (next: QuestionId | null, questions = list) => {
    standAt(next ?? currentQuestion, questions);
    if (!next) onEnd();
  };

  const onAnswer = (answer: Field, isYes?: boolean) => {
    report(events.CLICK_NEXT_ON_SELF_ASSIGNMENT_PAGE);
    const questions = listAfter(list, currentQuestion, answer, isYes);
    store(answer);
    advance(getNextQuestion(currentQuestion, questions), questions);
  };
  const onSkip = () => {
    report(events.CLICK_SKIP_ON_SELF_ASSIGNMENT_PAGE);
    advance(questionAfterSkip(currentQuestion, list));
  };
  const onBack = () => {
    report(events.CLICK_BACK_ON_SELF_ASSIGNMENT_PAGE);
    standAt(getPreQuestion(currentQuestion, list));
  };
  const askToExit = () => {
    report(events.CLICK_EXIT_ON_SELF_ASSIGNMENT_PAGE);
    setShowExit(true);
  };
  const keepAnswering = () => {
    report(events.CLICK_NO_OPTION_ON_EXIT_SELF_ASSIGNMENT_POP);
    setShowExit(false);
  };
  const exit = () => {
    report(events.CLICK_YES_OPTION_ON_EXIT_SELF_ASSIGNMENT_POP);
    setShowExit(false);
    standAt(currentQuestion);
    liveSelfAssignment();
  };

  const Question = questionWith(currentQuestion);
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <Header
        progress={currentQuestion.includes('HS') ? undefined : getProgress(currentQuestion, list)}
        onBack={currentQuestion === FIRST_QUESTION ? undefined : onBack}
        onExit={askToExit}
      />
      <QuestionPlace value={{ onSkip }}>
        <Question
          // It begins anew, too, when the review page over it has changed an answer.
          key={currentQuestion + JSON.stringify(answers)}
          answers={answers}
          name={getName(currentQuestion, answers.diabetesAns)}
          onAnswer={onAnswer}
        />
      </QuestionPlace>
      <DimmedModal visible={showExit}>
        <IllustratedPopup
          textAlignCenter
          title={t('Do you want to complete the health screening later?')}
          description={t(
            'Self-evaluation helps your care team understand your health conditions and provide proper suggestions',
          )}
          image="illustration_sad_man.png"
          imageStyle={{ width: 100, height: 100 }}
          primaryButtonTitle={t('Keep answering')}
          onPrimaryButton={keepAnswering}
          secondButonTitle={t('Complete it later')}
          onSecondButton={exit}
        />
      </DimmedModal>
    </SafeAreaView>
  );
}

export const SelfAssignmentScreen = ({ route: { params } }: ScreenProps<'SelfAssignment'>) => (
  <SelfAssignmentPage {...params} onEnd={() => reviewSelfAssignment(params.visitId, params.reviewStatus)} />
);

/** The questions that a change on the review page has brought up. */
export const SelfAssignmentExtraScreen = ({ route }: ScreenProps<'SelfAssignmentExtra'>) => (
  <SelfAssignmentPage visitId={route.params.visitId} reviewStatus={STATUS_EDIT} onEnd={liveSelfAssignment} />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  header: { flexDirection: 'row', alignItems: 'center', height: 60 },
  side: { justifyContent: 'center', width: 80, minHeight: 44 },
  progress: { flex: 1, color: Colors.mainColor, fontSize: 19, fontWeight: 'bold', textAlign: 'center' },
  exit: { ...DefaultStyles.textContext, paddingRight: 16, textAlign: 'right' },
  track: { height: 8, backgroundColor: '#E9F1FA' },
  done: { height: 8, borderTopRightRadius: 4, borderBottomRightRadius: 4, backgroundColor: Colors.mainColor },
});
