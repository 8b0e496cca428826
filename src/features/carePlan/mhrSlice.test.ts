import { waitFor } from '@testing-library/react-native';
import { dayjs } from '#/i18n/dates';
import { settled } from '#/testing/localBackend';
import { signedInApp } from '#/testing/signedInApp';
import { createTestApp } from '#/testing/testApp';
import { reportsOf } from '../../../local-backend/domains/programmes/reports';
import { doUpdateHandledMHR, loadMHRById, reviewMHRById, vitalsWithConvertedUnitsSelector } from './mhrSlice';

const online = { netInfo: { isConnected: true } };

test('each report of the month is announced until one answer covers all that were listed', () => {
  const { dispatch, getState } = createTestApp().store;
  const list = (...ids: string[]) => dispatch({ type: 'MHR::RESOLVE_LOAD_MHR', res: ids.map((id) => ({ id })) });
  const announced = () => vitalsWithConvertedUnitsSelector(getState())?.id;
  list('b', 'a');
  expect(announced()).toBe('a');
  dispatch(doUpdateHandledMHR('a', false));
  expect([announced(), getState().mhr.handlingMHR]).toEqual([undefined, {}]);
  list('c', 'b', 'a');
  expect(announced()).toBe('c');
  dispatch(doUpdateHandledMHR('of last month', true));
  expect([announced(), getState().mhr.handlingMHR]).toEqual([undefined, { id: 'of last month' }]);
});

test('after a restart nothing is loading, and last month’s report isn’t announced', () => {
  const MHRs = { [dayjs().subtract(1, 'month').format('YYYYMM')]: [{ id: 'old' }] };
  const state = createTestApp({ mhr: { MHRs, loading: true, upLoading: true } }).store.getState();
  expect(state.mhr).toMatchObject({ MHRs, loading: false, upLoading: false });
  expect(vitalsWithConvertedUnitsSelector(state)).toBeNull();
});

test.each([true, false])('an answer shows only once the back end has it (REST: %s)', async (isHV) => {
  const { app, backend, patient } = signedInApp(isHV, 'rosa', online);
  const { dispatch, getState } = app.store;
  const [{ id }] = reportsOf(patient);
  await dispatch(loadMHRById(id));
  backend.faults.add({ kind: 'drop', path: '/', times: 1 });
  await dispatch(reviewMHRById(id, 'NO'));
  expect(getState().mhr).toMatchObject({ upLoading: false, handlingMHR: { review: { isHelpful: 'NONE' } } });
  await dispatch(reviewMHRById(id, 'YES'));
  expect(getState().mhr.handlingMHR.review).toMatchObject({ isHelpful: 'YES' });
});

test('a report that comes late leaves the one that was opened after it', async () => {
  const { app, backend, patient } = signedInApp(true, 'rosa', online);
  const { dispatch, getState } = app.store;
  const [{ id }] = reportsOf(patient);
  const release = backend.faults.hold('monthly-summary-report', 'answer');
  dispatch(doUpdateHandledMHR(id, true));
  const loading = dispatch(loadMHRById(id));
  await settled();
  dispatch(doUpdateHandledMHR('next', true));
  release();
  await loading;
  expect(getState().mhr).toMatchObject({ loading: false, handlingMHR: { id: 'next' } });
});

test('at the app’s start the reports load before the phone has reported its network', async () => {
  const { app, patient } = signedInApp(true, 'rosa', { netInfo: { isConnected: false } });
  const { dispatch, getState } = app.store;
  const [{ id }] = reportsOf(patient);
  dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
  await waitFor(() => expect(vitalsWithConvertedUnitsSelector(getState())?.id).toBe(id));
  await dispatch(loadMHRById(id));
  expect(getState().mhr.handlingMHR.BP?.statistics).toBeDefined();
});
