/*
 * Keeps the settings that decide which features, layout, text size and reminders a patient has,
 * together with the clinic status and the glucose monitor. The reducer holds the state and also
 * starts follow-up work, through asyncDispatch or the store that initFunctionalityStore hands
 * over. Loads and saves of the customisation both end in GET_CUSTOMIZATION_SUCCESS, where the back
 * end's record is merged into the state; reminders are the exception and apply their own action
 * once the save is accepted. Entering patient mode picks the first screen and loads everything
 * anew.
 */
import { set, trackWithProperties } from '#/analytics/client';
import {
  EVENT_LOAD_APP_CUSTOMIZATION_FAILED,
  EVENT_LOAD_APP_CUSTOMIZATION_SUCCESS,
  EVENT_LOAD_CGM_ASSIGN_STATUS_FAILED,
  EVENT_LOAD_CGM_ASSIGN_STATUS_SUCCESS,
  EVENT_UPDATE_ARTICLE_PUSH_FREQUENCY_FAILED,
  EVENT_UPDATE_MEASUREMENT_REMINDER_FAILED,
  EVENT_UPDATE_MEDICATION_REMINDER_FAILED,
} from '#/analytics/events';
import {
  type AppCustomization,
  type CgmStatus,
  getAppCustomizationByUserId,
  getCgmAssignStatus,
  updateAppCustomizationByUserId,
} from '#/api/customizationApi';
import { load } from '#/api/load';
import type { Envelope } from '#/api/transport/request';
import { write } from '#/api/write';
import { FONT_STYLES, type FontSize, type FontStyle } from '#/components/theme/fontStyles';
import { nextTurn } from '#/lib/nextTurn';
import { resetPatientStack } from '#/navigation/patientStack';
import type { AppServices } from '#/store/services';
import { type Action, createActions, type PlainAction, type Reducer } from '#/store/store';
import { login, type SignIn } from './authSlice';

/**
 * The second argument is the prefix: the types read 'FUNCTIONALITY::…', and the keys of
 * ActionFields below have to match them exactly for the reducer's cases to be typed.
 */
const actions = createActions(
  [
    'SET_SERVER_TYPE',
    'UPDATE_FONT_SIZE',
    'CHANGE_CUSTOMIZATION',
    'TOGGLE_FUNCTION',
    'UPDATE_FUNCTION',
    'GET_CUSTOMIZATION_SUCCESS',
    'GET_CGM_STATUS_SUCCESS',
    'UPDATED_CGM_STATUS',
    'UPDATE_ARTICLE_PUSH_FREQUENCY',
    'UPDATE_MEDICATION_REMINDER',
    'UPDATE_MEASUREMENT_REMINDER',
  ],
  'FUNCTIONALITY',
);

declare module '#/store/store' {
  interface ActionFields {
    'FUNCTIONALITY::SET_SERVER_TYPE': SignIn;
    'FUNCTIONALITY::UPDATE_FONT_SIZE': { fontSize: FontSize };
    'FUNCTIONALITY::CHANGE_CUSTOMIZATION': { customized: boolean };
    'FUNCTIONALITY::TOGGLE_FUNCTION': { functionName: FeatureSwitch };
    'FUNCTIONALITY::UPDATE_FUNCTION': { bodyObj: AppCustomization };
    'FUNCTIONALITY::GET_CUSTOMIZATION_SUCCESS': { res: Envelope<AppCustomization> };
    'FUNCTIONALITY::GET_CGM_STATUS_SUCCESS': { res: Envelope<CgmStatus> };
    'FUNCTIONALITY::UPDATED_CGM_STATUS': {};
    'FUNCTIONALITY::UPDATE_ARTICLE_PUSH_FREQUENCY': Pick<Reminders, 'articlePushFrequency'>;
    'FUNCTIONALITY::UPDATE_MEDICATION_REMINDER': Pick<Reminders, 'medicationReminder'>;
    'FUNCTIONALITY::UPDATE_MEASUREMENT_REMINDER': Pick<Reminders, 'measurementReminder'>;
  }
}

/**
 * Both the defaults and the source of the FeatureSwitch type. A name added here also enters the
 * state and TAKEN_OVER, and must exist in AppCustomization or the satisfies clause fails to
 * compile.
 */
const ALL_FUNCTIONS = {
  measureVital: true,
  vitalHistory: true,
  chat: true,
  visit: true,
  visitHistory: true,
  vitalTasks: true,
  healthRecords: true,
  healthGoals: true,
  medication: true,
  exercise: true,
  foodLog: true,
  education: true,
};

export type FeatureSwitch = keyof typeof ALL_FUNCTIONS;

/**
 * Optional in the back end's record but required here, because the state has a default for each
 * and saveReminder sends all three.
 */
type Reminders = Required<
  Pick<AppCustomization, 'articlePushFrequency' | 'medicationReminder' | 'measurementReminder'>
>;

export interface FunctionalityState
  extends Record<FeatureSwitch, boolean>,
    Reminders,
    Pick<AppCustomization, 'patientClinicStatus' | 'skipRewardPopup' | 'rewardPointsSettings'> {
  /** A layout of the patient's own takes the place of the main tabs. */
  customized: boolean;
  /** Whether the patient's link to the glucose vendor holds. The vendor's token itself never comes here. */
  dexcomToken?: { tokenStatus?: string | null } | null;
  fontSize: FontSize;
  /**
   * Follows fontSize, but as a merge of the styles chosen so far, so it may hold entries that the
   * present size doesn't define.
   */
  fontStyle: FontStyle;
  /** The form a patient signs whose clinic leaves the programme; no back end sends one yet. */
  agreement: object | null;
  /** Calls go to the product back end's REST service instead of GraphQL. */
  isHV: boolean;
  /**
   * Missing until the first successful load. It is the one field that survives an empty
   * customisation record.
   */
  cgmStatus?: CgmStatus;
}

/**
 * Serves three times: at the start, after a logout, and when the back end has no customisation for
 * the patient.
 */
const initialState: FunctionalityState = {
  ...ALL_FUNCTIONS,
  customized: false,
  fontSize: 'NORMAL',
  fontStyle: FONT_STYLES.NORMAL,
  articlePushFrequency: 'RECOMMENDED',
  medicationReminder: true,
  measurementReminder: true,
  patientClinicStatus: 'NORMAL',
  agreement: null,
  isHV: true,
};

/**
 * The fields copied from the record as they are. Anything not listed is dropped, so a new back end
 * field has no effect until it is added here; the clinic status and the vendor token are handled
 * separately in customizedBy.
 */
const TAKEN_OVER = [
  ...(Object.keys(ALL_FUNCTIONS) as FeatureSwitch[]),
  'customized',
  'skipRewardPopup',
  'rewardPointsSettings',
  'articlePushFrequency',
  'medicationReminder',
  'measurementReminder',
] as const satisfies (keyof AppCustomization)[];

/**
 * Set by initFunctionalityStore, which must run before any load, layout switch or change to
 * patient mode.
 */
let app: AppServices;

export function initFunctionalityStore(services: AppServices): Reducer<FunctionalityState> {
  app = services;
  return functionalityReducer;
}

/**
 * Work that follows from an action is handed to asyncDispatch instead of being awaited, so each
 * case returns the next state straight away.
 */
const functionalityReducer: Reducer<FunctionalityState> = (state = initialState, action) => {
  switch (action.type) {
    // The stored settings go over the present ones; a field that the stored copy lacks keeps its
    // default.
    case 'persist/REHYDRATE':
      return { ...state, ...action.payload.functionality };
    case 'APP::LOGOUT_RESET':
      return initialState;
    case 'AUTH::LOGIN':
      // Another patient's data may have been cleared since the sign-in named its back end.
      return state.isHV === action.isHV ? state : { ...state, isHV: action.isHV };
    case 'NAV_SERVICE::CHANGE_NAV_MODE':
      // Gets the state as it is before the new load, so the first screen follows the last known
      // customisation.
      if (action.navMode === 'patient') openPatientMode(state, action);
      return state;

    // Notes which back end to use and passes the same isHV on to the login. When that login
    // arrives as AUTH::LOGIN, the flag normally agrees already and the state object stays the
    // same.
    case actions.SET_SERVER_TYPE: {
      const { user, sessionCredentials, chatInfo, userProfile, isHV } = action;
      action.asyncDispatch(login({ user, sessionCredentials, chatInfo, userProfile, isHV }));
      return { ...state, isHV };
    }

    case actions.UPDATE_FONT_SIZE: {
      const { fontSize } = action;
      // The new size is spread last and wins wherever both define an entry. An entry only the old
      // size has stays: after SMALL and then EXTRA_LARGE, f26 is still the one of SMALL.
      return { ...state, fontSize, fontStyle: { ...state.fontStyle, ...FONT_STYLES[fontSize] } };
    }
    case actions.CHANGE_CUSTOMIZATION:
      return { ...state, customized: action.customized };
    case actions.UPDATE_ARTICLE_PUSH_FREQUENCY:
      return { ...state, articlePushFrequency: action.articlePushFrequency };
    case actions.UPDATE_MEDICATION_REMINDER:
      return { ...state, medicationReminder: action.medicationReminder };
    case actions.UPDATE_MEASUREMENT_REMINDER:
      return { ...state, measurementReminder: action.measurementReminder };

    // The switch flips before the back end has answered, so the screen reacts at once. Only the
    // one changed field is sent; the reply then comes back through GET_CUSTOMIZATION_SUCCESS and
    // has the last word.
    case actions.TOGGLE_FUNCTION: {
      const change = { [action.functionName]: !state[action.functionName] };
      action.asyncDispatch(saveCustomization(change));
      return { ...state, ...change };
    }
    // Unlike a toggle, nothing changes here until the reply arrives.
    case actions.UPDATE_FUNCTION:
      action.asyncDispatch(saveCustomization(action.bodyObj));
      return state;

    case actions.GET_CUSTOMIZATION_SUCCESS:
      return succeeded(action.res) ? customizedBy(state, action.res.data) : state;
    // Copies three fields by name, so nothing else in the reply reaches the state. A reply with
    // null data still counts as a success and leaves the three undefined.
    case actions.GET_CGM_STATUS_SUCCESS: {
      if (!succeeded(action.res)) return state;
      const { isCGMEnabled, cgmBrand, lastSeen } = action.res.data ?? {};
      action.asyncDispatch({ type: actions.UPDATED_CGM_STATUS });
      return { ...state, cgmStatus: { isCGMEnabled, cgmBrand, lastSeen } };
    }
    default:
      return state;
  }
};

/**
 * Looks at the code inside the envelope, not at the HTTP status.
 */
const succeeded = ({ code }: Envelope) => code === 200;

/** These calls resolve every reply; a refusal counts as a failure here. */
async function accepted<T>(request: Promise<Envelope<T>>): Promise<Envelope<T>> {
  const reply = await request;
  // Turning a refusal into a rejection is what keeps it from the resolve callbacks below, so they
  // only see code 200 and the failure events can fire.
  if (!succeeded(reply)) throw new Error(reply.msg ?? `Refused with code ${reply.code}`);
  return reply;
}

/**
 * A patient without a programme goes to the page before enrolment, even if the layout is
 * customised; otherwise a customised layout is put up again. With a programme and no customisation
 * the screens stay as they are. The refresh runs in all cases.
 */
function openPatientMode({ customized }: FunctionalityState, action: Action) {
  if (!app.store.getState().carePlan.programs?.length) nextTurn(() => resetPatientStack('BeforeEnrollPage'));
  else if (customized) action.asyncDispatch(() => app.store.dispatch(switchToMainFunctionality()));
  refreshCgmStats();
}

/** Fields that the record lacks keep their values; no record at all means that nothing is customised. */
function customizedBy(state: FunctionalityState, record: AppCustomization | null | undefined): FunctionalityState {
  // Everything returns to the defaults, the font size included. Only the glucose monitor stays,
  // since it comes from a request of its own.
  if (!record || Object.keys(record).length === 0) return { ...initialState, cgmStatus: state.cgmStatus };
  const { patientClinicStatus, dexcomToken } = record;
  set({ Customized: record.customized, ClinicStatus: patientClinicStatus });
  // Only undefined counts as missing: a false, such as chat: false, is taken over, and so is a
  // null.
  const taken = TAKEN_OVER.filter((field) => record[field] !== undefined).map((field) => [field, record[field]]);
  return {
    ...state,
    ...Object.fromEntries(taken),
    patientClinicStatus,
    dexcomToken: dexcomToken && { tokenStatus: dexcomToken.tokenStatus },
  };
}

/**
 * Shares the topic 'customization' with the load and with saveReminder, since all of them deal
 * with the same record. The reply is treated just like a loaded one.
 */
const saveCustomization = (change: AppCustomization) =>
  write({
    topic: 'customization',
    request: (state) => accepted(updateAppCustomizationByUserId({ ...change }, state)),
    resolve: (res) => ({ type: actions.GET_CUSTOMIZATION_SUCCESS, res }),
    reload: () => loadCustomization,
  });

/** A new session asks for it before the phone has reported its network. */
export const loadCustomization = (): Promise<void> =>
  app.store.dispatch(
    load({
      topic: 'customization',
      ungated: true,
      request: (state) => accepted(getAppCustomizationByUserId(state)),
      resolve(res) {
        // The token is taken out of the copy for analytics only. The reducer still gets the whole
        // reply, because customizedBy needs the token's status.
        const { dexcomToken: _, ...data } = res.data ?? {};
        trackWithProperties(EVENT_LOAD_APP_CUSTOMIZATION_SUCCESS, { res: { ...res, data } });
        return { type: actions.GET_CUSTOMIZATION_SUCCESS, res };
      },
      failureEvent: EVENT_LOAD_APP_CUSTOMIZATION_FAILED,
      failureProperties: (error) => ({ error }),
    }),
  );

/**
 * Only builds the load; refreshCgmStats dispatches it. The reply is reported whole, unlike that of
 * the customisation.
 */
const loadCgmStatus = () =>
  load({
    ungated: true,
    request: (state) => accepted(getCgmAssignStatus(state)),
    resolve(res) {
      trackWithProperties(EVENT_LOAD_CGM_ASSIGN_STATUS_SUCCESS, { res });
      return { type: actions.GET_CGM_STATUS_SUCCESS, res };
    },
    failureEvent: EVENT_LOAD_CGM_ASSIGN_STATUS_FAILED,
    failureProperties: (error) => ({ error }),
  });

/** Loads the customisation record and the state of the glucose monitor anew. */
export function refreshCgmStats() {
  // Neither load waits for the other, and callers get no promise: a failure of one leaves the
  // other to finish.
  void loadCustomization();
  void app.store.dispatch(loadCgmStatus());
}

/**
 * Creating this action already schedules the change of screen, so call it only to dispatch the
 * result at once. By the next turn the reducer has set customized, and the new stack opens on the
 * new state.
 */
export function switchToMainLayout(): PlainAction {
  nextTurn(() => resetPatientStack('Main'));
  return { type: actions.CHANGE_CUSTOMIZATION, customized: false };
}

export function switchToMainFunctionality(educationAllowed = true): PlainAction {
  nextTurn(() => {
    // Read in the next turn rather than at the call, so the choice of layout uses the switch as it
    // stands when the screen opens.
    const { education } = app.store.getState().functionality;
    resetPatientStack(educationAllowed && education ? 'MainFunctionalityWithEducation' : 'MainFunctionality');
  });
  return { type: actions.CHANGE_CUSTOMIZATION, customized: true };
}

export const updateFontSize = (fontSize: FontSize): PlainAction => ({ type: actions.UPDATE_FONT_SIZE, fontSize });

export const toggleFunction = (functionName: FeatureSwitch): PlainAction => ({
  type: actions.TOGGLE_FUNCTION,
  functionName,
});

export const updateFunction = (bodyObj: AppCustomization): PlainAction => ({ type: actions.UPDATE_FUNCTION, bodyObj });

/**
 * Stores a setting on the back end with the other two beside it, as the setting before has left them. The state follows
 * only when that has worked.
 */
const saveReminder = (change: Partial<Reminders>, saved: PlainAction, failureEvent: string) =>
  write({
    topic: 'customization',
    request(state) {
      // Read when the request is built, not when the change is asked for. If medicationReminder
      // has just been saved as false, a save of measurementReminder sends both as false instead of
      // bringing back the old true. The change is spread last to win over the state.
      const { articlePushFrequency, medicationReminder, measurementReminder } = state.functionality;
      const settings = { articlePushFrequency, medicationReminder, measurementReminder, ...change };
      return accepted(updateAppCustomizationByUserId(settings, state));
    },
    // The reply's data is not used: an accepted save dispatches the action prepared by the caller.
    resolve: () => saved,
    reload: () => loadCustomization,
    failureEvent,
    failureProperties: (error) => ({ error }),
  });

/**
 * Here and in the two functions below the value is passed twice: once for the request body, once
 * in the action that puts it into the state after success.
 */
export const updateArticlePushFrequency = (articlePushFrequency: Reminders['articlePushFrequency']) =>
  saveReminder(
    { articlePushFrequency },
    { type: actions.UPDATE_ARTICLE_PUSH_FREQUENCY, articlePushFrequency },
    EVENT_UPDATE_ARTICLE_PUSH_FREQUENCY_FAILED,
  );

export const updateMedicationReminder = (medicationReminder: boolean) =>
  saveReminder(
    { medicationReminder },
    { type: actions.UPDATE_MEDICATION_REMINDER, medicationReminder },
    EVENT_UPDATE_MEDICATION_REMINDER_FAILED,
  );

export const updateMeasurementReminder = (measurementReminder: boolean) =>
  saveReminder(
    { measurementReminder },
    { type: actions.UPDATE_MEASUREMENT_REMINDER, measurementReminder },
    EVENT_UPDATE_MEASUREMENT_REMINDER_FAILED,
  );
