import { trackWithProperties } from '#/analytics/client';
import {
  EVENT_DAILY_MEASUREMENT_PROGRESS,
  EVENT_MEASUREMENT_PROGRESS,
  PROPERTIES_DAILY_TIMES,
  PROPERTIES_DAY,
  PROPERTIES_DAYS,
  PROPERTIES_MONTH,
} from '#/analytics/events';
import { isInSession } from '#/auth/authSlice';
import { isSelfMode } from '#/auth/careStatus';
import { isMeterPageOpen } from '#/devices/sessions/qa7/qa7State';
import { dayjs, dayKey } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { nextTurn } from '#/lib/nextTurn';
import { closePage, type OpenRoute, openRoutes, replacePage } from '#/navigation/navService';
import { mayCome, readingStage, stageAt } from '#/navigation/readingPages';
import { groupRoutes, type NavigationTarget } from '#/navigation/routes';
import { uuidV1 } from '#/platform/uuid';
import type { Action, AppState, PlainAction, Thunk } from '#/store/store';
import { guessPeriodByTheTimeOfDay } from '#/vitals/mealTimes';
import {
  isReadingGroup,
  type MeasurementMeta,
  type MeasurementRecord,
  type VitalGroup,
  type VitalGroupName,
} from '#/vitals/measurementRecord';
import { makeTriageSelector } from '../readings/selectors';
import { choiceOf, selectVitalGroup } from './group';
import { type DeviceResult, groupOfResult, isDeviceResult, measuredValues, typedValues } from './newReadingValues';
import { rewardRules } from './rewardRules';
import { resultRoute } from './screens';
import { measurementShareWithConvertedUnitsSelector } from './selectors';
import {
  actions,
  app,
  type GroupChoice,
  initialState,
  isReading,
  type ManualInput,
  type MeasureFormState,
  withNewestReading,
} from './state';
import { handOver, isMeant } from './submission';
import { haveTakenSelector } from './takeMedicationsSlice';
import { screenAfterPressure } from './triageFlow';

/** In mg/dL. */
const LOW_BLOOD_SUGAR = 70;

const triageOf = makeTriageSelector();

/** The form with this reading as the one being taken. The one before it is handed over, and nothing of it stays. */
function withNewReading(
  state: MeasureFormState,
  { asyncDispatch }: Action,
  choice: GroupChoice,
  reading: MeasurementRecord,
): MeasureFormState {
  const { cachedNewMeasurement: left } = state;
  if (isReading(left) && isMeant(state)) asyncDispatch(handOver(left));
  const { ready, waiting, onBoarding, onBoardingExercise, pullOutStripRemind, recheckBP, languageTag } = state;
  const { vitalGroup, eligibleDevices, device, defaultDevices } = choice;
  return {
    ...initialState,
    ready,
    waiting,
    onBoarding,
    onBoardingExercise,
    pullOutStripRemind,
    recheckBP,
    languageTag,
    vitalGroup,
    eligibleDevices,
    device,
    defaultDevices,
    formMode: 'new',
    cachedNewMeasurement: reading,
  };
}

/** The period of the day that today's blood sugars suggest. */
const guessedMeta = (group: VitalGroup, { measurements: { BG } }: AppState): MeasurementMeta =>
  group.name === 'BG' ? guessPeriodByTheTimeOfDay(BG.measurements, BG.offlineMeasurements) : {};

const startOfReading = (vitalGroup: VitalGroup, state: AppState) => ({
  tempId: `temp-${uuidV1()}`,
  patientId: state.auth.user.id,
  measuredAt: Date.now(),
  vitalGroup,
  noteField: '',
  hadMedicine: vitalGroup.name === 'BP' && haveTakenSelector(state),
  hadActivity: false,
  hadInsulin: false,
  moodTags: [],
});

const measuredToday = ({ challenge }: AppState) => challenge.preTasksProgress?.todayMeasurement.checkedTimes ?? 0;

const earnsPoint = (state: AppState) =>
  measuredToday(state) < rewardRules(state.functionality).dailyRewardTimes && !isSelfMode(state);

function reportProgress(state: AppState) {
  const times = measuredToday(state);
  trackWithProperties(EVENT_DAILY_MEASUREMENT_PROGRESS, {
    [PROPERTIES_DAY]: dayjs().format('YYYY-MM-DD'),
    [PROPERTIES_DAILY_TIMES]: String(times + 1),
  });
  if (times > 0) return;
  trackWithProperties(EVENT_MEASUREMENT_PROGRESS, {
    [PROPERTIES_MONTH]: dayjs().format('YYYY-MM'),
    [PROPERTIES_DAYS]: String((Number(state.userProfile.monthlyMeasurementDays) || 0) + 1),
  });
}

const groupNamed = (name: VitalGroupName) =>
  app.knowledgeBase.vitals.getSupportedVitalGroups().find((group) => group.name === name) ?? null;

/** Another group may have been selected since the measuring page opened: a reading stays with its device's group. */
const choiceFor = (form: MeasureFormState, name: VitalGroupName, state: AppState): GroupChoice =>
  form.vitalGroup?.name === name ? form : choiceOf(groupNamed(name), state);

function takeReading(form: MeasureFormState, action: DeviceResult): MeasureFormState {
  const state = app.store.getState();
  const choice = choiceFor(form, groupOfResult(action), state);
  const { vitalGroup, device, eligibleDevices } = choice;
  if (!vitalGroup) return form;
  reportProgress(state);

  const start = startOfReading(vitalGroup, state);
  const guess = guessedMeta(vitalGroup, state);
  const { vitals, meta } = measuredValues(action, guess.bgVital ?? 'glucose_before_meal', state);
  const hasModel = ({ model }: { model: string }) => model === action.deviceModel;
  const reading: MeasurementRecord = {
    ...start,
    vitals,
    meta: { ...guess, ...meta, manualInput: false },
    device: device && hasModel(device) ? device : (eligibleDevices.find(hasModel) ?? device),
    ...triageOf(state, { vitalGroupName: vitalGroup.name, measuredAt: start.measuredAt }),
    point: earnsPoint(state),
  };
  if (vitalGroup.name === 'BP') action.asyncDispatch({ type: 'NOTIFICATIONS::RESET_TIMER_BP' });
  const isOfJackMeter = action.type === 'MEASURE_WITH_QA7::MEASUREMENT_RESULT';
  const errorMessage = isOfJackMeter && Number(action.value) < LOW_BLOOD_SUGAR ? lowBloodSugar() : null;
  const comer = isOfJackMeter && !isMeterPageOpen() ? 'nextReading' : 'result';
  // Another device may have been a moment faster: then its measuring page is still there.
  if (!mayCome(comer) || (form.isOpening && readingStage())) {
    // A pressure goes with its triage's answers, which can't follow it.
    const buffered = vitalGroup.name !== 'BP';
    if (buffered) action.asyncDispatch(handOver(reading));
    action.asyncDispatch(closeMeasuringPage(action));
    return { ...form, waiting: [...form.waiting, { reading: { ...reading, buffered }, errorMessage }] };
  }
  // Another device's page may have lain over it, and given its place to the result.
  action.asyncDispatch([{ type: actions.VIEW_NEW_MEASUREMENT }, closeMeasuringPage(action)]);
  return { ...withNewReading(form, action, choice, reading), errorMessage, isOpening: true };
}

/** Left open, it would show a device that has yet to measure, and what waits would go on waiting for its end. */
const closeMeasuringPage =
  ({ type }: DeviceResult): Thunk<void> =>
  () => {
    const measuringPage = type.replace('MEASURE_WITH_', 'MeasureWith').split('::')[0];
    nextTurn(() => closePage(({ name }) => name === measuringPage));
  };

const lowBloodSugar = () => ({
  title: t('Low Result Out of Range'),
  description: t('Please eat something and try again after 15 mins'),
});

/** An app that was killed during a change of patients has kept those of the one before. */
const ownWaiting = ({ auth, measureForm }: AppState) =>
  measureForm.waiting.filter(({ reading }) => reading.patientId === auth.user.id);

function takeWaiting(form: MeasureFormState, action: Action): MeasureFormState {
  const [next] = ownWaiting(app.store.getState());
  const { reading, errorMessage } = next;
  const waiting = form.waiting.filter((each) => each !== next);
  const choice = choiceFor(form, reading.vitalGroup.name, app.store.getState());
  return { ...withNewReading(form, action, choice, reading), waiting, errorMessage };
}

/** The alert of an ended session may cover any page but the first after a reading's: there it is still to come. */
const isClearOfAlert = (state: AppState) =>
  isInSession(state) || Boolean(stageAt({ name: state.navService.previousRouteName }));

const showWaiting: Thunk<void> = (dispatch, getState) => {
  const state = getState();
  if (ownWaiting(state).length === 0 || !state.auth.isLoggedIn) return;
  if (!mayCome('nextReading') || !isClearOfAlert(state)) return;
  dispatch({ type: actions.TAKE_WAITING_READING });
  // At once: whatever else waits for the end of the former reading must find this one's page.
  openNextScreen(getState().measureForm);
};

function screenAfterReading(form: MeasureFormState): NavigationTarget {
  if (form.vitalGroup?.name === 'BG') return { routeName: 'MedicationAndActivities', params: { firstEdit: true } };
  if (form.vitalGroup?.name === 'BP') return screenAfterPressure(app.store.getState(), form);
  return resultRoute(form.vitalGroup);
}

/** Its advice can't wait under a chat. */
const isCritical = (screen: NavigationTarget, state: AppState) =>
  (typeof screen === 'object' && screen.routeName.startsWith('Triage')) ||
  /critical/i.test(measurementShareWithConvertedUnitsSelector(state).severity ?? '');

/** Another reading was typed, told or looked at there. The form holds one: the page would go on with the new values. */
const isOutdated = ({ name }: OpenRoute) => /Measurement(Manual|Result|Detail)/.test(name);

function openNextScreen(form: MeasureFormState) {
  const screen = screenAfterReading(form);
  const pages = openRoutes();
  const measuringPage = pages.findLast(stageAt);
  const comesForward = pages.some(isOutdated) || isCritical(screen, app.store.getState());
  replacePage((page) => page === measuringPage || isOutdated(page), screen, { comesForward });
}

function startEntry(form: MeasureFormState, action: Action): MeasureFormState {
  const state = app.store.getState();
  const { vitalGroup, device } = form;
  if (!vitalGroup) return form;
  return withNewReading(form, action, form, {
    ...startOfReading(vitalGroup, state),
    vitals: {},
    meta: { ...guessedMeta(vitalGroup, state), manualInput: true },
    device,
    point: false,
  });
}

const isEntry = ({ cachedNewMeasurement: reading }: MeasureFormState) =>
  isReading(reading) && Boolean(reading.meta.manualInput);

/** The page may have waited over night: as long as nothing has been entered, its reading is one of this moment. */
function renewEntry(form: MeasureFormState): MeasureFormState {
  const { vitalGroup, vitals, meta, measuredAt: before } = form.cachedNewMeasurement;
  const isUntouched = !meta?.manualTime && meta?.beforeMeal === undefined && Object.keys(vitals ?? {}).length === 0;
  if (!vitalGroup || !isEntry(form) || !isUntouched) return form;
  const state = app.store.getState();
  const { measuredAt, hadMedicine } = startOfReading(vitalGroup, state);
  return withNewestReading(form, {
    measuredAt,
    meta: { ...meta, ...guessedMeta(vitalGroup, state) },
    // Yesterday's medication isn't today's.
    ...(dayKey(before) !== dayKey(measuredAt) && { hadMedicine }),
  });
}

function saveEntry(form: MeasureFormState, input: ManualInput): MeasureFormState {
  // A field that loses the focus after "Submit" still reports its value.
  if (!isEntry(form)) return form;
  const { meta: given } = form.cachedNewMeasurement;
  const { vitals, meta } = typedValues(input, given?.bgVital ?? 'glucose_before_meal');
  return withNewestReading({ ...form, formMode: 'new' }, { vitals, meta: { ...given, ...meta, manualInput: true } });
}

function leaveEntry(
  form: MeasureFormState,
  { asyncDispatch, tempId }: Extract<Action, { type: 'MEASURE_FORM::EXIT_MANUAL' }>,
): MeasureFormState {
  const { cachedNewMeasurement: reading, formMode, manualInputConfirmed } = form;
  // A page may close only after the next reading has begun.
  const isOther = tempId !== undefined && isReading(reading) && reading.tempId !== tempId;
  if (formMode !== 'new' || isOther || (isReading(reading) && !isEntry(form))) return form;
  if (manualInputConfirmed) asyncDispatch(handOver(reading as MeasurementRecord));
  return { ...form, formMode: 'old', cachedNewMeasurement: {}, vitals: {}, manualInputConfirmed: false };
}

export function reduceNewReading(form: MeasureFormState, action: Action): MeasureFormState {
  if (isDeviceResult(action)) return takeReading(form, action);
  switch (action.type) {
    case actions.VIEW_NEW_MEASUREMENT:
      nextTurn(() => openNextScreen(form));
      return form;
    case actions.TAKE_WAITING_READING:
      return takeWaiting(form, action);
    case 'NAV_SERVICE::ROUTE_CHANGED':
      action.asyncDispatch(showWaiting);
      return form.isOpening ? { ...form, isOpening: false } : form;
    case actions.REQUEST_TO_MANUAL:
      return startEntry(form, action);
    case 'APP_STATE::APP_CAME_TO_FOREGROUND':
      return renewEntry(form);
    case 'APP_STATE::MINUTE_BEGAN':
      // The app keeps the screen on: the page may wait over night in front, too.
      return form.modal ? form : renewEntry(form);
    case actions.SAVE_MANUALINPUT:
      return saveEntry(form, action);
    case actions.CONFIRM_MANUALINPUT:
      return { ...form, manualInputConfirmed: isEntry(form) };
    case actions.GIVE_UP_READING:
      return { ...form, cachedNewMeasurement: { ...form.cachedNewMeasurement, givenUp: true } };
    case actions.EXIT_MANUAL:
      return leaveEntry(form, action);
    default:
      return form;
  }
}

/** Opens the page for typing a reading in. */
export const measureWithManual =
  (vitalName: VitalGroupName): Thunk<void> =>
  (dispatch, getState) => {
    dispatch({ type: actions.PROMISE_NEW_MEASUREMENT });
    if (!isReadingGroup(vitalName)) return;
    if (getState().measureForm.vitalGroup?.name !== vitalName) dispatch(selectVitalGroup(groupNamed(vitalName)));
    dispatch({ type: actions.REQUEST_TO_MANUAL });
    app.navigation.navigate({ routeName: groupRoutes(vitalName).entry, params: { vitalName } });
  };

/** The patient wants the measured reading to be lost. */
export const giveUpReading = (): PlainAction => ({ type: actions.GIVE_UP_READING });

export const saveManualInput = (input: ManualInput): PlainAction => ({ type: actions.SAVE_MANUALINPUT, ...input });

/** An entry page has closed. `tempId` names its reading: a reading begun since then is left alone. */
export const exitManualInput = (tempId?: string): PlainAction => ({ type: actions.EXIT_MANUAL, tempId });
