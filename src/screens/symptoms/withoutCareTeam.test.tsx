import { act, screen } from '@testing-library/react-native';
import { navigate } from '#/navigation/navService';
import { openPages, settle, startClock, tap } from '#/testing/resultsTesting';
import { conversationOf } from '../../../local-backend/domains/chat/conversation';
import { symptomLogsOf } from '../../../local-backend/domains/symptoms';

beforeEach(() => startClock());
afterEach(() => jest.useRealTimers());

const PATIENTS = {
  selma: { functionality: { patientClinicStatus: 'CLINIC_TERMINATED_AGREEMENT_SIGNED' } },
  tom: { carePlan: { programs: [{ id: 'p', status: 'DISCHARGED' }] } },
};

describe.each(Object.keys(PATIENTS) as (keyof typeof PATIENTS)[])('without a care team, %s', (username) => {
  const open = async () => {
    const pages = openPages({ username, stored: PATIENTS[username] as object });
    const patient = pages.backend.services.patients.find((each) => each.username === username)!;
    await settle();
    return { ...pages, logs: symptomLogsOf(patient), messages: () => conversationOf(patient).items.length };
  };

  test('has symptoms saved without being asked to send them', async () => {
    const { logs, messages, front } = await open();
    const before = [logs.length, messages()];
    await act(async () => navigate('SymptomTracker'));
    for (const step of ['Nausea', 'Next', 'Severe', 'Next', 'Save']) await tap(step);
    expect(screen.queryByText(/send the symptoms/)).toBeNull();
    expect([front(), logs.length, messages()]).toEqual(['SymptomSavedPage', before[0] + 1, before[1]]);
  });

  test.each([
    ['WalkingGoal', /Tap here to chat/],
    ['ViewSymptomLog', 'Send to My Care Team'],
  ] as const)('is told so by the link on %s', async (route, link) => {
    const { front } = await open();
    await act(async () => navigate(route));
    await settle();
    await tap(link);
    screen.getByText(/No Access to Chat/);
    expect(front()).toBe(route);
  });

  test('can write nothing in the chat, and reads why', async () => {
    await open();
    await act(async () => navigate('Chat'));
    await settle();
    expect(screen.queryByPlaceholderText('Your message')).toBeNull();
    expect(screen.getAllByText(/No Access to Chat/)).toBeTruthy();
  });
});
