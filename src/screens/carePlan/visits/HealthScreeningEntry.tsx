/*
 * Decides whether a visit offers a health screening, and gives the link to start, continue, review
 * or view it. The link's state comes from two places: selfEvaluation on the visit holds a
 * screening that was filed, while assignmentStatus in the store, kept by visit id, holds one in
 * progress. HealthScreeningEntry looks at the filed one first. invitesToScreening applies the same
 * offer rule as the link, with stricter conditions, for callers that want to prompt the patient.
 */
import type { Appointment } from '#/api/parsers/visitParsers';
import { Colors } from '#/components/theme/theme';
import { getShowHealthScreenStatus } from '#/features/carePlan/visitTiming';
import {
  type SelfAssignmentBean,
  STATUS_CREATE,
  STATUS_REVIEW,
  STATUS_VIEW,
} from '#/features/onboarding/questionnaire';
import { setAllFileds } from '#/features/onboarding/selfAssignmentSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { AppState, Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { IconLine } from './IconLine';

/** The GraphQL client marks each record with its type, which the back end refuses when the answers go back to it. */
const withoutTypeNames = (answers: unknown): Partial<SelfAssignmentBean> =>
  JSON.parse(JSON.stringify(answers), (name, value) => (name === '__typename' ? undefined : value));

/** Shows the health screening that was filed for a visit. */
export const openScreening =
  (
    { id: visitId, selfEvaluation }: Appointment,
    reviewStatus: typeof STATUS_REVIEW | typeof STATUS_VIEW,
  ): Thunk<void> =>
  (dispatch) => {
    // The route's params carry no answers, so these are put in the store before the navigation.
    // The visit must have a selfEvaluation: for undefined, JSON.stringify returns undefined, and
    // JSON.parse throws on that.
    dispatch(setAllFileds(withoutTypeNames(selfEvaluation), visitId));
    navigate({ routeName: 'ReviewSelfAssignment', params: { visitId, reviewStatus } });
  };

export const startScreening = (visitId: string) =>
  navigate({ routeName: 'SelfAssignment', params: { visitId, reviewStatus: STATUS_CREATE } });

/** Only an initial visit has a screening. */
const offersScreening = ({ carePlan, videoMeeting }: AppState, visit: Appointment) =>
  visit.type === 'INIT' &&
  getShowHealthScreenStatus(carePlan.previousAppointments, carePlan.upcomingAppointments, videoMeeting.visitStatus);

/** The visit is still to come, and the patient hasn't begun its screening. */
export const invitesToScreening = (state: AppState, visit: Appointment) =>
  offersScreening(state, visit) &&
  visit.appointmentAt > Date.now() &&
  !visit.selfEvaluation &&
  !state.selfAssignment.assignmentStatus[visit.id]?.areasOfImprovement?.length;

/**
 * The default parameter covers a visit that has no entry in assignmentStatus, which then reads as
 * not begun.
 */
function linkTextOf({
  areasOfImprovement,
  currentQuestion,
  candidateQuestions = [],
}: Partial<SelfAssignmentBean> = {}) {
  if (!areasOfImprovement?.length) return `👉 ${t('Start health screening')}`;
  // indexOf gives -1 for an unknown question, so position becomes 0 and the percentage is left
  // out. That also covers an empty list, which would otherwise mean dividing by zero. On the third
  // of eight questions the text ends in "(38%)", from 37.5 rounded.
  const position = currentQuestion ? candidateQuestions.indexOf(currentQuestion) + 1 : 0;
  const progress = position > 0 ? ` (${Math.round((100 * position) / candidateQuestions.length)}%)` : '';
  return `👉  ${t('Continue screening')}${progress}`;
}

interface HealthScreeningEntryProps {
  visit: Appointment;
  /** The visit can be started now. */
  isDue: boolean;
}

export function HealthScreeningEntry({ visit, isDue }: HealthScreeningEntryProps) {
  const dispatch = useAppDispatch();
  const answers = useAppState((state) => state.selfAssignment.assignmentStatus[visit.id]);
  const showHealthScreen = useAppState((state) => offersScreening(state, visit));
  if (!showHealthScreen) return null;

  // A filed screening stays reachable at any time, but it opens for review only while the visit is
  // due; before and after that it is shown for viewing.
  if (visit.selfEvaluation) {
    return (
      <IconLine
        icon="iconcheck_screening"
        color={isDue ? Colors.mainColor : Colors.secondaryText}
        onPress={() => dispatch(openScreening(visit, isDue ? STATUS_REVIEW : STATUS_VIEW))}
      >
        {t(isDue ? 'Review health screening' : 'Health screening')}
      </IconLine>
    );
  }
  // Without a filed screening there is a link only while the visit is due.
  if (!isDue) return null;
  return (
    <IconLine color={Colors.mainColor} onPress={() => startScreening(visit.id)}>
      {linkTextOf(answers)}
    </IconLine>
  );
}
