import { track, trackWithProperties } from '#/analytics/client';
import { EVENT_DEVICE_BATTERY_LEVEL, PROPERTIES_DEVICE } from '#/analytics/events';
import { type DiscoverableModel, setTargetDeviceModel } from '#/devices/addDeviceSlice';
import { DeviceSdkBridge } from '#/devices/sdk/DeviceSdkBridge';
import { type DeviceEvent, type DeviceNotice, listenToDevice } from '#/devices/sdk/listenToDevice';
import { whenBluetoothReady } from '#/devices/whenBluetoothReady';
import { t } from '#/i18n/translator';
import { singleTimer } from '#/lib/singleTimer';
import { closePage, isPageOpen } from '#/navigation/navService';
import { isAndroid } from '#/platform/os';
import type { AppServices } from '#/store/services';
import type { PlainAction, Reducer, Thunk } from '#/store/store';
import { connectionFailure, reportDeviceError } from './deviceErrors';
import { SESSION_EVENTS } from './sessionEvents';
import type { SessionName, SessionSteps } from './sessionState';

const { OrlixDeviceManagerModule: manager } = DeviceSdkBridge;

type Model = SessionName | 'WL6';

const START_DELAY = 100;
const CONNECTION_TIME = 30_000;

/** What sets one session apart from the others. */
export interface SessionDesign {
  name: SessionName;
  /** Whose usage events it sends. */
  group: keyof typeof SESSION_EVENTS;
  /** The models that it measures with, the preferred one first. Without them, the one of its name. */
  models?: readonly Model[];
  /** Further names under which the SDK reports the model. */
  variants?: readonly string[];
  /** A scan may tell an identifier that is longer than an address: the link is then asked of that. */
  takesLongIdentifiers?: boolean;
  /** In milliseconds, between the opening of the page and the search. */
  startDelay?: number;
  /** The search never gives up, not after a refused link either: after so many milliseconds it only tells so. */
  tellsTimeoutAfter?: number;
  /** The text key for what to do when no link comes about, where it isn't the battery. */
  connectionAdvice?: string;
  /** A patient without a device stays on the page; otherwise the search for a new one takes its place. */
  staysWithoutDevice?: boolean;
  /** Whether an old link is dropped before the first search. */
  dropsOldLink?(): boolean;
  /** The patient's own device is there, for the first time or again. */
  onConnected(): void;
  /** What it tells, until the result. */
  onNotice(notice: DeviceNotice): void;
  /** With this the session outlives its page once it has a result, until `finish` or the loss of the link. */
  onNoticeAfterResult?(notice: DeviceNotice): void;
  onDisconnected?(): void;
  /** The session stops, in whatever way. */
  onStop?(): void;
}

function disconnect(model: Model, mac: string) {
  if (model === 'QC6') DeviceSdkBridge.QC6Module.disConnect(mac);
  else DeviceSdkBridge[`${model}Module`].disconnect(mac);
}

const running = new Set<SessionName>();

/** The phone has one search for all sessions. */
export const isAnySessionRunning = () => running.size > 0;

/**
 * Finds the patient's default device of a model, connects it, keeps it connected and lets it go: all that comes before
 * and after what is the model's own.
 */
export function createSession(design: SessionDesign) {
  const { name, group, models = [name], variants = [], tellsTimeoutAfter } = design;
  const events = SESSION_EVENTS[group];
  const page = `MeasureWith${name}`;

  let app: AppServices;
  /** Stays as it is while the patient has none of the models. */
  let model = models[0];
  /** The address of the patient's device, once this session has looked it up. */
  let mac: string | undefined;
  /** The device was asked for a link and hasn't answered. */
  let linkAwaited = false;
  let hasResult = false;
  let stopListening = () => {};

  const timers: ReturnType<typeof singleTimer>[] = [];
  function timer() {
    const made = singleTimer();
    timers.push(made);
    return made;
  }
  const startTimer = timer();
  const connectionTimer = timer();
  const processTimer = timer();

  const isRunning = () => running.has(name);
  const state = () => app.store.getState()[`measureWith${name}`];
  const step = <S extends keyof SessionSteps>(taken: S, fields?: SessionSteps[S]) =>
    app.store.dispatch({ type: `MEASURE_WITH_${name}::${taken}`, ...fields } as PlainAction);
  const trackDevice = (event: string) =>
    trackWithProperties(event, { [PROPERTIES_DEVICE]: { bluetoothMac: mac, model } });

  function lookUpDevice() {
    const { defaultDevices } = app.store.getState().measureForm;
    const owned = (wanted: Model) => defaultDevices.find((device) => device.model === wanted);
    const found = models.find(owned);
    if (!found) {
      step('CHECK_NO_DEVICE');
      track(events.noDevice);
      if (!design.staysWithoutDevice) app.store.dispatch(setTargetDeviceModel(model as DiscoverableModel));
      return;
    }
    model = found;
    mac = owned(found)?.bluetoothMac ?? '';
    if (design.dropsOldLink?.()) disconnect(model, mac);
    step('CHECK_HAVE_DEVICE');
    trackDevice(events.scanning);
    search();
  }

  function search() {
    linkAwaited = false;
    if (tellsTimeoutAfter) {
      connectionTimer.cancel();
      processTimer.start(tellsTimeoutAfter, () => {
        step('PROCESS_TIMEOUT');
        void leaveIfPhoneIsNotReady();
      });
    } else connectionTimer.start(CONNECTION_TIME, failToConnect);
    manager.startDiscovery(manager[model]);
    void leaveIfPhoneIsNotReady();
  }

  function failToConnect() {
    connectionTimer.cancel();
    if (state().connected) return;
    step('MEASUREMENT_ERROR', { errorMessage: connectionFailure(app, events.error, model, design.connectionAdvice) });
    step('CONNECTION_FAILED');
    trackDevice(events.connectFailed);
    if (tellsTimeoutAfter) return search();
    manager.stopDiscovery();
    void leaveIfPhoneIsNotReady();
  }

  /** The scan may report the device several times before it stops. */
  function found({ mac: heard = '' }: DeviceEvent) {
    const isOwn = heard !== '' && (heard === mac || (design.takesLongIdentifiers && heard.length > 12));
    if (!isRunning() || mac === undefined || !isOwn || state().connected || linkAwaited) return;
    linkAwaited = true;
    step('DEVICE_DISCOVERED', { bluetoothMac: heard });
    trackDevice(events.connecting);
    // Android's SDK tells by itself when a link doesn't come about.
    if (isAndroid()) connectionTimer.cancel();
    else connectionTimer.start(CONNECTION_TIME, failToConnect);
    manager.stopDiscovery();
    manager.connectDevice(heard, model);
  }

  function connected() {
    linkAwaited = false;
    // The page was left while the device was connecting.
    if (!isRunning()) return letGo();
    if (mac === undefined || hasResult) return;
    connectionTimer.cancel();
    processTimer.cancel();
    step('CONNECTED', { deviceType: model, macAddress: mac });
    trackDevice(events.connected);
    design.onConnected();
  }

  function strangerConnected({ type, mac: other = '' }: DeviceEvent) {
    if (isRunning() && !state().connected) disconnect(models.find((each) => each === type) ?? model, other);
  }

  function connectFailed() {
    linkAwaited = false;
    if (!isRunning()) stopListening();
    else if (mac !== undefined && !hasResult) failToConnect();
  }

  function disconnected() {
    if (!isRunning() || mac === undefined) return;
    if (hasResult) return design.onNoticeAfterResult && finish();
    step('DISCONNECTED');
    design.onDisconnected?.();
    search();
  }

  function notified(notice: DeviceNotice) {
    if (!isRunning() || mac === undefined) return;
    if (hasResult) design.onNoticeAfterResult?.(notice);
    else design.onNotice(notice);
  }

  function listen() {
    const ofChosenModel = (listener: (event: DeviceEvent) => void) => (event: DeviceEvent) => {
      if (event.type === model || variants.includes(event.type)) listener(event);
    };
    const streams = models.map((each) => DeviceSdkBridge[`${each}Module`].Event_Notify);
    return listenToDevice(
      { models: [...models, ...variants], streams, address: () => mac },
      {
        found: ofChosenModel(found),
        connected: ofChosenModel(connected),
        connectFailed: ofChosenModel(connectFailed),
        disconnected: ofChosenModel(disconnected),
        notified,
        strangerConnected,
      },
    );
  }

  /** Listening goes on for a device that is still connecting: it is disconnected as soon as it answers. */
  function letGo() {
    if (mac) disconnect(model, mac);
    if (!linkAwaited) stopListening();
  }

  /** Stops all work with the device, and leaves the slice as it is. */
  function stop() {
    running.delete(name);
    for (const each of timers) each.cancel();
    // Another session may be searching by now, as may the page that follows a session without a device.
    if (mac !== undefined && !isAnySessionRunning()) manager.stopDiscovery();
    design.onStop?.();
    letGo();
  }

  /** The first steps after the page has opened. */
  function begin() {
    if (isRunning()) stop();
    stopListening();
    mac = undefined;
    linkAwaited = false;
    hasResult = false;
    running.add(name);
    stopListening = listen();
    step('PREPARE_FOR_MEASUREMENT');
    startTimer.start(design.startDelay ?? START_DELAY, lookUpDevice);
  }

  function finish() {
    stop();
    step('END_MEASUREMENT_FINALLY');
  }

  function cancel() {
    step('CANCEL_CONNECTING_PROCESS');
    stop();
    // A message may be read over it.
    closePage((route) => route.name === page);
  }

  /** Bluetooth may have gone off since the page opened: it makes room for the notice that tells so. */
  async function leaveIfPhoneIsNotReady() {
    await app.store.dispatch(whenBluetoothReady(() => {}));
    const { authorityStatus, navService } = app.store.getState();
    const isTold = authorityStatus.displayTutorial || authorityStatus.displayLocationServiceTutorial;
    const isCovered = navService.currentRouteName !== page && isPageOpen((route) => route === page);
    if (isTold && !isCovered && isRunning() && !state().connected) cancel();
  }

  return {
    /** For the slice's initialiser. A sign-out stops the session, whatever it is at. */
    init<S>(services: AppServices, reducer: Reducer<S>): Reducer<S> {
      app = services;
      running.delete(name);
      return (slice, action) => {
        const signsOut = action.type === 'APP::LOGOUT_RESET' || action.type === 'APP::SESSION_EXPIRED_RESET';
        if (signsOut && isRunning()) action.asyncDispatch(stop);
        return reducer(slice, action);
      };
    },
    name,
    page,
    app: () => app,
    dispatch: (work: PlainAction | Thunk) => app.store.dispatch(work as PlainAction),
    isRunning,
    model: () => model,
    /** Empty while the session has no device. */
    mac: () => mac ?? '',
    /** Makes a timer that stops with the session. Call it once, beside the session. */
    timer,
    stop,
    finish,

    reportBattery(batteryLevel: number) {
      step('DEVICE_BATTERY_RECEIVED', { batteryLevel });
      trackWithProperties(EVENT_DEVICE_BATTERY_LEVEL, { batteryLevel, deviceModel: model });
    },
    /** Shows an error of the device with its number, and tells analytics and the back end. Takes text keys. */
    reportError(code: number, [title, text]: readonly string[]) {
      const description = t(text);
      reportDeviceError(app, events.error, { model, code, description });
      step('MEASUREMENT_ERROR', { errorMessage: { title: t(title), description: `${description} (${code})` } });
    },
    /** The result is the last thing that `onNotice` hears: a repeated one would be a second reading. */
    reportResult(result: PlainAction) {
      hasResult = true;
      for (const each of timers) each.cancel();
      app.store.dispatch(result);
    },

    /** What the page calls. */
    operations: {
      prepareForMeasurement: (): Thunk<void> => begin,
      /** The page is left, in whatever way. */
      endMeasurement: (): Thunk<void> => () => {
        if (isRunning() && hasResult && design.onNoticeAfterResult) return;
        if (isRunning()) stop();
        step('END_MEASUREMENT');
      },
      cancelConnectingProcess: (): Thunk<void> => () => {
        if (state().measurementInSession && !hasResult) cancel();
      },
      dismissErrorMessage: (): Thunk<void> => () => {
        if (!isRunning()) return;
        step('DISMISS_ERROR_MESSAGE');
        if (state().connected) return;
        if (tellsTimeoutAfter) manager.stopDiscovery();
        search();
      },
    },
  };
}

export type Session = ReturnType<typeof createSession>;
