import type { AppState } from '#/store/store';
import { createTestApp } from '#/testing/testApp';
import { VITAL_GROUP_BG, VITAL_GROUP_BP } from '#/vitals/vitalGroups';
import { SETTINGS_GROUPS } from './settingsMenu';

type Changes = { [K in keyof AppState]?: Partial<AppState[K]> };

const rows = SETTINGS_GROUPS.flat();

/** A patient with blood sugar in the programme of a clinic. */
function stateWith(changes: Changes = {}): AppState {
  const patient: Changes = {
    measurements: { supportedVitalGroups: [VITAL_GROUP_BG] },
    userProfile: { allRoles: [{ organization: { name: 'Clinic' } }] },
    carePlan: { programs: [{ id: 'program', status: 'STARTED' }] },
    ...changes,
  };
  const state: Record<string, object> = { ...createTestApp().store.getState() };
  for (const [key, slice] of Object.entries(patient)) state[key] = { ...state[key], ...slice };
  return state as unknown as AppState;
}

const allRoles = (organization: object) => ({ userProfile: { allRoles: [{ organization }] } });
const consent = (consentEntry: object) => ({ videoMeeting: { consentEntry } });
const selfMode: Changes = { functionality: { patientClinicStatus: 'CLINIC_TERMINATED_INIT' } };

test.each<[string, Changes, string[]]>([
  ['a new patient', {}, ['Consent Form']],
  [
    'without blood sugar',
    { measurements: { supportedVitalGroups: [VITAL_GROUP_BP] } },
    ['Consent Form', 'Order Supplies'],
  ],
  ['of a clinic that is not billed', allRoles({ excludeBilling: true }), ['Consent Form', 'Order Supplies']],
  ['discharged', { carePlan: { programs: [{ id: 'p', status: 'DISCHARGED' }] } }, ['Consent Form', 'Order Supplies']],
  ['going on alone', selfMode, ['Consent Form', 'My Rewards']],
  ['on a phone of the programme', { rememberMe: { isLoanerPhone: true } }, ['Consent Form', 'My Rewards']],
  [
    'in the simpler layout without exercise',
    { functionality: { customized: true, exercise: false } },
    ['Consent Form', 'Exercise Tracking', 'Onboarding Tutorials'],
  ],
  ['with a form to sign', consent({ consent: false, content: '<p>I agree</p>' }), []],
  ['with a signed form', consent({ consent: true, fileUrl: 'http://form', content: '' }), []],
  ['with a signed form that has no file', consent({ consent: true, content: '<p>I agree</p>' }), ['Consent Form']],
])('%s: the rows that are missing', (_, changes, missing) => {
  const state = stateWith(changes);
  const hidden = rows.filter(({ isShown }) => isShown?.(state) === false).map(({ text }) => text);
  expect(hidden.sort()).toEqual(missing);
});

test.each([
  ['the product back end', stateWith(), 'ReviewSupplies'],
  ['a clinic with visits on site', stateWith(allRoles({ operationModel: 'ONLINE_OFFLINE' })), 'Orders'],
  ['patients who keep their devices', stateWith(allRoles({ orgPermissions: { keepOwnDevices: true } })), 'Orders'],
  ['a patient alone', stateWith(selfMode), 'SelfModeOrderInstruction'],
])('supplies for %s are ordered on their own page', (_, state, expected) => {
  const { route } = rows.find(({ text }) => text === 'Order Supplies')!;
  expect(typeof route === 'function' && route(state)).toBe(expected);
});
