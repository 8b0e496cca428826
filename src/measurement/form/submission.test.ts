import { delay } from '#/lib/utilities';
import { resetStorage } from '#/platform/doubles/storage';
import { settled } from '#/testing/localBackend';
import { bloodSugar, measuringPhone, nextTurns, pressure } from '#/testing/measureFormTesting';
import { reading, setOnline, take } from '#/testing/measurementsTesting';
import { layPages } from '#/testing/sessionsTesting';
import { loadMeasurements } from '../readings/loading';
import {
  backToHomePage,
  clearMedicationAndActivities,
  dismissSubmitFailedPopup,
  exitView,
  retrySubmit,
  selectPeriodOfTheDay,
  setBpMedication,
  setMoodTags,
  setNoteField,
  submitNewMeasurement,
  switchToPreScreen,
  viewMeasurement,
  viewShareMeasurement,
} from './measureFormSlice';

beforeEach(() => {
  resetStorage();
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

/** The result page of a new blood pressure has just opened. */
async function showResult(options: Parameters<typeof measuringPhone>[0] = {}, refusals = 0) {
  const phone = measuringPhone(options);
  if (refusals) phone.backend.faults.add({ kind: 'refuse', path: 'insert-from-app', times: refusals });
  const { dispatch } = phone.app.store;
  await phone.measure('BP', pressure(124, 79));
  dispatch(submitNewMeasurement('BP'));
  const flags = () => {
    const { submitting, submitted, submitFailed } = phone.form();
    return { submitting, submitted, submitFailed };
  };
  const { tempId = '' } = phone.form();
  return { ...phone, dispatch, flags, tempId };
}

const AT_REST = { submitting: false, submitted: false, submitFailed: false };

test('a reading is sent while its result shows, once, and knows its id then', async () => {
  const { dispatch, flags, form, stored } = await showResult();
  expect(flags()).toEqual({ ...AT_REST, submitting: true });
  dispatch(submitNewMeasurement('BP'));
  await settled();
  expect(flags()).toEqual({ ...AT_REST, submitted: true });
  expect(stored).toHaveLength(1);
  expect(form().cachedNewMeasurement.resultId).toBe(stored[0].id);
  // The pop-up closes by itself.
  await delay(2050);
  expect(flags()).toEqual(AT_REST);
});

test('offline the page stays free, and the reading goes out from it when the network returns', async () => {
  const { app, flags, stored } = await showResult({ online: false });
  expect(flags()).toEqual(AT_REST);
  setOnline(app, true);
  expect(flags()).toEqual({ ...AT_REST, submitting: true });
  await settled();
  expect(flags()).toEqual({ ...AT_REST, submitted: true });
  expect(stored).toHaveLength(1);
});

test('"Try again" sends a refused reading, and frees the page where nothing can be sent', async () => {
  const { app, dispatch, flags, tempId, stored } = await showResult({}, 2);
  await settled();
  expect(flags()).toEqual({ ...AT_REST, submitFailed: true });
  dispatch(retrySubmit('BP', tempId));
  expect(flags()).toEqual({ ...AT_REST, submitting: true });
  await settled();
  expect(flags()).toEqual({ ...AT_REST, submitFailed: true });

  setOnline(app, false);
  dispatch(retrySubmit('BP', tempId));
  expect(flags()).toEqual(AT_REST);
  setOnline(app, true);
  await settled();
  expect(stored).toHaveLength(1);
});

test('"Submit later" keeps the reading for the next start of the uploads', async () => {
  const { dispatch, flags, waiting } = await showResult({}, 1);
  await settled();
  dispatch(dismissSubmitFailedPopup());
  dispatch(backToHomePage('BP'));
  expect(flags()).toEqual(AT_REST);
  expect(waiting()).toHaveLength(1);
});

test('an upload that ends after the patient went home shows on no other reading', async () => {
  const { dispatch, flags, measure } = await showResult();
  dispatch(backToHomePage('BP'));
  await measure('BG', bloodSugar(110));
  await settled();
  expect(flags()).toEqual(AT_REST);
});

test('a note written during the upload reaches the back end', async () => {
  const { dispatch, stored } = await showResult();
  dispatch(setNoteField('after the stairs', true));
  dispatch(switchToPreScreen());
  await settled();
  expect(stored).toEqual([expect.objectContaining({ user_notes: 'after the stairs' })]);
});

describe('a stored reading', () => {
  test('shows at once what is changed on it, also before its upload', () => {
    const { app, form } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    take(app, reading('BG', 1));
    dispatch(viewMeasurement(reading('BG', 1)));
    dispatch(setMoodTags('measurement', 'Sad', [], false, false, false));
    expect(form().existingMeasurementToShow.moodTags).toEqual(['Sad']);

    take(app, reading('BP', 2));
    dispatch(viewMeasurement(reading('BP', 2)));
    dispatch(setBpMedication('measurement', true));
    expect(form().existingMeasurementToShow.hadMedicine).toBe(true);
  });

  test('that the lists no longer hold is not opened', () => {
    const { app, form, opened } = measuringPhone({ online: false });
    app.store.dispatch(viewMeasurement(reading('BG', 1)));
    app.store.dispatch(viewShareMeasurement({ id: 'gone', vitalGroup: { name: 'BG' } }));
    expect([form().formMode, opened]).toEqual(['old', []]);
  });

  test('opened from the chat in the middle of a triage doesn’t keep the new one from being sent', async () => {
    const { app, measure, opened, waiting } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    take(app, reading('BG', 1));
    await measure('BP', pressure(190, 125));
    layPages('TriageBpSymptom');
    dispatch(viewShareMeasurement({ id: 'BG 1', vitalGroup: { name: 'BG' } }));
    await nextTurns();
    expect(opened.at(-1)).toEqual(['navigate', 'BgMeasurementDetail', { viewShareData: true }]);
    dispatch(exitView());
    dispatch(setNoteField(null));
    dispatch(submitNewMeasurement('BP'));
    expect(waiting()).toHaveLength(2);
  });

  test('stays on its page while another one is looked at from the chat', async () => {
    const { app, measure, form } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    await measure('BP', pressure(118, 76));
    const viewed = reading('BG', 2, { vitals: { glucose_before_meal: 95 }, hadInsulin: true });
    for (const each of [reading('BG', 1), viewed]) take(app, each);
    dispatch(viewMeasurement(viewed));
    layPages('BgMeasurementDetail', 'Chat');
    dispatch(viewShareMeasurement({ id: 'BG 1', vitalGroup: { name: 'BG' } }));
    dispatch(exitView());
    expect(form()).toMatchObject({ vitals: viewed.vitals, hadInsulin: true, noneMedicationAndActivity: false });
  });

  test('that is sent meanwhile takes a note, also once the list is loaded anew', async () => {
    const { app, state } = measuringPhone({ online: false });
    const { dispatch } = app.store;
    for (const group of ['BG', 'BP'] as const) take(app, reading(group, 1));
    dispatch(viewMeasurement(reading('BG', 1)));
    layPages('BgMeasurementDetail', 'Chat');
    dispatch(viewShareMeasurement({ id: 'BP 1', vitalGroup: { name: 'BP' } }));
    setOnline(app, true);
    await settled();
    await dispatch(loadMeasurements('BG', true));
    setOnline(app, false);
    dispatch(exitView());
    dispatch(setNoteField('after the cake', true));
    expect(state().BG.measurements).toMatchObject([{ meta: { note: 'after the cake' } }]);
  });
});

test('a look at another reading answers nothing for the new one, and forgets no answer', async () => {
  const { app, measure, form } = measuringPhone({ online: false });
  const { dispatch } = app.store;
  take(app, reading('BG', 1));
  const lookAtAnother = () => {
    for (const work of [viewMeasurement, viewShareMeasurement])
      dispatch(work({ id: 'BG 1', vitalGroup: { name: 'BG' } }));
    dispatch(exitView());
    return [form().noneMedicationAndActivity, form().timePeriodSelected];
  };
  await measure('BG', bloodSugar(110));
  layPages({ name: 'TimePeriod', params: { firstEdit: true } });
  expect(lookAtAnother()).toEqual([false, false]);
  dispatch(clearMedicationAndActivities());
  expect(lookAtAnother()).toEqual([true, false]);
  dispatch(selectPeriodOfTheDay('BEDTIME'));
  expect(lookAtAnother()).toEqual([true, true]);
});

test('the failure pop-up follows this reading alone, and goes with its success', async () => {
  const { app, backend, measure, form, dispatch } = measuringPhone({ online: false });
  take(app, reading('BP', 1));
  backend.faults.add({ kind: 'refuse', path: 'insert-from-app' });
  setOnline(app, true);
  await settled();
  await measure('BP', pressure(190, 125));
  dispatch(submitNewMeasurement('BP'));
  await settled();
  expect(form().submitFailed).toBe(true);

  backend.faults.clear();
  setOnline(app, false);
  setOnline(app, true);
  await settled();
  expect(form()).toMatchObject({ submitted: true, submitFailed: false });
});
