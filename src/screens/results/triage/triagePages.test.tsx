import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';
import { openSharedPhoto } from '#/features/chat/chatSlice';
import { newPhotoSaved, savePhotoAndShareToChat } from '#/features/chat/photoSlice';
import { nextTurn } from '#/lib/nextTurn';
import { goBack, navigate } from '#/navigation/navService';
import type { NavigationTarget } from '#/navigation/routes';
import { pendingNotifications } from '#/platform/doubles/localNotifications';
import { pressHardwareBack } from '#/platform/doubles/phone';
import { bloodSugar, pressure } from '#/testing/measureFormTesting';
import { openPages, pressBack, settle, startClock, tap, tapTogether } from '#/testing/resultsTesting';

const MINUTE = 60_000;

beforeEach(() => {
  startClock();
  pendingNotifications.clear();
});

afterEach(() => jest.useRealTimers());

test('symptoms lead to the call for help and reach the care team in the order of the taps', async () => {
  const { measure, front, stored } = openPages();
  await measure(185, 95);
  await tap("I'm not taking any");
  expect(screen.queryByText('Headache')).toBeNull();
  await tap('Numbness');
  await tap('No, I feel fine');
  await tap('Numbness');
  await tap('Chest pain');
  await tap('Submit');
  screen.getByText('Call_911');
  await tap('Got it');
  expect(front()).toBe('MeasurementResultBp');
  expect(stored).toHaveLength(1);
  expect(stored[0]).toMatchObject({
    systolic_blood_pressure: { value: 185 },
    measureIndex: 1,
    symptom: { symptomType: 'HIGH_BP', bpSymptomList: ['NUMBNESS', 'CHEST_PAIN'] },
  });
  // Neither yes nor no.
  expect(stored[0].hadMedicine ?? null).toBeNull();
  await settle(3000);
  await tap('Back to home page');
  expect(front()).toBe('Home');
});

test('a busy phone, which hears of two symptoms together with "Submit", calls for help all the same', async () => {
  const { measure, stored } = openPages();
  await measure(185, 95);
  await tap("I'm not taking any");
  await tap('No, I feel fine');
  await tapTogether('Chest pain', 'Numbness', 'Submit');
  screen.getByText('Call_911');
  await tap('Got it');
  expect(stored[0]).toMatchObject({ symptom: { bpSymptomList: ['CHEST_PAIN', 'NUMBNESS'] } });
});

test('a patient who feels fine is reminded after five minutes, and a recheck that is still low asks for help', async () => {
  const { measure, front, stored } = openPages();
  await measure(84, 54);
  await tap('No');
  await tap('No, I feel fine');
  await tap('Submit');
  screen.getByText('Triage_low_5mins_description');
  await tap('Got it');
  const [reminder] = pendingNotifications.values();
  expect(reminder.title).toBe('Recheck_BP_title');
  expect(Math.round((+reminder.date - Date.now()) / MINUTE)).toBe(5);
  expect(front()).toBe('MeasurementResultBp');
  expect(stored[0]).toMatchObject({ hadMedicine: false, symptom: { symptomType: 'LOW_BP' } });

  await settle(3000);
  await tap('Back to home page');
  jest.setSystemTime(Date.now() + 4 * MINUTE);
  await measure(83, 54);
  expect(pendingNotifications.size).toBe(0);
  screen.getByText('Triage_low_2');
  await tap('Got it');
  expect(stored[1]).toMatchObject({ measureIndex: 2, refMeasurementId: stored[0].id });
});

test('a screen reader is told of the crisis, and led to each new page and back', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockReset();
  const move = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockReset();
  const place = () => move.mock.calls.at(-1)?.[0] as unknown as { props: { children: unknown } } | undefined;
  const { measure } = openPages();
  await measure(185, 95, true);
  await settle(1000);
  screen.getByRole('button', { name: /^Irregular heartbeat/ });
  expect(announce.mock.calls.map(([text]) => text)).toEqual(['Hypertensive Crisis']);
  expect(place()?.props.children).toBe('Blood Pressure');
  const control = {};
  fireEvent.press(screen.getByText('Yes'), { currentTarget: control });
  await settle(1000);
  expect(place()?.props.children).toBe('Are you experiencing any of the following?');
  act(() => goBack());
  await settle(1000);
  expect(place()).toBe(control);
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValueOnce({} as HostInstance);
  await tap('Yes');
  await settle(1000);
  expect(place()).toBe(control);
  await tap('Chest pain');
  await tap('Submit');
  await settle(1000);
  expect(announce).toHaveBeenLastCalledWith('Ask for help. Call_911', { queue: true });
});

test('triage is left by its own buttons only', async () => {
  const { measure, front, stored } = openPages();
  await measure(185, 95);
  await pressBack();
  expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  await tap('Yes');
  await pressBack();
  await tap('Submit');
  expect(front()).toBe('TriageBpSymptom');
  await tap('No, I feel fine');
  await tap('Submit');
  await pressBack();
  expect(front()).toBe('TriageRecheckBpNotice');
  await tap('Triage_high_1_tips');
  expect(front()).toBe('TriageMeasurementTips');
  await pressBack();
  expect(front()).toBe('TriageRecheckBpNotice');
  expect(stored).toEqual([]);
});

test.each<[isHigh: boolean, taps: string[], screens: string[], level: string]>([
  [true, ['I feel fine', 'No'], ['TriageBpMedication', 'TriageRecheckBpNotice'], 'TRIAGE_3_HOUR'],
  [true, ['I feel fine', 'Yes'], ['TriageBpMedication', 'TriageRecheckBpNotice'], 'TRIAGE_10_MIN'],
  [false, ['I feel fine'], ['TriageRecheckBpNotice'], 'TRIAGE_10_MIN'],
  [false, ['I don’t feel well', 'Got it'], ['TriageAskForHelpBp', 'MeasurementResultBp'], 'TRIAGE_10_MIN'],
])('the older pages, high %s: %j', async (isHighTriage, taps, screens, triageLevel) => {
  const { app, measure, front } = openPages({ online: false });
  await measure(185, 95);
  act(() => navigate({ routeName: 'TriageFirstMeasurementResultBp', params: { isHighTriage } }));
  const passed = [];
  for (const text of taps) {
    await tap(text);
    passed.push(front());
  }
  expect(passed).toEqual(screens);
  expect(app.store.getState().measureForm.triageLevel).toBe(triageLevel);
});

describe('a critical reading', () => {
  async function exit() {
    fireEvent.press(screen.getByLabelText('Go back'));
    await tap('Yes, Exit');
  }

  test('reaches the care team as soon as its triage is left, with what was answered so far', async () => {
    const { measure, stored } = openPages();
    await measure(192, 123);
    await tap('Yes');
    expect(stored).toEqual([]);
    act(() => navigate('Home'));
    await settle();
    const critical = { systolic_blood_pressure: { value: 192 }, hadMedicine: true };
    expect(stored).toMatchObject([critical]);
    await measure(126, 81);
    expect(stored).toMatchObject([critical, { systolic_blood_pressure: { value: 126 } }]);
  });

  test('is given up by "Yes, Exit"', async () => {
    const { measure, enterByHand, front, stored } = openPages();
    await measure(192, 123);
    await exit();
    expect(front()).toBe('Home');
    await enterByHand();
    await pressBack();
    await measure(126, 81);
    await tap('Not yet');
    expect(stored).toMatchObject([{ systolic_blood_pressure: { value: 126 } }]);
  });

  test('comes before the chat that was opened while the cuff worked, and outlasts a photo sent from the next', async () => {
    const { dispatch, front, stored } = openPages();
    await act(async () => navigate('MeasureWithRD6'));
    await act(async () => navigate('Chat'));
    await act(async () => dispatch(pressure(192, 123)));
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
    await act(async () => navigate('Chat'));
    await act(async () => navigate('PhotoPreview'));
    act(() => dispatch(newPhotoSaved({ uri: 'file:///photo.jpg', width: 1, height: 1 })));
    act(() => dispatch(savePhotoAndShareToChat()));
    await settle();
    expect(front()).toBe('Chat');
    act(() => goBack());
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
    expect(stored).toEqual([]);
    // Under it lies no measuring page any more.
    await exit();
    expect(front()).toBe('Home');
    act(() => screen.unmount());
  });

  test.each<[string, NavigationTarget[]]>([
    ['measuring page', []],
    ['chat', ['Chat']],
    ['shared file', ['Chat', { routeName: 'ChatSharedFile', params: { itemIndex: 0 } }]],
  ])('stays when the back key was meant for the %s that it has just covered', async (_name, pages) => {
    const { dispatch, front } = openPages();
    for (const page of ['MeasureWithRD6', ...pages] as const) await act(async () => navigate(page));
    await act(async () => {
      dispatch(pressure(192, 123));
      // A busy phone hears the key before it has drawn the new page.
      nextTurn(() => pressHardwareBack() || goBack());
    });
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  });

  test('stays in front when the arrow was meant for the shared file that it has just covered', async () => {
    const { dispatch, front } = openPages();
    dispatch(openSharedPhoto({ file: { fileKey: '', link: 'https://photo' }, isPDF: false, time: Date.now() }));
    const file = { routeName: 'ChatSharedFile', params: { itemIndex: 0 } } as const;
    for (const page of ['MeasureWithRD6', 'Chat', file] as const) await act(async () => navigate(page));
    const arrow = screen.getByRole('button', { name: 'Go back' });
    await act(async () => {
      dispatch(pressure(192, 123));
      nextTurn(() => fireEvent.press(arrow));
    });
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  });

  test('leaves no monitor behind, for whose end a strip’s value would go on waiting', async () => {
    const { dispatch, front } = openPages();
    for (const page of ['MeasureWithRD6', 'Chat', 'MeasureWithQA7'] as const) await act(async () => navigate(page));
    await act(async () => dispatch(pressure(185, 95)));
    await act(async () => dispatch(bloodSugar(48, 'QA7')));
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
    await exit();
    expect(front()).toBe('MedicationAndActivities');
  });

  test('keeps its triage when a strip’s value comes at the same moment', async () => {
    const { dispatch, front, stored } = openPages();
    for (const page of ['MeasureWithRD6', 'Chat', 'MeasureWithQA7'] as const) await act(async () => navigate(page));
    await act(async () => {
      dispatch(pressure(185, 95));
      dispatch(bloodSugar(48, 'QA7'));
    });
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
    screen.getByText('185/95');
    expect(stored).toMatchObject([{ type: 'BG' }]);
  });
});

describe('a blood pressure that has waited until a blood sugar was told', () => {
  /** The monitor ends under the questions about the blood sugar. */
  async function measureAfterSugar({ dispatch, front }: ReturnType<typeof openPages>, ...values: [number, number]) {
    await act(async () => navigate('MeasureWithRD6'));
    await act(async () => dispatch(bloodSugar(110)));
    await act(async () => dispatch(pressure(...values)));
    await settle();
    expect(front()).toBe('MedicationAndActivities');
    await act(async () => navigate('Home'));
    await settle();
  }

  test('reaches the care team with its symptoms, and the next one is its recheck', async () => {
    const pages = openPages();
    const { measure, front, stored } = pages;
    await measureAfterSugar(pages, 185, 95);
    await tap('Yes');
    await tap('No, I feel fine');
    await tap('Submit');
    await tap('Got it');
    const symptom = { symptomType: 'HIGH_BP' };
    expect(stored).toMatchObject([{ type: 'BG' }, { type: 'BP', hadMedicine: true, symptom }]);
    await settle(3000);
    await tap('Back to home page');
    await measure(186, 96);
    expect(front()).toBe('TriageSecondMeasurementResultBp');
  });

  test('comes when the patient goes on in the chat that lay over its monitor', async () => {
    const { dispatch, front } = openPages();
    for (const page of ['MeasureWithRD6', 'Chat', 'MeasureWithQA7'] as const) await act(async () => navigate(page));
    await act(async () => dispatch(bloodSugar(110, 'QA7')));
    await act(async () => dispatch(pressure(185, 95)));
    await settle();
    expect(front()).toBe('MedicationAndActivities');
    await act(async () => navigate('Chat'));
    await settle();
    expect(front()).toBe('TriageFirstMeasurementResultNewBp');
  });

  test('is compared with earlier ones only', async () => {
    const pages = openPages();
    await pages.measure(130, 62);
    await tap('Not yet');
    await settle(3000);
    await tap('Back to home page');
    await measureAfterSugar(pages, 130, 58);
    expect(pages.front()).toBe('TriageFirstMeasurementResultNewBp');
  });
});
