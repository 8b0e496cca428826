import { abandonOpenRequests } from '#/api/transport/openRequests';
import { checkNewAppVersion } from '#/auth/rememberMeSlice';
import { hasUnsyncedDataSelector } from '#/measurement/readings/uploadBuffer';
import { onRouteChanged } from '#/navigation/navService';
import { resetStorage } from '#/platform/doubles/storage';
import { APP_STORE_URL, NEW_APP_URL } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';
import { settled } from '#/testing/localBackend';
import { phone, reading, setOnline, take } from '#/testing/measurementsTesting';
import { successorApp } from '../../../local-backend/domains/configuration';
import { latestApp } from '../../../local-backend/domains/devices';
import { checkAppDownload, openNewApp } from './appDownloadCheckSlice';
import { checkMandatoryUpgrade, dismissUpgradeMessage, promptOpenStore } from './appVersionCheckSlice';
import { fetchForceBlocker } from './forceBlocker';

beforeEach(resetStorage);
afterEach(() => jest.restoreAllMocks());

describe('updates', () => {
  function setUp() {
    const { app, backend, dispatch } = phone();
    dispatch({ type: 'APP::INITIALIZE' });
    const state = () => app.store.getState().appVersionCheck;
    /** The store answers after the back end. */
    const check = async (release: Partial<ReturnType<typeof latestApp>>) => {
      Object.assign(latestApp(backend.services), release);
      await dispatch(checkMandatoryUpgrade());
      await settled();
    };
    return { backend, dispatch, state, check, opened: jest.spyOn(NativeUtils, 'openAppStore').mockResolvedValue(null) };
  }

  test('each version is offered once, and the word of the store leaves the offer standing', async () => {
    const { dispatch, state, check } = setUp();
    await check({ latestVersion: '5.1.0' });
    expect(state()).toMatchObject({ isOptionalUpdate: true, upgradeFlag: true, isNeeded: true });
    dispatch(dismissUpgradeMessage());
    await check({});
    expect(state().isOptionalUpdate).toBe(false);
    await check({ latestVersion: '5.10.0' });
    expect(state().isOptionalUpdate).toBe(true);
  });

  test('a forced update outlasts the store and a failed check, and goes when the back end lifts it', async () => {
    const { backend, dispatch, state, check, opened } = setUp();
    await check({ latestVersion: '5.1.0', forceUpdate: true });
    dispatch(promptOpenStore());
    expect(opened).toHaveBeenCalledTimes(1);
    backend.services.faults.add({ kind: 'drop', path: 'app-version-config', times: 1 });
    await check({});
    expect(state()).toMatchObject({ isNeedForceUpdate: true, loading: false });
    await check({ latestVersion: '0.0.1' });
    expect(state().isNeedForceUpdate).toBe(false);
  });

  test('a demand takes the place of an offer, which could be put off, even of one that comes late', async () => {
    const { dispatch, state, check } = setUp();
    await check({ latestVersion: '5.1.0' });
    await check({ latestVersion: '5.1.0', forceUpdate: true });
    expect(state()).toMatchObject({ isOptionalUpdate: false, isNeedForceUpdate: true });
    dispatch({ type: 'APP_VERSION_CHECK::SHOW_OPTIONAL_UPDATE_POPUP' });
    expect(state()).toMatchObject({ isOptionalUpdate: false, isNeedForceUpdate: true });
  });

  test('as the pages open, one answer serves the pop-up and the red dot, but never the next patient', async () => {
    const { backend, dispatch, state } = setUp();
    Object.assign(latestApp(backend.services), { latestVersion: '5.1.0' });
    const release = backend.services.faults.hold('app-version-config');
    const fetch = jest.spyOn(globalThis, 'fetch');
    const asked = () => fetch.mock.calls.filter(([address]) => String(address).includes('app-version-config')).length;
    dispatch({ type: 'NAV_SERVICE::CHANGE_NAV_MODE', navMode: 'patient' });
    await settled();
    expect(asked()).toBe(1);
    abandonOpenRequests();
    const next = dispatch(checkNewAppVersion());
    expect(asked()).toBe(2);
    release();
    await next;
    await settled();
    await dispatch(checkMandatoryUpgrade());
    expect([asked(), state().upgradeInfo.latestVersion]).toEqual([3, '5.1.0']);
  });

  test('an address that is no store’s is not opened', () => {
    const { dispatch, opened } = setUp();
    const flags = { isNeeded: true, isOptionalUpdate: true, isNeedForceUpdate: false };
    dispatch({ type: 'APP_VERSION_CHECK::GENERAL_UPGRADE', ...flags, storeUrl: 'javascript:alert(1)' });
    dispatch(promptOpenStore());
    expect(opened.mock.calls).toEqual([[APP_STORE_URL]]);
  });
});

describe('the successor app', () => {
  function setUp(switches: Partial<ReturnType<typeof successorApp>>) {
    const { app, backend, dispatch, stored } = phone({ online: false });
    Object.assign(successorApp(backend.services.patients[0]), switches);
    take(app, reading('BP', 1));
    take(app, reading('HS', 2));
    const { faults } = backend.services;
    faults.add({ kind: 'drop', path: 'measurement', times: 1 });
    setOnline(app, true);
    /** How many readings the back end had when the blocker came. */
    const blocked: number[] = [];
    app.navigation.navigate = (route) => void (route === 'BlockerScreen' && blocked.push(stored.length));
    return { app, faults, dispatch, blocked, state: app.store.getState };
  }

  test('readings first, then the end', async () => {
    const { dispatch, blocked, state } = setUp({ showBlocker: true, forceBlocker: true });
    await settled();
    await dispatch(checkAppDownload());
    await settled();
    expect(blocked).toEqual([2]);
    expect(state().auth).toMatchObject({ isLoggedIn: false, blockerFlag: true });
    expect(state().appDownloadCheck.blockerTitle).toBe('Please move to the new Halvora app');
  });

  test('a reading that is being taken goes before the end, too', async () => {
    const { app, dispatch, blocked } = setUp({ showBlocker: true });
    await settled();
    onRouteChanged('TriageSeekAssistanceBp');
    const check = dispatch(checkAppDownload());
    await settled();
    expect(blocked).toEqual([]);
    take(app, reading('BP', 3));
    onRouteChanged('Home');
    await check;
    expect(blocked).toEqual([3]);
  });

  test('a hold that the home tab finds signs nobody out, and can be lifted', async () => {
    const { app, dispatch, blocked, state } = setUp({ forceBlocker: true });
    await settled();
    await dispatch(checkAppDownload());
    await settled();
    expect(blocked).toEqual([]);
    expect(state().auth).toMatchObject({ isLoggedIn: true, blockerFlag: false });
    expect(state().appDownloadCheck).toMatchObject({
      forceBlocker: true,
      forceBlockerTitle: 'Please move to the new Halvora app',
    });
    expect(hasUnsyncedDataSelector(app.store.getState())).toBe(false);
  });

  test('a patient who signs out while the readings go leaves no blocker for the next', async () => {
    const { faults, dispatch, blocked, state } = setUp({ showBlocker: true });
    await settled();
    const release = faults.hold('measurement');
    const check = dispatch(checkAppDownload());
    await settled();
    dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    release();
    await check;
    expect(blocked).toEqual([]);
    expect(state().appDownloadCheck.showAppBlocker).toBe(false);
  });

  test('a demand to hold the app that arrives after the sign-out is dropped', async () => {
    const { dispatch, state } = setUp({ forceBlocker: true });
    expect(await dispatch(fetchForceBlocker())).toMatchObject({ forceBlocker: true });
    const late = dispatch(fetchForceBlocker());
    dispatch({ type: 'AUTH::PROMISE_LOGOUT' });
    await late;
    expect(state().appDownloadCheck.forceBlocker).toBe(false);
  });

  test('a failed check changes nothing; an address that is no store’s gives way to our own', async () => {
    const { faults, dispatch, state } = setUp({ showPopUp: true });
    faults.add({ kind: 'refuse', path: 'check-download', times: 1 });
    await dispatch(checkAppDownload());
    expect(state().appDownloadCheck).toMatchObject({ showAppDownloadPopup: false, loading: false });

    await dispatch(checkAppDownload());
    const { payload, showAppDownloadPopup } = state().appDownloadCheck;
    expect(showAppDownloadPopup).toBe(true);
    const opened = jest.spyOn(NativeUtils, 'checkAndOpenHalvoraPlus').mockResolvedValue(null);
    for (const iosAppStoreUrl of ['itms-apps://new', 'file:///secrets']) {
      dispatch({ type: 'APP_DOWNLOAD::CHECK_APP_DOWNLOAD_SUCCESS', payload: { ...payload!, iosAppStoreUrl } });
      dispatch(openNewApp());
    }
    expect(opened.mock.calls).toEqual([['itms-apps://new'], [NEW_APP_URL]]);
  });
});
