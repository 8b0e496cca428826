import { pressAlertButton, shownAlerts } from '#/platform/doubles/alert';
import { listFiles, putFile, removeFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import type { AppServices } from '#/store/services';
import { settled } from '#/testing/localBackend';
import { onlineApp, reconnect, restarted } from '#/testing/logsTesting';
import { setOnline } from '#/testing/measurementsTesting';
import { layPages } from '#/testing/sessionsTesting';
import { mealsOf } from '../../../local-backend/domains/food';
import { foodDiaryAllEntriesSelector, load, loadMore, uploadAndSubmitEntry } from './foodDiarySlice';
import { addOfflineFoodEntry, editFoodEntry, setNote, viewFoodEntry } from './foodEntryFormSlice';
import { mealQueue } from './mealQueue';

async function sent(app: AppServices) {
  await settled();
  await app.store.dispatch(mealQueue.rest());
}

function diaryOf(username: string, isHV = true) {
  const { app, backend, patient } = onlineApp(isHV, username);
  const { dispatch, getState } = app.store;
  const goTo = (routeName: 'TakeFoodPhoto' | 'TakePhoto' | 'EditFoodEntry' | 'ViewFoodEntry') =>
    dispatch({ type: 'NAV_SERVICE::ROUTE_CHANGED', routeName });
  function eat(note: string) {
    const uri = `${CAMERA_FOLDER}${note}.jpg`;
    putFile(uri, new TextEncoder().encode(note));
    goTo('TakeFoodPhoto');
    dispatch({ type: 'PHOTO::NEW_PHOTO_SAVED', data: { uri, width: 600, height: 600 } });
    dispatch(setNote(note));
    dispatch(addOfflineFoodEntry());
  }
  return {
    ...{ app, backend, patient, dispatch, getState, goTo, eat },
    arrived: () => mealsOf(patient).map(({ note }) => note),
    waiting: () => Object.values(getState().foodDiary.offlineEntryMap),
  };
}

beforeEach(() => {
  removeFile(CAMERA_FOLDER);
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

describe.each([true, false])('the queue of meals (product back end: %s)', (isHV) => {
  const creation = isHV ? 'food-log' : 'createFoodLog';

  test('many triggers at once upload the head once; a meal whose answer was lost is not sent again', async () => {
    const { app, backend, dispatch, eat, arrived, waiting } = diaryOf('wendy', isHV);
    backend.faults.add({ kind: 'lose-answer', path: creation, times: 1 });
    eat('soup');
    reconnect(app);
    dispatch(uploadAndSubmitEntry(waiting()[0].tempId ?? ''));
    await sent(app);
    expect([arrived(), waiting()]).toEqual([['soup'], []]);
    expect(Object.keys(app.store.getState().fileUpload.uploadJobs)).toHaveLength(1);
  });

  test('a meal that the Wi-Fi has dropped goes out over mobile data', async () => {
    const { app, backend, eat, arrived, waiting } = diaryOf('wendy', isHV);
    backend.faults.add({ kind: 'drop', path: creation, times: 1 });
    eat('soup');
    await sent(app);
    expect(waiting()).toMatchObject([{ note: 'soup', submitting: false }]);
    setOnline(app, true, 'cellular');
    await sent(app);
    expect(arrived()).toEqual(['soup']);
  });

  test('a refused meal holds up no other, and one without its picture leaves the queue', async () => {
    const { app, backend, eat, arrived, waiting } = diaryOf('wendy', isHV);
    setOnline(app, false);
    for (const note of ['refused', 'gone', 'fine']) eat(note);
    removeFile(`${CAMERA_FOLDER}gone.jpg`);
    backend.faults.add({ kind: 'refuse', path: creation, times: 1 });
    setOnline(app, true);
    await sent(app);
    expect(arrived()).toEqual(['fine']);
    expect(waiting()).toMatchObject([{ note: 'refused', submitting: false, error: { message: 'Sync failed' } }]);
  });

  test('the second page follows without a gap or a double, also after a new meal', async () => {
    const { app, dispatch, getState, eat, arrived } = diaryOf('maria', isHV);
    await dispatch(load());
    eat('new');
    await sent(app);
    await dispatch(loadMore());
    expect(foodDiaryAllEntriesSelector(getState()).map(({ note }) => note)).toEqual(arrived());
    expect(getState().foodDiary.paginationData.hasNext).toBe(false);
  });
});

test('a page that comes after the diary was loaded anew leaves no gap', async () => {
  const { app, backend, dispatch, getState, eat, arrived } = diaryOf('maria');
  for (let meal = 0; meal < 20; meal += 1) eat(`soup ${meal}`);
  await sent(app);
  await dispatch(load());
  await dispatch(loadMore());
  const late = [];
  for (const isReload of [false, true]) {
    if (isReload) await dispatch(load());
    const release = backend.faults.hold('food-log', 'answer');
    late.push({ release, page: dispatch(loadMore()) });
    await settled();
  }
  for (const { release, page } of late) {
    release();
    await page;
  }
  for (let scrolls = 0; scrolls < 3; scrolls += 1) await dispatch(loadMore());
  expect(foodDiaryAllEntriesSelector(getState())).toHaveLength(arrived().length);
});

test('the diary goes on to its last meal, though another phone has added one meanwhile', async () => {
  const { app, patient, dispatch, getState, eat } = diaryOf('maria');
  for (let meal = 0; meal < 25; meal += 1) eat(`soup ${meal}`);
  await sent(app);
  await dispatch(load());
  const meals = mealsOf(patient);
  const before = meals.map(({ id }) => id);
  meals.unshift({ ...meals[0], id: 'added elsewhere' });
  for (let scrolls = 0; scrolls < 5; scrolls += 1) await dispatch(loadMore());
  expect(getState().foodDiary).toMatchObject({ entryIds: before, paginationData: { hasNext: false } });
});

test('the network goes as the picture arrives: the meal goes with the next trigger', async () => {
  const { app, eat, arrived, waiting } = diaryOf('wendy');
  const stop = app.store.subscribe(() => {
    if (Object.values(app.store.getState().fileUpload.uploadJobs)[0]?.status !== 'success') return;
    stop();
    setOnline(app, false);
  });
  eat('soup');
  await sent(app);
  expect(waiting()).toMatchObject([{ submitting: false, error: { message: 'Sync failed' } }]);
  setOnline(app, true);
  await sent(app);
  expect(arrived()).toEqual(['soup']);
});

test.each([
  ['APP::SESSION_EXPIRED_RESET', 1],
  ['APP::LOGOUT_RESET', 0],
] as const)('after %s, %i meal and picture are left', async (type, count) => {
  const { app, dispatch, eat, waiting } = diaryOf('wendy');
  setOnline(app, false);
  eat('soup');
  dispatch({ type });
  await settled();
  expect([waiting().length, (await listFiles(CAMERA_FOLDER)).length]).toEqual([count, count]);
});

describe('the camera’s folder at start-up', () => {
  const STRAY = `${CAMERA_FOLDER}retaken.jpg`;
  async function filesAfterStart(...[app, ...keys]: Parameters<typeof restarted>) {
    putFile(STRAY, new Uint8Array(1));
    const next = restarted(app, ...keys);
    next.store.dispatch({ type: 'APP::READY' });
    await settled();
    return (await listFiles(CAMERA_FOLDER)).map(({ path }) => path);
  }

  test('loses what no meal shows', async () => {
    const { app, eat } = diaryOf('wendy');
    eat('soup');
    await sent(app);
    expect(await filesAfterStart(app, 'foodDiary', 'photo')).toEqual([`${CAMERA_FOLDER}soup.jpg`]);
  });

  test('stays while a chat photo waits, and when a queue could not be read', async () => {
    const { app, dispatch } = diaryOf('wendy');
    expect(await filesAfterStart(app, 'photo')).toEqual([STRAY]);
    setOnline(app, false);
    const entry = { tempId: 'temp-1', createdAt: 1, images: [{ fileKey: null, link: STRAY, thumbnailLink: STRAY }] };
    dispatch({ type: 'PHOTO::ADD_OFFLINE_ENTRY', entry });
    expect(await filesAfterStart(app, 'foodDiary', 'photo')).toEqual([STRAY]);
  });
});

describe('the form', () => {
  test('takes no picture that was made for the chat', () => {
    const { dispatch, getState, goTo } = diaryOf('wendy');
    goTo('TakePhoto');
    dispatch({ type: 'PHOTO::NEW_PHOTO_SAVED', data: { uri: 'chat.jpg', width: 1, height: 1 } });
    expect(getState().foodEntryForm.images).toEqual([]);
  });

  test('still has the new meal after a look at another one in the chat, and takes its note', () => {
    const { dispatch, getState, goTo } = diaryOf('maria');
    goTo('TakeFoodPhoto');
    dispatch({ type: 'PHOTO::NEW_PHOTO_SAVED', data: { uri: 'new.jpg', width: 1, height: 1 } });
    layPages('FoodPhotoPreview', 'FoodNoteTextInput', 'Chat');
    dispatch(viewFoodEntry({ id: 'meal-3' }));
    layPages('FoodPhotoPreview', 'FoodNoteTextInput');
    dispatch(setNote('rice'));
    layPages('FoodPhotoPreview');
    expect(getState().foodEntryForm).toMatchObject({ images: [{ link: 'new.jpg' }], note: 'rice' });
  });

  test('keeps the meal that is edited after a look at the chat', () => {
    const { dispatch, getState } = diaryOf('maria');
    dispatch(viewFoodEntry({ id: 'meal-3' }));
    layPages('ViewFoodEntry', 'EditFoodEntry', 'FoodNoteTextInput', 'Chat');
    layPages('ViewFoodEntry', 'EditFoodEntry', 'FoodNoteTextInput');
    expect(getState().foodEntryForm.id).toBe('meal-3');
  });

  test.each([
    ['EditFoodEntry', 'Just typed'],
    ['ViewFoodEntry', 'Chicken salad, dressing on the side'],
  ] as const)('a reload that ends on %s leaves the note “%s”', async (route, note) => {
    const { app, dispatch, getState, goTo } = diaryOf('maria');
    dispatch(viewFoodEntry({ id: 'meal-3' }));
    expect(getState().foodEntryForm.createdAt).toBeNull();
    goTo(route);
    dispatch(setNote('Just typed'));
    await sent(app);
    expect(getState().foodEntryForm).toMatchObject({ note, mealType: 'lunch', rating: { star: 5 } });
  });

  test('follows a waiting meal until the back end has it', async () => {
    const { app, dispatch, getState, eat, waiting } = diaryOf('wendy');
    setOnline(app, false);
    eat('soup');
    dispatch(viewFoodEntry(waiting()[0]));
    setOnline(app, true);
    await sent(app);
    expect(getState().foodEntryForm).toMatchObject({ id: getState().foodDiary.entryIds[0], note: 'soup' });
  });

  test('an answer that comes late leaves the meal that is edited by now', async () => {
    const { app, backend, dispatch, getState } = diaryOf('maria');
    const goBack = jest.spyOn(app.navigation, 'goBack');
    dispatch(viewFoodEntry({ id: 'meal-1' }));
    await sent(app);
    layPages('ViewFoodEntry', 'EditFoodEntry');
    const release = backend.faults.hold('food-log', 'answer');
    const saving = dispatch(editFoodEntry({ id: 'meal-1', note: 'rice', mealType: 'lunch' }));
    await settled();
    dispatch(viewFoodEntry({ id: 'meal-7' }));
    dispatch(setNote('beans'));
    release();
    await saving;
    // A message is read while the meal itself is loading.
    layPages('ViewFoodEntry', 'EditFoodEntry', 'Chat');
    await sent(app);
    expect(getState().foodEntryForm).toMatchObject({ id: 'meal-7', note: 'beans' });
    expect(goBack).not.toHaveBeenCalled();
  });

  test.each([
    ['at once', false, false],
    ['once the chat has led to the meal again', true, false],
    ['after the way back from there', true, true],
  ])('what has been saved, answered %s, takes away nothing that is saved over the chat later', async (...row) => {
    const [, isLate, isBack] = row;
    const { app, backend, dispatch, getState } = diaryOf('maria');
    const view = async () => {
      dispatch(viewFoodEntry({ id: 'meal-1' }));
      await sent(app);
    };
    const change = (note: string) => {
      dispatch(setNote(note));
      return dispatch(editFoodEntry({ id: 'meal-1', note, mealType: getState().foodEntryForm.mealType }));
    };
    await view();
    const release = isLate ? backend.faults.hold('food-log', 'answer') : () => {};
    const saving = change('rice');
    await (isLate ? settled() : saving);
    const openChat = () => {
      layPages('ViewFoodEntry', 'EditFoodEntry', 'Chat');
      return view();
    };
    await openChat();
    if (isBack) layPages('ViewFoodEntry', 'EditFoodEntry');
    release();
    await saving;
    if (isBack) await openChat();
    await change('beans');
    layPages('ViewFoodEntry', 'EditFoodEntry');
    expect(getState().foodEntryForm.note).toBe('beans');
  });

  test('an edit whose answer was lost is no failure, on the older back end, too', async () => {
    const { app, backend, dispatch, getState } = diaryOf('maria', false);
    dispatch(viewFoodEntry({ id: 'meal-1' }));
    await sent(app);
    backend.faults.add({ kind: 'lose-answer', path: 'editFoodLog', times: 1 });
    await dispatch(editFoodEntry({ id: 'meal-1', note: 'rice', mealType: getState().foodEntryForm.mealType }));
    await settled();
    expect(shownAlerts.splice(0)).toEqual([]);
  });

  test('an edit without a network says so', async () => {
    const { app, dispatch, getState } = diaryOf('maria');
    setOnline(app, false);
    await dispatch(editFoodEntry({ id: 'meal-1', note: 'rice', mealType: 'lunch' }));
    await settled();
    expect(shownAlerts.splice(0)).toMatchObject([{ message: 'Please check your network connection' }]);
    expect(getState().foodEntryForm.editing).toBe(false);
  });

  test('a failure that comes after the patient has left an ended session says nothing', async () => {
    const { app, backend, dispatch } = diaryOf('maria');
    dispatch(viewFoodEntry({ id: 'meal-1' }));
    await sent(app);
    const release = backend.faults.hold('food-log');
    const saving = dispatch(editFoodEntry({ id: 'meal-1', note: 'rice', mealType: 'lunch' }));
    await settled();
    backend.expireSessions();
    dispatch({ type: 'API::SESSION_REFUSED', error: new Error('Session invalid or expired') });
    await settled();
    pressAlertButton('Go To Login Page');
    await settled();
    release();
    await saving;
    await settled();
    expect(shownAlerts.splice(0)).toEqual([]);
  });
});
