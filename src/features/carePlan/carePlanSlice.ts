import { track, trackWithProperties } from '#/analytics/client';
import {
  EVENT_LOAD_MEDICATION_FAILED,
  EVENT_LOAD_MEDICATION_LIST_FAILED,
  EVENT_LOAD_PROGRAM_FAILED,
  EVENT_LOAD_VISIT_LIST_FAILED,
  EVENT_LOAD_VISIT_LIST_SUCCESS,
  EVENT_PRE_LOAD_PROGRAM_FAILED,
  EVENT_SHOW_GUEST_MODE,
  PROPERTIES_FAILED_REASON,
  PROPERTIES_VISIT_LIST,
} from '#/analytics/events';
import { isDue, load } from '#/api/load';
import type { MedicationItem } from '#/api/medicationApi';
import { parseTime } from '#/api/parsers/parseTime';
import type { Appointment } from '#/api/parsers/visitParsers';
import type { LoadedPrograms } from '#/api/programApi';
import { NOTIFICATION_VISITLIST_CHANGED, type NotificationOptions } from '#/api/pushNotifications';
import type { EnrolledProgram, MonitoredVital } from '#/api/records/programRecords';
import { LONGEST_WAIT } from '#/api/sending';
import { samePatient, sameSession } from '#/api/transport/openRequests';
import { withTimeout } from '#/api/transport/request';
import { isInSession } from '#/auth/authSlice';
import { loadCustomization } from '#/auth/functionalitySlice';
import { dayRange } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import { singleTimer } from '#/lib/singleTimer';
import { resetPatientStack } from '#/navigation/patientStack';
import { untilItMayCome } from '#/navigation/readingPages';
import { isMeetingEnding } from '#/platform/meetingTypes';
import { createSelector } from '#/store/createSelector';
import type { AppServices } from '#/store/services';
import type { AppState } from '#/store/store';
import { type Action, createActions, type PlainAction, type Reducer, type Thunk } from '#/store/store';
import { type CareTeamMember, contactOf, membersOf, teamOf } from './careTeam';
import { announceProgram } from './programAnnouncement';
import { setVisitHasBehavioralChange } from './videoMeetingSlice';
import { participantsOf, splitVisits, VISIT_COUNT } from './visitList';

const actions = createActions(
  [
    'PROMISE_LOAD_PROGRAMS',
    'RESOLVE_LOAD_PROGRAMS',
    'REJECT_LOAD_PROGRAMS',
    'SELECT_SCHEDULE_TO_VIEW',
    'PROMISE_LOAD_APPOINTMENTS',
    'RESOLVE_LOAD_APPOINTMENTS',
    'REJECT_LOAD_APPOINTMENTS',
    'PROMISE_MEDICATION_LIST',
    'RESOLVE_MEDICATION_LIST',
    'REJECT_MEDICATION_LIST',
    'PROMISE_MEDICATION',
    'RESOLVE_MEDICATION',
    'REJECT_MEDICATION',
    'CHANGE_CARE_TEAM_SORT_ORDER',
    'CLOSE_REMINDER',
    'GET_PROGRAM_CONFIG_SUCCESS',
    'GET_PROGRAM_CONFIG_FAILED',
    'REDIRECT_LOGIN',
  ],
  'CARE_PLAN',
);

declare module '#/store/store' {
  interface ActionFields {
    'CARE_PLAN::PROMISE_LOAD_PROGRAMS': {};
    'CARE_PLAN::RESOLVE_LOAD_PROGRAMS': LoadedPrograms;
    'CARE_PLAN::REJECT_LOAD_PROGRAMS': { error: unknown };
    'CARE_PLAN::SELECT_SCHEDULE_TO_VIEW': { schedule: string };
    'CARE_PLAN::PROMISE_LOAD_APPOINTMENTS': {};
    'CARE_PLAN::RESOLVE_LOAD_APPOINTMENTS': { appointments?: Appointment[] };
    'CARE_PLAN::REJECT_LOAD_APPOINTMENTS': { error: unknown };
    'CARE_PLAN::PROMISE_MEDICATION_LIST': {};
    'CARE_PLAN::RESOLVE_MEDICATION_LIST': { medications?: MedicationItem[] };
    'CARE_PLAN::REJECT_MEDICATION_LIST': { error: unknown };
    'CARE_PLAN::PROMISE_MEDICATION': { id: string };
    'CARE_PLAN::RESOLVE_MEDICATION': { medication?: MedicationItem };
    'CARE_PLAN::REJECT_MEDICATION': { error: unknown };
    'CARE_PLAN::CHANGE_CARE_TEAM_SORT_ORDER': { order: number[] };
    'CARE_PLAN::CLOSE_REMINDER': {};
    'CARE_PLAN::GET_PROGRAM_CONFIG_SUCCESS': LoadedPrograms;
    'CARE_PLAN::GET_PROGRAM_CONFIG_FAILED': { errorMessage: { title: string; description: string } };
    'CARE_PLAN::REDIRECT_LOGIN': {};
  }
}

export interface CarePlanState {
  /** The first one is the patient's programme everywhere. */
  programs: EnrolledProgram[];
  enrolledStatus?: string;
  vitals?: MonitoredVital[];
  lastLoadProgramsTime: number | null;
  loadingPrograms: boolean;
  loadProgramsError: unknown;
  appointments: Appointment[];
  /** From the start of today on. */
  upcomingAppointments: Appointment[];
  /** The latest one first. */
  previousAppointments: Appointment[];
  lastLoadAppointmentsTime: number | null;
  loadingAppointments: boolean;
  loadAppointmentsError: unknown;
  medications?: MedicationItem[];
  loadingMedications: boolean;
  /** The one that was opened last. */
  medication?: MedicationItem;
  /** A vital group, the tab of the schedule. */
  selectedScheduleToView: string;
  /** The patient's order of the care team: positions in the list with the primary members first. */
  order: number[];
  sortedMembers: Omit<CareTeamMember, 'firstName' | 'lastName'>[];
  reminded: boolean;
}

const initialState: CarePlanState = {
  programs: [],
  lastLoadProgramsTime: null,
  loadingPrograms: false,
  loadProgramsError: null,
  appointments: [],
  upcomingAppointments: [],
  previousAppointments: [],
  lastLoadAppointmentsTime: null,
  loadingAppointments: false,
  loadAppointmentsError: null,
  loadingMedications: false,
  selectedScheduleToView: 'BG',
  order: [],
  sortedMembers: [],
  reminded: false,
};

const RETRY_DELAY = 10_000;
const PUSH_DELAY = 2_000;

let app: AppServices;
/** One for each load: every return to the app asks, too, and an outage may last. */
const retries = { programs: singleTimer(), visits: singleTimer() };

export function initCarePlan(services: AppServices): Reducer<CarePlanState> {
  app = services;
  return carePlanReducer;
}

const retryLater = (kind: keyof typeof retries, load: Thunk) =>
  retries[kind].start(RETRY_DELAY, () => isInSession(app.store.getState()) && app.store.dispatch(load));

const carePlanReducer: Reducer<CarePlanState> = (state = initialState, action) => {
  switch (action.type) {
    case 'AUTH::LOGIN':
      action.asyncDispatch(preLoadPrograms());
      return state;
    case 'persist/REHYDRATE':
      return {
        ...state,
        ...action.payload.carePlan,
        loadingPrograms: false,
        loadingAppointments: false,
        loadingMedications: false,
        loadProgramsError: null,
        loadAppointmentsError: null,
      };

    case 'APP::LOGOUT_RESET':
      for (const retry of Object.values(retries)) retry.cancel();
      return { ...initialState, reminded: true };

    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      if (action.navMode === 'guest') track(EVENT_SHOW_GUEST_MODE);
      else action.asyncDispatch([loadPrograms(true), loadAppointments(true)]);
      return state;

    case 'NAV_SERVICE::ROUTE_CHANGED':
      showMainTabs(state.programs, action.routeName);
      return state;

    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      action.asyncDispatch([loadPrograms(true), loadAppointments(true)]);
      return state;

    case 'APP::READY':
    case 'APP_STATE::APP_STATE_CHANGE':
    case 'APP_STATE::MINUTE_BEGAN': {
      // On a new day some visits are over. That mustn't wait for the next load, which needs a network.
      const lists = visitLists(state.appointments);
      const isSameDay = lists.upcomingAppointments.length === state.upcomingAppointments.length;
      return isSameDay ? state : { ...state, ...lists };
    }

    case 'NET_INFO::CONNECTION_CHANGE':
      // A start off line has loaded nothing, and stored visits have no passwords: none could be joined.
      if (action.isConnected) action.asyncDispatch([loadPrograms(), loadAppointments()]);
      return state;

    case 'VIDEO_MEETING::ON_MEETING_STATUS_CHANGED':
      if (isMeetingEnding(action.event.meetingStatus) && app.store.getState().functionality.isHV) {
        action.asyncDispatch(loadAppointments(true));
      }
      return state;

    case 'NOTIFICATIONS::PROGRAM_CAHNGED':
    case 'NOTIFICATIONS::VISIT_CAHNGED': {
      const reload = reloadAfterPush(action.title, 'options' in action ? action.options : undefined);
      setTimeout(() => app.store.dispatch(reload), PUSH_DELAY);
      return state;
    }

    case actions.PROMISE_LOAD_PROGRAMS:
      return { ...state, loadingPrograms: true, loadProgramsError: null };
    case actions.RESOLVE_LOAD_PROGRAMS:
      return programsLoaded(state, action);
    case actions.REJECT_LOAD_PROGRAMS:
      retryLater('programs', loadPrograms(true));
      return { ...state, loadingPrograms: false, loadProgramsError: action.error };

    case actions.GET_PROGRAM_CONFIG_SUCCESS: {
      action.asyncDispatch({ type: actions.REDIRECT_LOGIN });
      const { programs, enrolledStatus, addsOn } = action;
      if (programs.length === 0) return state;
      announceProgram(action);
      return { ...state, programs, enrolledStatus, vitals: undefined, ...addsOn };
    }

    case actions.PROMISE_LOAD_APPOINTMENTS:
      return { ...state, loadingAppointments: true, loadAppointmentsError: null };
    case actions.RESOLVE_LOAD_APPOINTMENTS:
      return visitsLoaded(state, action.appointments ?? []);
    case actions.REJECT_LOAD_APPOINTMENTS:
      retryLater('visits', loadAppointments(true));
      return { ...state, loadingAppointments: false, loadAppointmentsError: action.error };

    case actions.PROMISE_MEDICATION_LIST:
      return { ...state, loadingMedications: true };
    case actions.RESOLVE_MEDICATION_LIST: {
      const hasEnded = ({ endDate }: MedicationItem) => Boolean(endDate) && parseTime(endDate) <= Date.now();
      const medications = (action.medications ?? []).filter((medication) => !hasEnded(medication));
      return { ...state, medications, loadingMedications: false };
    }
    case actions.REJECT_MEDICATION_LIST:
      return { ...state, loadingMedications: false };
    case actions.PROMISE_MEDICATION:
      return state.medication?.id === action.id ? state : { ...state, medication: { id: action.id } };
    case actions.RESOLVE_MEDICATION:
      return { ...state, medication: action.medication };

    case actions.SELECT_SCHEDULE_TO_VIEW:
      return { ...state, selectedScheduleToView: action.schedule };
    case actions.CHANGE_CARE_TEAM_SORT_ORDER: {
      const members = membersOf(teamOf(state.programs[0]));
      const sortedMembers = action.order
        .filter((position) => members[position])
        .map((position) => {
          const { firstName, lastName, ...member } = members[position];
          return member;
        });
      return { ...state, order: action.order, sortedMembers };
    }
    case actions.CLOSE_REMINDER:
      return { ...state, reminded: true };

    default:
      return state;
  }
};

/** Those from before the enrolment go as soon as there is a programme and no other page lies over them. */
function showMainTabs({ length }: EnrolledProgram[], routeName: string) {
  if (length > 0 && routeName.endsWith('ForGP')) nextTurn(() => resetPatientStack('Main'));
}

/** A reading comes first, and by its end there may be a programme again. */
const showTabsWithoutProgram: Thunk<Promise<void>> = async (_, getState) => {
  const isSamePatient = samePatient();
  await untilItMayCome('hold', app);
  if (isSamePatient() && getState().carePlan.programs.length === 0) resetPatientStack('BeforeEnrollPage');
};

function programsLoaded(
  state: CarePlanState,
  action: Extract<Action, { type: 'CARE_PLAN::RESOLVE_LOAD_PROGRAMS' }>,
): CarePlanState {
  const { programs, addsOn } = action;
  const loaded = { ...state, loadingPrograms: false, lastLoadProgramsTime: Date.now() };
  if (programs.length === 0) {
    action.asyncDispatch(showTabsWithoutProgram);
    return state.programs.length === 0 ? loaded : { ...loaded, programs };
  }
  showMainTabs(programs, app.store.getState().navService.currentRouteName);
  announceProgram(action);
  return { ...loaded, programs, ...addsOn };
}

function visitLists(appointments: Appointment[]) {
  const { upcoming, previous } = splitVisits(appointments, dayRange().start);
  return { appointments, upcomingAppointments: upcoming, previousAppointments: previous };
}

function visitsLoaded(state: CarePlanState, appointments: Appointment[]): CarePlanState {
  const lists = visitLists(appointments);
  const [total, upcoming, previous] = Object.values(lists).map(({ length }) => length);
  if (upcoming + previous < total) {
    trackWithProperties(EVENT_LOAD_VISIT_LIST_SUCCESS, { [PROPERTIES_VISIT_LIST]: { total, upcoming, previous } });
  }
  return { ...state, ...lists, loadingAppointments: false, lastLoadAppointmentsTime: Date.now() };
}

function reloadAfterPush(title: string, options: NotificationOptions | undefined): Thunk {
  if (title === NOTIFICATION_VISITLIST_CHANGED) return loadAppointments(true);
  if (options?.status === 'behavioralGoalChanged') return setVisitHasBehavioralChange(options.visitId);
  return loadPrograms(true);
}

async function fetchPrograms() {
  if (!app.api) throw new Error('The API object is missing');
  return app.api.program.fetchPrograms();
}

/** The load that ends every sign-in: it opens the app, or leads back to signed out. */
export const preLoadPrograms = (): Thunk<Promise<void>> => async (dispatch) => {
  const isSameSession = sameSession();

  await loadCustomization();
  if (!isSameSession()) return;
  try {
    // Nobody can sign in again before this one ends.
    const loaded = await withTimeout(fetchPrograms, LONGEST_WAIT);
    if (isSameSession()) dispatch({ type: actions.GET_PROGRAM_CONFIG_SUCCESS, ...loaded });
  } catch (error) {
    if (!isSameSession()) return;
    const errorMessage = { title: t('Login Failed'), description: t('Failed to get app information') };
    dispatch({ type: actions.GET_PROGRAM_CONFIG_FAILED, errorMessage });
    trackWithProperties(EVENT_PRE_LOAD_PROGRAM_FAILED, { [PROPERTIES_FAILED_REASON]: error });
  }
};

export const loadPrograms = (force = false) =>
  load({
    topic: 'programs',
    when: ({ carePlan }) => !carePlan.loadingPrograms && (force || isDue(carePlan.lastLoadProgramsTime)),
    promise: { type: actions.PROMISE_LOAD_PROGRAMS },
    request: fetchPrograms,
    resolve: (loaded) => ({ type: actions.RESOLVE_LOAD_PROGRAMS, ...loaded }),
    reject: (error) => ({ type: actions.REJECT_LOAD_PROGRAMS, error }),
    failureEvent: EVENT_LOAD_PROGRAM_FAILED,
  });

export const loadAppointments = (force = true) =>
  load({
    when: ({ carePlan }) => !carePlan.loadingAppointments && (force || isDue(carePlan.lastLoadAppointmentsTime)),
    promise: { type: actions.PROMISE_LOAD_APPOINTMENTS },
    request: () => app.api!.program.getAppointments({ count: VISIT_COUNT }),
    resolve: (appointments) => ({ type: actions.RESOLVE_LOAD_APPOINTMENTS, appointments }),
    reject: (error) => ({ type: actions.REJECT_LOAD_APPOINTMENTS, error }),
    failureEvent: EVENT_LOAD_VISIT_LIST_FAILED,
  });

export const medicationList = () =>
  load({
    promise: { type: actions.PROMISE_MEDICATION_LIST },
    request: () => app.api!.medication.medicationList(),
    resolve: (medications) => ({ type: actions.RESOLVE_MEDICATION_LIST, medications }),
    reject: (error) => ({ type: actions.REJECT_MEDICATION_LIST, error }),
    failureEvent: EVENT_LOAD_MEDICATION_LIST_FAILED,
  });

/** The product back end gives whole medications with the list. */
export const getMedication =
  ({ id }: Pick<MedicationItem, 'id'>): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { functionality, carePlan } = getState();
    if (functionality.isHV) {
      const medication = carePlan.medications?.find((each) => each.id === id);
      dispatch({ type: actions.RESOLVE_MEDICATION, medication });
      return;
    }
    await dispatch(
      load({
        promise: { type: actions.PROMISE_MEDICATION, id },
        request: () => app.api!.medication.getMedication({ id }),
        // Another one may have been opened since.
        resolve: (medication, { carePlan: { medication: opened } }) => ({
          type: actions.RESOLVE_MEDICATION,
          medication: opened?.id === id ? medication : opened,
        }),
        reject: (error) => ({ type: actions.REJECT_MEDICATION, error }),
        failureEvent: EVENT_LOAD_MEDICATION_FAILED,
      }),
    );
  };

export const selectSchedule = (schedule: string): PlainAction => ({ type: actions.SELECT_SCHEDULE_TO_VIEW, schedule });
export const changeCareTeamSortOrder = (order: number[]): PlainAction => ({
  type: actions.CHANGE_CARE_TEAM_SORT_ORDER,
  order,
});
export const closeReminder = (): PlainAction => ({ type: actions.CLOSE_REMINDER });

const firstTeam = (state: AppState) => teamOf(state.carePlan.programs[0]);

export const careTeamSelector = createSelector([(state) => firstTeam(state)?.members], (members) =>
  membersOf({ members }),
);

export const contactInfoSelector = createSelector([firstTeam], contactOf);

const withParticipants = (listOf: (state: CarePlanState) => Appointment[]) =>
  createSelector([(state) => listOf(state.carePlan), (state) => state.functionality.isHV], (visits, isHV) =>
    visits.map((visit) => ({ ...visit, participants: participantsOf(visit, isHV) })),
  );

export const appointmentsSelector = withParticipants((carePlan) => carePlan.appointments);
export const upcomingAppointmentsSelector = withParticipants((carePlan) => carePlan.upcomingAppointments);
export const previousAppointmentsSelector = withParticipants((carePlan) => carePlan.previousAppointments);
