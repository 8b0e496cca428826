import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import { CLICK_BACK_ON_EXTRA_POP, CLICK_SURE_ON_EXTRA_POP } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { DashedLine } from '#/components/layout/DashedLine';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import {
  answersOf,
  asksForWeight,
  evaluationOf,
  type Field,
  isPositive,
  type SelfAssignmentBean,
  STATUS_CREATE,
  STATUS_VIEW,
} from '#/features/onboarding/questionnaire';
import {
  editSelfAssignment,
  entrySelector,
  setFields,
  submitSelfAssignment,
} from '#/features/onboarding/selfAssignmentSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { Footer } from './QuestionFrame';
import { QUESTIONS } from './questions';
import { type AnswerRow, reviewSections } from './reviewRows';

type Edit = Pick<AnswerRow, 'editKey' | 'condition'>;

function bringsExtraQuestions(before: SelfAssignmentBean, answer: Field) {
  if (answer.key === 'areasOfImprovement')
    return answer.value.some((area) => !before.areasOfImprovement.includes(area));
  if (answer.key === 'otherAreaAns') return asksForWeight(answer.value) && !asksForWeight(before.otherAreaAns);
  return isPositive(answer.value) && answer.value !== before[answer.key];
}

/** The card that a new "Yes" leads on to. */
function cardAfterYes(before: SelfAssignmentBean, { editKey, condition }: Edit): Edit | null {
  const held = evaluationOf(condition, before.evaluations);
  if (editKey === 'testRegularly')
    return held?.testRegularly === 'YES' ? null : { editKey: 'TestFrequency', condition };
  return held?.specialistInfo?.seenSpecialist ? null : { editKey: 'specialistInfo', condition };
}

function Row({ row, onEdit }: { row: AnswerRow; onEdit?: () => void }) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.question, f18]}>{t(row.question)}</Text>
        <Text style={[styles.answer, f20]}>{row.answer}</Text>
      </View>
      {onEdit && (
        <TouchableOpacity role="button" aria-label={`${t('Edit')}: ${t(row.question)}`} hitSlop={12} onPress={onEdit}>
          <Text style={[styles.edit, f18]}>{t('Edit')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

/** All answers of a visit's screening, each of which may be changed until the visit is over. */
export function ReviewSelfAssignmentScreen({ route }: ScreenProps<'ReviewSelfAssignment'>) {
  const { visitId, reviewStatus } = route.params;
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const answers = answersOf(useAppState((state) => entrySelector(state, visitId)));
  const [editing, setEditing] = useState<Edit | null>(null);
  const [addExtraAreas, setAddExtraAreas] = useState(false);
  const isEditable = reviewStatus !== STATUS_VIEW;

  const completeEdit = (answer: Field, isYes?: boolean) => {
    dispatch(setFields(answer, visitId, reviewStatus));
    setEditing(isYes && editing ? cardAfterYes(answers, editing) : null);
    setAddExtraAreas(bringsExtraQuestions(answers, answer));
  };
  const answerExtraQuestions = () => {
    setAddExtraAreas(false);
    navigate({ routeName: 'SelfAssignmentExtra', params: { visitId } });
  };
  const submit = () => dispatch((reviewStatus === STATUS_CREATE ? submitSelfAssignment : editSelfAssignment)(visitId));

  const SelfAssignmentEditCard = editing && QUESTIONS[editing.editKey];
  return (
    <SafeAreaView edges={isEditable ? [] : ['bottom']} style={styles.page}>
      <ScrollView contentContainerStyle={styles.column}>
        {reviewSections(answers).map(({ name = '', rows }) => (
          <Fragment key={name}>
            {name ? (
              <View style={styles.section}>
                <DashedLine />
                <Text role="heading" style={[styles.sectionName, f18]}>
                  {t(name)}
                </Text>
              </View>
            ) : null}
            {rows.map((row) => (
              <Row key={row.question} row={row} onEdit={isEditable ? () => setEditing(row) : undefined} />
            ))}
          </Fragment>
        ))}
      </ScrollView>
      {isEditable && (
        <Footer>
          <PillButton label={t('Submit')} size="f20" onPress={submit} />
        </Footer>
      )}
      <DimmedModal visible={editing !== null || addExtraAreas}>
        {SelfAssignmentEditCard && (
          <SelfAssignmentEditCard answers={answers} name={editing.condition} onAnswer={completeEdit} />
        )}
        {addExtraAreas && (
          <IllustratedPopup
            textAlignCenter
            title={t('Please answer extra questions to tailor your care')}
            description={t('Since you added a new condition, please provide us more information so we can help you!')}
            image="health-screening.png"
            imageStyle={{ width: 100, height: 100 }}
            primaryButtonTitle={t('Sure')}
            onPrimaryButton={tracked(CLICK_SURE_ON_EXTRA_POP, answerExtraQuestions)}
            secondButonTitle={t('Back to edit page')}
            onSecondButton={tracked(CLICK_BACK_ON_EXTRA_POP, () => setAddExtraAreas(false))}
          />
        )}
      </DimmedModal>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  column: { gap: 12, padding: 16, paddingBottom: 60 },
  section: { gap: 16, marginTop: 12 },
  sectionName: { color: Colors.secondaryText, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Colors.inactive,
  },
  texts: { flex: 1, gap: 6 },
  question: { color: Colors.secondaryText },
  answer: { color: Colors.title, fontWeight: 'bold' },
  edit: { color: Colors.mainColor },
});
