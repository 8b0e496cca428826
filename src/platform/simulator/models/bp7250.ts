/*
 * Plays a blood pressure monitor that is driven through a native module of its own: calls to that
 * module start or stop a scan or a session, and the outcome goes back as device events. A scan
 * tells its addresses once a second until it is stopped or times out; a session connects, waits,
 * then hands over the stored readings. Timers and memory are shared by the whole module, so a new
 * scan or session cancels the one before, and a new scene refills the memory.
 */
import { raiseDeviceEvent } from '../../deviceEvents';
import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import type { SimulatedModel } from '../model';
import { later, onNewScene, stage } from '../playing';

interface StoredPressure {
  systolic: number;
  diastolic: number;
  heartRate: number;
  irregular?: boolean;
}

declare module '../playing' {
  interface Scene {
    /** What the Omron monitor's memory holds when the scene begins, the latest first. */
    storedPressures?: StoredPressure[];
    /** What it hands over isn't a blood pressure monitor's. */
    foreignData?: boolean;
    /** The name that it advertises ends in no address. */
    nameless?: boolean;
  }
}

const MODULE = 'OmronModule';
const ADDRESS = '00A0E7250008';
const SCAN_TIME = 15;
const HOUR = 3_600_000;

const key = (name: string) => sdkConstant(MODULE, name);
const raise = (name: string, event: object | string) => raiseDeviceEvent(key(name), event);

const USUAL: StoredPressure[] = [
  { systolic: 124, diastolic: 79, heartRate: 70 },
  { systolic: 131, diastolic: 83, heartRate: 88, irregular: true },
  { systolic: 119, diastolic: 76, heartRate: 66 },
];

/**
 * Times are cut to whole minutes and lie 1, 9 and 17 hours back for three readings, so the list
 * runs from the latest to the oldest.
 */
const stored = () =>
  (stage.scene.storedPressures ?? USUAL).map(({ systolic, diastolic, heartRate, irregular }, index) => ({
    [key('DATA_TIME_STAMP')]: Math.floor(Date.now() / 60_000) * 60_000 - (1 + 8 * index) * HOUR,
    [key('DATA_SYSTOLIC')]: systolic,
    [key('DATA_DIASTOLIC')]: diastolic,
    [key('DATA_PULSE_RATE')]: heartRate,
    [key('DATA_STATUS')]: irregular ? 4 : 0,
  }));

let memory = stored();
let endScan: (() => void) | null = null;
let endSession = () => {};

onNewScene(() => {
  memory = stored();
  // A running scan starts again at its first second, so the new scene gets the full scan time.
  if (endScan) scan();
});

const advertise = (address: string) =>
  raise('OMRON_ON_SCAN_DEVICE', {
    [key('DEVICE_INFO')]: {
      [key('DEVICE_IDENTIFIER')]: `monitor-${address}`,
      ...(!isAndroid() && { [key('DEVICE_MODEL_NAME')]: 'BP7250' }),
      [key('DEVICE_ADVERTISEMENT_DATA')]: {
        localName: stage.scene.nameless ? 'Monitor' : `Monitor_${address}`,
        ...(isAndroid() && { uuid: 'UUIDs(00001810-0000-1000-8000-00805f9b34fb)' }),
      },
    },
  });

function scan(seconds = 1) {
  endScan?.();
  endScan = later(1000, () => {
    if (seconds > SCAN_TIME) return finishScan('Timed out');
    // The next round is booked before the addresses are told, so endScan is set during the loop.
    // If a listener stops the scan at the first address, endScan turns null and the others go
    // untold. Rounds 1 to 15 tell addresses; the 16th only ends the scan.
    scan(seconds + 1);
    const { nearby, address = ADDRESS, neighbours } = stage.scene;
    if (nearby) for (const each of [address, ...neighbours]) if (endScan) advertise(each);
  });
}

function finishScan(reason: string) {
  if (!endScan) return;
  endScan();
  endScan = null;
  later(50, () => raise('OMRON_ON_SCAN_FINISH', reason));
}

/** Each reading is handed over once. */
function transfer() {
  const { transferBreaks, errorNumber, linkLostAfter, foreignData } = stage.scene;
  // The comparison with undefined matters: error number 0 has to break the transfer too.
  if (transferBreaks || errorNumber !== undefined || linkLostAfter !== undefined) {
    return raise('OMRON_ON_SESSION_FINISH_WITH_ERROR', 'Disconnected');
  }
  raise('OMRON_ON_SESSION_FINISH_WITH_DATA', {
    data: {
      [key('DEVICE_CATEGORY')]: foreignData ? 'Scale' : key('BP_CATEGORY'),
      [key('FINISH_DATE')]: Date.now(),
      [key('MEASUREMENT_INFO')]: foreignData ? [] : memory.splice(0),
    },
  });
}

function startSession() {
  endSession();
  // endSession is replaced at each step, so it cancels whichever is pending, the connecting or the
  // transfer.
  endSession = later(1200, () => {
    const { connection, silent } = stage.scene;
    if (connection === 'refused') raise('OMRON_ON_SESSION_FINISH_WITH_ERROR', 'Failed to connect');
    if (connection !== 'made') return;
    raise('OMRON_ON_CONNECTION_STATE_CHANGED', 'Connected');
    if (!silent) endSession = later(2000, transfer);
  });
}

const METHODS: Record<string, (() => void) | undefined> = {
  scanForDevices: () => scan(),
  stopScan: () => finishScan('Stopped'),
  startSession,
  // Wrapped in a function because endSession changes; a direct reference would keep the empty one
  // from the start.
  stopSession: () => endSession(),
};

/** The Omron monitor, which has a module of its own. */
export const bp7250 = {
  model: 'BP7250',
  kind: 'Omron monitor',
  address: ADDRESS,
  takeCall(module, method) {
    if (module === MODULE) METHODS[method]?.();
    return module === MODULE;
  },
  scenes: {
    'Omron without readings': { storedPressures: [] },
    'Omron with foreign data': { foreignData: true },
    'Omron without an address': { nameless: true },
  },
} satisfies SimulatedModel;
