/*
 * Runs every kind of change a patient can make through the same four mishaps: an older load that
 * answers late, a lost answer, a second change after a lost one, and an ended session. Each row of
 * the table says how to load, change and read one thing; phoneWith turns a row into a signed-in
 * app on a local back end with the first state loaded. The tests then set a fault, change, and
 * compare what the store shows with what a fresh load brings. The order matters: faults are set
 * after the first load, so that they hit only what the test is about.
 */
import type { BackendApi } from '#/api/backendApi';
import { loadCustomization, updateFunction, updateMedicationReminder } from '#/auth/functionalitySlice';
import { initializeKnowledgeBaseAPI } from '#/devices/knowledgeBase';
import { loadRegisteredDevices } from '#/devices/userDevicesSlice';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { loadConsent, submitPatientConsent } from '#/features/carePlan/consentForm';
import { loadMHRById, reviewMHRById } from '#/features/carePlan/mhrSlice';
import { enrollClassSession, getClassEnrollSession, getClassSessionList } from '#/features/chat/onlineClassSlice';
import { loadArticlesByCategory, saveArticle } from '#/features/education/articleLoads';
import { editTips, loadTipsFormServer } from '#/features/education/tipsSlice';
import { activateExerciseFeature } from '#/features/exercise/walkingGoal';
import { load as loadMeals, loadSingle } from '#/features/food/foodDiarySlice';
import { editFoodEntry } from '#/features/food/foodEntryFormSlice';
import { askAboutDoses, updateMedicationLogRecord } from '#/features/home/medicationLog';
import { doRewardRedeem, loadRedeemList, loadRedeemTemplatesList } from '#/features/rewards/redeemSlice';
import { newPhotoSaved, uploadAndSubmitEntry } from '#/features/settings/avatarSlice';
import { insuranceCardList, removeInsuranceCard } from '#/features/settings/insuranceCardSlice';
import { orderRequestOf } from '#/features/settings/orderAddress';
import { loadOrders, submitOrder } from '#/features/settings/orderSuppliesSlice';
import { editUserEmailAddress, loadUserProfile } from '#/features/settings/userProfileSlice';
import { submitNote } from '#/measurement/readings/editQueues';
import { loadMeasurements } from '#/measurement/readings/loading';
import { putFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import type { AppState, Dispatch } from '#/store/store';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect } from '#/testing/logsTesting';
import { devicesOf } from '../../local-backend/domains/devices';
import { takingLogOf } from '../../local-backend/domains/medications';
import { reportsOf } from '../../local-backend/domains/programmes/reports';
import type { Patient } from '../../local-backend/patients';

/**
 * One row of the table. The functions get the state as it was when they were called, so a change
 * picks its target from what was shown before it.
 */
interface Kind {
  /**
   * Whose data the local back end serves; 'maria' where it is left out.
   */
  username?: string;
  /**
   * Which of the two back ends the app talks to; true where it is left out.
   */
  isHV?: boolean;
  /** The load's own path at the back end. */
  path: string;
  /** The write's path, where it isn't the change's first request. */
  sent?: string;
  /** What must be there before. */
  first?(dispatch: Dispatch, api: BackendApi, patient: Patient): unknown;
  /**
   * Used for the first state and again for every later look at the back end, so it has to ask anew
   * each time.
   */
  load(dispatch: Dispatch, state: AppState, patient: Patient): unknown;
  /** The second time the patient has thought better of it. */
  change(dispatch: Dispatch, state: AppState, patient: Patient, isSecond: boolean): unknown;
  /**
   * Reduced to what the change touches. The results are compared by value before and after, so
   * anything that differs from load to load has to be left out.
   */
  shown(state: AppState): unknown;
  /** What the clinic has of the last change, where no page shows it, and what it must be. */
  held?(patient: Patient): unknown;
  wanted?: string;
}

/**
 * Months count from 0, so 5 is June, and the hour is local time. The same number is the key of the
 * reminder list and the time sent with the answer.
 */
const DOSE_TIME = new Date(2025, 5, 4, 8).getTime();
const ADDRESS = {
  ...{ name: 'Maria Lopez', phoneNumber: '5550100001', streetName: '12 Main St', unit: '' },
  ...{ city: 'Davis', state: 'CA', postCode: '95616' },
};

/**
 * The row for the picture puts a file at this address before it tells the store of the photo.
 */
const PHOTO = { uri: `${CAMERA_FOLDER}new.jpg`, width: 600, height: 600 };

/**
 * Kept apart because two rows use it; the second only swaps the back end and the load's path.
 */
const MEAL_NOTE: Kind = {
  path: 'food-log/',
  // Fills entryIds, from which the load and the change both take their first entry.
  first: (dispatch) => dispatch(loadMeals()),
  load: (dispatch, { foodDiary }) => dispatch(loadSingle(foodDiary.entryIds[0])),
  change: (dispatch, { foodDiary }, _, isSecond) => {
    const note = isSecond ? 'With beans' : 'With rice';
    return dispatch(editFoodEntry({ id: foodDiary.entryIds[0], note, mealType: 'lunch' }));
  },
  // The entry may be absent from the map while its id is already listed.
  shown: ({ foodDiary }) => foodDiary.entryMap[foodDiary.entryIds[0]]?.note,
};

/** Whatever the patient can change has its row here. */
const KINDS: Record<string, Kind> = {
  'a redeemed reward': {
    first: (dispatch) => dispatch(loadRedeemTemplatesList()),
    path: 'reward-redeem/list',
    load: (dispatch) => dispatch(loadRedeemList()),
    // Number(false) is 0 and Number(true) is 1. With A, B and C available the first change takes
    // A. The second takes B if A still shows as available, or C if A has dropped out of the
    // filter.
    change: (dispatch, { redeem }, _, isSecond) =>
      dispatch(doRewardRedeem({ id: redeem.data.filter(({ status }) => status === 'available')[Number(isSecond)].id })),
    // Sorted, so that a list in another order doesn't count as a difference.
    shown: ({ redeem }) => redeem.data.map(({ id, status }) => `${id} ${status}`).sort(),
  },
  'an answered dose': {
    path: 'taking-log/list',
    load: (dispatch) => dispatch(askAboutDoses(DOSE_TIME)),
    change: (dispatch, { notifications }, _, isSecond) => {
      // Fails at once if no reminder is filed under the dose's time, since there is then nothing
      // to take apart.
      const [{ medicationId }] = notifications.medicationReminderList[DOSE_TIME];
      const status = isSecond ? 'Skipped' : 'Taken';
      return dispatch(updateMedicationLogRecord({ medicationId, scheduledTs: DOSE_TIME, status }));
    },
    shown: ({ notifications }) => notifications.medicationReminderList,
    // The reminder list doesn't tell which answer was given, so the last entry of the log is read.
    // A first 'Taken' sent again after the second answer would stand there instead of 'Skipped'.
    held: (patient) => takingLogOf(patient).at(-1)?.status,
    wanted: 'Skipped',
  },
  'a reminder': {
    path: 'app-functions',
    // Called directly, without dispatch, unlike the loads of most rows.
    load: () => loadCustomization(),
    // Switches off first and on the second time. The tests that want a difference therefore need a
    // patient whose reminder starts switched on.
    change: (dispatch, _state, _patient, isSecond) => dispatch(updateMedicationReminder(isSecond)),
    shown: ({ functionality }) => functionality.medicationReminder,
  },
  'a closed offer': {
    path: 'app-functions',
    load: () => loadCustomization(),
    change: (dispatch, _state, _patient, isSecond) => dispatch(updateFunction({ skipRewardPopup: isSecond })),
    shown: ({ functionality }) => functionality.skipRewardPopup,
  },
  'a signed form': {
    username: 'nora',
    path: 'consent-form',
    load: (dispatch) => dispatch(loadConsent()),
    change: (dispatch, _state, _patient, isSecond) => dispatch(submitPatientConsent('', isSecond ? 'O.N.' : 'N.O.')),
    shown: ({ videoMeeting }) => videoMeeting.consentEntry.consent,
  },
  'tracked steps': {
    username: 'james',
    path: 'enrolled-programs',
    load: (dispatch) => dispatch(loadPrograms(true)),
    // The other way round than the reminder: on first, then off.
    change: (dispatch, _state, _patient, isSecond) => dispatch(activateExerciseFeature(!isSecond)),
    shown: ({ exercise }) => exercise.featureEnabled,
  },
  'a meal’s note': MEAL_NOTE,
  'a meal’s note on the older back end': { ...MEAL_NOTE, isHV: false, path: 'getFoodLog' },
  'a supply order': {
    path: '/orders',
    load: (dispatch) => dispatch(loadOrders(true)),
    // The first order has an empty unit and the second has '7', which tells them apart in the list
    // below.
    change: (dispatch, _state, _patient, isSecond) =>
      dispatch(submitOrder(orderRequestOf({ ...ADDRESS, unit: isSecond ? '7' : '' }, false, 'Clinic'))),
    shown: ({ orderSupplies }) => orderSupplies.orders.map(({ id, shipTo }) => `${id} ${shipTo.address?.unit}`).sort(),
  },
  'a removed insurance card': {
    isHV: false,
    path: 'insuranceList',
    // Puts a card at the back end, so that there is one to remove.
    first: (_, api) => api.fileOps.uploadInsuranceCard('card.jpg'),
    load: (dispatch) => dispatch(insuranceCardList()),
    // Takes whichever card is first at that moment, so the list must not be empty on either
    // change.
    change: (dispatch, { insuranceCard }) => dispatch(removeInsuranceCard(insuranceCard.entryMap[0].id)),
    shown: ({ insuranceCard }) => insuranceCard.entryMap.map(({ id }) => id),
  },
  'an e-mail address': {
    path: '/patient/',
    load: (dispatch) => dispatch(loadUserProfile()),
    change: (dispatch, _state, _patient, isSecond) =>
      dispatch(editUserEmailAddress(isSecond ? 'newer@example.com' : 'new@example.com')),
    shown: ({ userProfile }) => userProfile.email,
  },
  'a profile picture': {
    path: '/patient/',
    sent: '/patient/',
    load: (dispatch) => dispatch(loadUserProfile()),
    // The file has to exist before the upload reads it, and the store has to know the photo before
    // uploadAndSubmitEntry, which is given no argument. `sent` aims the lost answer at the write
    // to the profile instead of the change's first request.
    change(dispatch) {
      putFile(PHOTO.uri, new Uint8Array([1, 2, 3]));
      dispatch(newPhotoSaved(PHOTO));
      return dispatch(uploadAndSubmitEntry());
    },
    // Cuts off the query, so that 'a.jpg?x=1' and 'a.jpg?x=2' count as the same picture.
    shown: ({ userProfile }) => userProfile.avatar?.link?.split('?')[0],
  },
  'a class': {
    path: 'is/enrolled',
    first: (dispatch) => dispatch(getClassSessionList('class-carbs')),
    load: (dispatch) => dispatch(getClassEnrollSession('class-carbs')),
    // Takes the last session, then the one before it, so the class needs at least two. They come
    // from the list that `first` has loaded.
    change: (dispatch, { onlineClass }, _, isSecond) =>
      dispatch(enrollClassSession(onlineClass.classMap['class-carbs'].sessions!.at(isSecond ? -2 : -1)!)),
    shown: ({ onlineClass }) => onlineClass.classMap['class-carbs']?.enrolled?.sessionId,
  },
  'a saved article': {
    path: 'articles/search',
    load: (dispatch) => dispatch(loadArticlesByCategory('cat-for-you')),
    // Sends the same call both times, for the first article of the category.
    change: (dispatch, { education }) => {
      const [{ id, url }] = education.articles['cat-for-you'].content;
      return dispatch(saveArticle({ id, url, callback: () => {} }));
    },
    shown: ({ education }) => education.articles['cat-for-you'].content[0].saved,
  },
  'a reading’s note': {
    path: 'measurement/search',
    load: (dispatch) => dispatch(loadMeasurements('BP', true)),
    // submitNote is handed nothing, so the note has to be in the store before it runs. The cast
    // lets the bare action past dispatch's type.
    change: (dispatch, { measurements }, _, isSecond) => {
      const { id } = measurements.BP.measurements[0];
      const note = isSecond ? 'At rest' : 'After a walk';
      dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_NOTE', id, note, vitalGroupName: 'BP' } as never);
      return dispatch(submitNote());
    },
    shown: ({ measurements }) => measurements.BP.measurements[0]?.meta.note,
  },
  'a new device': {
    isHV: false,
    path: 'getUserDevicesInfo',
    // The back end's list has the last word.
    first: (_, _api, patient) => Object.assign(devicesOf(patient).connected, { fixTag: 1 }),
    load: (dispatch) => dispatch(loadRegisteredDevices()),
    // Returns nothing, which phoneWith allows for. Both changes add the same address, so the
    // second repeats the first.
    change: (dispatch) => {
      const record = initializeKnowledgeBaseAPI()
        .devices.getSupportedDevices()
        .find(({ model }) => model === 'BP7250')!;
      dispatch({ type: 'USER_DEVICES::ADD_DEVICE', device: { ...record, bluetoothMac: 'A0A0A0A0A0A1' } });
    },
    shown: ({ userDevices }) => userDevices.devices.map(({ bluetoothMac }) => bluetoothMac),
  },
  'a monthly report’s answer': {
    username: 'rosa',
    path: 'monthly-summary-report/',
    // The id comes from the back end's own data, not from the store, so no list has to be loaded
    // before.
    load: (dispatch, _, patient) => dispatch(loadMHRById(reportsOf(patient)[0].id)),
    change: (dispatch, _, patient, isSecond) =>
      dispatch(reviewMHRById(reportsOf(patient)[0].id, isSecond ? 'NO' : 'YES')),
    shown: ({ mhr }) => mhr.handlingMHR.review?.isHelpful,
  },
  'an answered tip': {
    isHV: false,
    path: 'educationTipsList',
    load: (dispatch) => dispatch(loadTipsFormServer()),
    // First marked false and helpful null, then both true: `false || null` gives null, `true ||
    // null` gives true.
    change: (dispatch, { tips }, _, isSecond) =>
      dispatch(editTips({ id: tips.tips[0].id, marked: isSecond, helpful: isSecond || null })),
    shown: ({ tips }) => tips.tips.map(({ marked }) => marked),
  },
};

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));
afterEach(() => jest.restoreAllMocks());

/** The kind's first state is loaded. */
async function phoneWith({ username = 'maria', isHV = true, ...kind }: Kind) {
  // The rest of the row stays in `kind`; the user and the back end are needed before anything else
  // can be made.
  const { app, api, backend, patient } = onlineApp(isHV, username);
  const { dispatch, getState } = app.store;
  // Not awaited: while a test holds the answer back, the load's promise stays open, and waiting
  // for it would hang the test. settled() comes back all the same.
  const load = async () => {
    void kind.load(dispatch, getState(), patient);
    await settled();
  };
  // Promise.resolve also takes rows that return no promise. Only a later rejection is swallowed;
  // an error thrown on the spot, say for an empty list, still fails the test.
  const change = async (isSecond = false) => {
    // Some also tell their callers of a failure.
    Promise.resolve(kind.change(dispatch, getState(), patient, isSecond)).catch(() => {});
    await settled();
  };
  // Has to be through before the first load, since some loads take their ids from what it brought.
  kind.first?.(dispatch, api, patient);
  await settled();
  await load();
  return { app, backend, patient, getState, load, change, shown: () => kind.shown(getState()) };
}

describe.each(Object.entries(KINDS))('%s', (_, kind) => {
  test('outlasts a load that was asked before it', async () => {
    const { backend, load, change, shown } = await phoneWith(kind);
    const before = shown();
    // Set after phoneWith has loaded, so it catches the next load. That load's answer predates the
    // change but arrives after it, once released.
    const release = backend.faults.hold(kind.path, 'answer');
    await load();
    await change();
    release();
    await settled();
    const after = shown();
    // Without this a change that did nothing, or was overwritten by the old answer, would pass.
    expect(after).not.toEqual(before);
    await load();
    expect(shown()).toEqual(after);
  });

  test('shows as the back end has it, also when the answer was lost', async () => {
    const { app, backend, load, change, shown } = await phoneWith(kind);
    const before = shown();
    // Loses one answer only, so a repeated request gets through. '/' stands for whatever the
    // change asks first.
    backend.faults.add({ kind: 'lose-answer', path: kind.sent ?? '/', times: 1 });
    await change();
    // What waits in a queue goes with the next round.
    reconnect(app);
    await settled();
    const after = shown();
    expect(after).not.toEqual(before);
    await load();
    expect(shown()).toEqual(after);
  });

  test('shows as the back end has it, also when it was changed after a try whose fate nobody knows', async () => {
    const { app, backend, patient, load, change, shown } = await phoneWith(kind);
    // No `times` here: answers stay lost until the faults are cleared, also those to repeated
    // tries.
    backend.faults.add({ kind: 'lose-answer', path: '/' });
    await change();
    backend.faults.clear();
    // The result isn't compared with the start, because the second change may lead back to it, as
    // a reminder goes off and on again.
    await change(true);
    reconnect(app);
    await settled();
    const after = shown();
    await load();
    expect(shown()).toEqual(after);
    // Rows without `held` have no `wanted` either, and undefined matches undefined.
    expect(kind.held?.(patient)).toBe(kind.wanted);
  });

  test('tells of a session that has ended', async () => {
    const { backend, change, getState } = await phoneWith(kind);
    // Ends the sessions after the first load, so the change is what runs into it.
    backend.expireSessions();
    await change();
    expect(getState().auth.sessionExpiredModalVisible).toBe(true);
  });
});
