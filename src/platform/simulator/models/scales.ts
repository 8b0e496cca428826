/*
 * Plays two scales that share one way of weighing and one memory, which a new scene fills.
 * Weighing sends swaying live values and then the exact weight; each model passes in functions
 * that word these notices. They differ in how the memory is read: one tells it in small batches
 * and empties it at the end, the other tells it in one notice and keeps it until a separate delete
 * command.
 */
import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import { answer, playCourse, reportBattery, type SimulatedDevice, type SimulatedModel } from '../model';
import { later, onNewScene, stage } from '../playing';

declare module '../playing' {
  interface Scene {
    /** In kg; 0 for a scale that nobody steps on. */
    weight?: number;
    /** What the scale's memory holds when the scene begins, in kg: yesterday's weight first, then the days before. */
    storedWeights?: number[];
    /** The link is lost while the memory is read. */
    transferBreaks?: boolean;
  }
}

const hs = (name: string) => sdkConstant('HSProfileModule', name);

const WL4_ADDRESS = '00A0F4000003';
const DAY = 86_400_000;
const SETTLING = 3000;

let memory: { dataID: string; time: number; weight: number }[] = [];

onNewScene(() => {
  memory = (stage.scene.storedWeights ?? []).map((weight, index) => {
    // The first weight is one day old, the second two, and so on. Whole seconds keep the time free
    // of fractions when it is told in seconds, and a day between records keeps each dataID
    // distinct.
    const time = Math.floor((Date.now() - (index + 1) * DAY) / 1000) * 1000;
    return { dataID: `weight-${time}`, time, weight };
  });
});

type Notice = Parameters<SimulatedDevice['notify']>[0];

/** The weight sways and settles. A scale that has a fault tells that and an empty result first. */
function weigh(device: SimulatedDevice, live: (weight: number) => Notice, result: (weight: number) => Notice) {
  const { weight = 77.6, errorNumber } = stage.scene;
  // There is no return here: the fault comes after 1 second, the empty result after 1.5, and the
  // weighing still runs from 3 seconds on.
  if (errorNumber !== undefined) {
    later(1000, () => device.notify({ action: hs('ACTION_ERROR_HS'), [hs('ERROR_NUM_HS')]: errorNumber }));
    later(1500, () => device.notify(result(0)));
  }
  // With nobody on the scale there is a single live 0 and no result.
  if (weight === 0) return later(1000, () => device.notify(live(0)));
  playCourse(device, {
    after: 3000,
    duration: SETTLING,
    interval: 200,
    sample(time) {
      // The sway starts at 0.6 and dies away: 77.6 kg shows as 31 at first, as 88.8 at 600 ms and
      // as 77.5 at 2800 ms. The result is told without it.
      const sway = 0.6 * Math.exp(-time / 450) * Math.cos(time / 220);
      device.notify(live(Math.round(weight * (1 - sway) * 10) / 10));
    },
    end: () => device.notify(result(weight)),
  });
}

/** Two records at a time. The scale forgets them once it has told the end. */
function tellWL4Memory(device: SimulatedDevice, from = 0) {
  later(400, () => {
    if (!device.isUp()) return;
    // Three records go out as two and one; the next call starts at 4 and tells completion. An
    // empty memory ends at 0, which tells that there is no data.
    if (from >= memory.length) {
      memory = [];
      return device.notify({ action: hs(from ? 'ACTION_HISTORICAL_DATA_COMPLETE_HS' : 'ACTION_NO_HISTORICALDATA') });
    }
    const records = memory.slice(from, from + 2).map(({ dataID, time, weight }) => ({
      dataID,
      [isAndroid() ? 'measurement_date_hs' : 'date']: time,
      value: weight,
      model: 'WL4',
      mac: WL4_ADDRESS,
    }));
    device.notify({ action: hs('ACTION_HISTORICAL_DATA_HS'), [hs('HISTORDATA__HS')]: records });
    // The link goes after the first batch and before the memory is emptied, so another read starts
    // again with all records.
    if (stage.scene.transferBreaks) device.dropLink();
    else tellWL4Memory(device, from + 2);
  });
}

const THREE_WEIGHTS = [77.9, 54.3, 78.2];

export const wl4 = {
  model: 'WL4',
  kind: 'Scales',
  address: WL4_ADDRESS,
  commands: {
    measureOnline: (device) =>
      weigh(
        device,
        (weight) => ({ action: hs('ACTION_LIVEDATA_HS'), [hs('LIVEDATA_HS')]: String(weight) }),
        (weight) => ({ action: hs('ACTION_ONLINE_RESULT_HS'), [hs('WEIGHT_HS')]: weight }),
      ),
    getOfflineData: (device) => tellWL4Memory(device),
  },
  scenes: {
    'weights in the scale': { storedWeights: THREE_WEIGHTS },
    'nobody on the scale': { weight: 0 },
    'link lost on the scale': { linkLostAfter: 1 },
    'link lost during a transfer': { storedWeights: THREE_WEIGHTS, transferBreaks: true },
  },
} satisfies SimulatedModel;

/**
 * Android gets the time as text in seconds, iOS as a number in milliseconds. An empty memory gives
 * an empty list.
 */
const tellWL6Memory = answer(() => ({
  action: isAndroid() ? 'action_anonymous_data' : 'action_history_data',
  history_data: memory.map(({ dataID, time, weight }) => ({
    dataID,
    weight,
    measure_time: isAndroid() ? String(time / 1000) : time,
  })),
}));

export const wl6 = {
  model: 'WL6',
  kind: 'Scales',
  address: '00A0F6000004',
  commands: {
    getBattery: reportBattery('WL6ProfileModule', 'ACTION_BATTERY_HS', 'BATTERY_HS'),
    getDeviceInfo: answer(() => ({ action: 'action_get_device_info', battery: stage.scene.battery })),
    setUnit: answer(() => ({ action: 'action_set_unit' })),
    measure: (device) =>
      weigh(
        device,
        (weight) => ({ action: 'action_online_real_time_weight', weight }),
        (weight) => ({ action: 'action_online_result', weight }),
      ),
    // The break comes before any record is told, and the memory stays as it was.
    getAnonymousMemoryData: (device) => (stage.scene.transferBreaks ? device.dropLink() : tellWL6Memory(device)),
    deleteAnonymousMemoryData: answer(() => {
      // Runs when the answer is due, so a read answered before that still finds the records.
      memory = [];
      return { action: 'action_delete_anonymous_data' };
    }),
  },
  scenes: {},
} satisfies SimulatedModel;
