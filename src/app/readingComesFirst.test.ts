/*
 * Checks who may interrupt a patient busy with a reading. Each comer, such as an alert, a tapped
 * notification or a meter, is tried on every stack of pages, each time on a fresh phone. phoneOn
 * replaces navigation with a recorder, so nothing really opens and the stack stays as laid. The
 * test looks once right after the comer and once after the pages were left for Home, and turns the
 * two looks into one word for the table.
 */
import { initializePushNotificationAPI } from '#/api/pushNotifications';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { checkAppDownload } from '#/features/home/appDownloadCheckSlice';
import { delay } from '#/lib/utilities';
import { resetPatientStack } from '#/navigation/patientStack';
import { shownAlerts } from '#/platform/doubles/alert';
import { deliverNotification } from '#/platform/doubles/pushNotifications';
import { settled } from '#/testing/localBackend';
import { bloodSugar, pressure } from '#/testing/measureFormTesting';
import { layPages } from '#/testing/sessionsTesting';
import { signedInApp } from '#/testing/signedInApp';
import { successorApp } from '../../local-backend/domains/configuration';

// Jest lifts this above the imports, so the modules under test get the mock too.
jest.mock('#/navigation/patientStack', () => ({ resetPatientStack: jest.fn() }));

type Pages = Parameters<typeof layPages>;

const question = (name: 'BpMedication' | 'MedicationAndActivities') => ({ name, params: { firstEdit: true } });

/** What lies open when somebody wants to come, the page in front last. */
const PAGES: Record<string, Pages> = {
  device: ['MeasureWithRD6'],
  entry: ['MeasurementManualBp'],
  'entry > note': ['MeasurementManualBp', 'NoteTextInput'],
  triage: ['TriageFirstMeasurementResultNewBp', 'TriageBpSymptom'],
  question: [question('MedicationAndActivities')],
  result: ['MeasurementResultBp'],
  'result > answer': ['MeasurementResultBp', 'BpMedication'],
  'result > help': ['MeasurementResultBp', 'ContactUs'],
  'sugar’s result': ['MeasurementResultBg'],
  'device > chat': ['MeasureWithRD6', 'Chat'],
  'question > chat': [question('BpMedication'), 'Chat'],
  'result > chat': ['MeasurementResultBp', 'Chat'],
  'stored reading > answer': ['BgMeasurementDetail', 'TimePeriod'],
};

/**
 * Signs in with consent given and the network up, waits until the programmes are loaded, and only
 * then lays the pages.
 */
async function phoneOn(pages: Pages) {
  const stored = { videoMeeting: { consentEntry: { consent: true } }, navService: { navMode: 'patient' } };
  const { app, patient } = signedInApp(true, 'maria', { ...stored, netInfo: { isConnected: true } });
  const { dispatch, getState } = app.store;
  const opened: string[] = [];
  // Records a route's name whether it comes as a string or as an object.
  app.navigation.navigate = (target) => opened.push(typeof target === 'string' ? target : target.routeName);
  // Records the action's type too, as in 'REPLACE Chat'; the test tells 'instead' from 'now' by
  // that word.
  app.navigation.dispatch = ({ type, payload }) => opened.push(`${type} ${(payload as { name: string }).name}`);
  initializePushNotificationAPI(app);
  await dispatch(loadPrograms(true));
  await settled();
  // Forgets what signing in and loading may have shown; otherwise seen() would count it as the
  // comer's.
  shownAlerts.length = 0;
  jest.mocked(resetPatientStack).mockClear();
  layPages(...pages);
  const tap = (message: string, messageType?: string) =>
    deliverNotification({ message, userInteraction: true, data: { aps: { messageType } }, finish: () => {} });
  /** What the patient would see of whoever has come. */
  const seen = () =>
    [shownAlerts, opened, jest.mocked(resetPatientStack).mock.calls, Object.keys(getState().measureForm.vitals)].flat();
  return { patient, dispatch, opened, tap, seen };
}

type Phone = Awaited<ReturnType<typeof phoneOn>>;

const METER = { deviceType: 'QA7', macAddress: '000000000000' };

const COMERS: Record<string, (phone: Phone, pages: Pages) => unknown> = {
  '“Session Expired”': ({ dispatch }) =>
    dispatch({ type: 'REMEMBER_ME::REJECT_LOAD_ARTICLES', error: 'Session invalid or expired' }),
  'the end of the app': ({ dispatch, patient }) => {
    // The back end's data changes first, then the app asks for it; the other way round it could
    // get the old answer.
    successorApp(patient).showBlocker = true;
    void dispatch(checkAppDownload());
  },
  'the end of an enrolment': ({ dispatch, patient }) => {
    patient.enrolled = false;
    void dispatch(loadPrograms(true));
  },
  'a tap that leads home': ({ tap }) => tap('Time to measure', 'MEASUREMENT_REMINDER'),
  'a tap that opens the chat': ({ tap }) => tap('You have a new message!'),
  'the meter, plugged in': ({ dispatch }) => dispatch({ type: 'MEASURE_WITH_QA7::CONNECTED', ...METER }),
  'blood on its strip': ({ dispatch }) => dispatch({ type: 'MEASURE_WITH_QA7::BLOOD_DETECTED_ON_STRIP' }),
  'a strip’s value': ({ dispatch }) => dispatch(bloodSugar(48, 'QA7')),
  'a sugar that has waited': ({ dispatch }, pages) => {
    // The value arrives while a triage page is open, where the table has it wait, and the pages
    // under test are laid afterwards.
    layPages('TriageBpSymptom');
    dispatch(bloodSugar(48, 'QA7'));
    layPages(...pages);
  },
  'a pressure from its monitor': ({ dispatch }) => dispatch(pressure(185, 122)),
};

// In the order of PAGES. "Later" is when the reading's pages have been left.
test.each([
  ['“Session Expired”', 'later later later | later later | later later later later | later later now | now'],
  ['the end of the app', 'later later later | later later | later later later later | later later later | now'],
  ['the end of an enrolment', 'later later later | later later | later later later later | later later later | now'],
  ['a tap that leads home', 'later later later | later later | now now now now | later later now | now'],
  ['a tap that opens the chat', 'now now now | later later | now now now now | now later now | now'],
  ['the meter, plugged in', 'never now never | never never | never never never never | now never now | now'],
  ['blood on its strip', 'never now never | never never | never never now instead | now never now | now'],
  ['a strip’s value', 'later later later | later later | later later later later | later later later | now'],
  ['a sugar that has waited', 'later later later | later later | later later later later | later later later | now'],
  [
    'a pressure from its monitor',
    'instead instead now | later later | later later later later | now later later | now',
  ],
])('%s: %s', async (who, answers) => {
  const found: string[] = [];
  // String keys keep their order, so the phones line up with the words of the row.
  for (const pages of Object.values(PAGES)) {
    const phone = await phoneOn(pages);
    COMERS[who](phone, pages);
    await delay(100);
    await settled();
    // Looked at before the pages are left, since seen() afterwards can't tell when something came.
    const atOnce = phone.seen().length > 0;
    // Leaves the reading's pages, which lets through whatever was waiting.
    layPages('Home');
    await settled();
    // An alert alone opens nothing, so opened[0] is undefined and the word is 'now'.
    if (atOnce) found.push(phone.opened[0]?.startsWith('REPLACE') ? 'instead' : 'now');
    else found.push(phone.seen().length > 0 ? 'later' : 'never');
  }
  // The bars only group the words and fall away with the blanks: 3, 2, 4, 3 and 1 make 13, one for
  // each entry of PAGES. In the chat's row the fourth word, 'later', belongs to 'triage'.
  expect(found).toEqual(answers.split(/[ |]+/));
});
