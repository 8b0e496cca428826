/*
 * Plays a cuff measurement from zeroing to result. Cuff pressure, pulse wave and heartbeat are
 * computed from the elapsed time and the scene's blood pressure, so the curves fit the values
 * reported at the end. A chain of timers drives it: each sample books the next until the
 * measurement finishes, fails or loses its link. The pending timer is shared, which lets a stop or
 * a second start break the chain.
 */
import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import { reportBattery, type SimulatedDevice, type SimulatedModel } from '../model';
import { later, stage } from '../playing';

declare module '../playing' {
  interface Scene {
    bloodPressure?: { systolic: number; diastolic: number; heartRate: number; irregular?: boolean };
  }
}

const pressure = () => stage.scene.bloodPressure ?? { systolic: 118, diastolic: 76, heartRate: 68 };

const bp = (name: string) => sdkConstant('BPProfileModule', name);

/** All in milliseconds. */
const ZEROING = 1500;
const INFLATING = 5000;
const DEFLATING = 13000;
/**
 * Has to be a multiple of the wave interval: 200 / 40 gives 5 wave points per sample, and the next
 * sample carries on 40 ms after the last of them.
 */
const SAMPLE_INTERVAL = 200;
const WAVE_INTERVAL = 40;

/** How long the beats last, against the regular one. */
const IRREGULAR_BEATS = [1, 0.62, 1.4, 0.95, 1.1, 0.7, 1.25];

const bell = (distance: number, width: number) => Math.exp(-((distance / width) ** 2));

/** The cuff's pressure: up to well above the upper value, then slowly down past the lower one. */
function cuffPressure(time: number) {
  // With 118 over 76 the peak is 148. Halfway through inflating, at 2500 ms, the cuff is at 74; at
  // 11500 ms it is down to 106, and at 18000 ms it ends at 64, 12 below the lower value.
  const { systolic, diastolic } = pressure();
  const peak = systolic + 30;
  if (time < INFLATING) return Math.round((peak * time) / INFLATING);
  return Math.round(peak - ((peak - diastolic + 12) * (time - INFLATING)) / DEFLATING);
}

/** Where in its beat the heart is, from 0 to 1. */
function beatPhase(time: number) {
  const { heartRate, irregular } = pressure();
  const regular = 60000 / heartRate;
  if (!irregular) return (time % regular) / regular;
  // The pattern repeats after 7.02 regular beats. At 60 beats a minute, 1500 ms lies 500 ms into
  // the second beat, which lasts 620 ms, so the phase is about 0.81.
  const cycle = IRREGULAR_BEATS.reduce((sum, length) => sum + length * regular, 0);
  let rest = time % cycle;
  for (const length of IRREGULAR_BEATS) {
    if (rest < length * regular) return rest / (length * regular);
    rest -= length * regular;
  }
  // Reached only if rounding leaves a remainder after the last beat; it then counts as the start
  // of a new one.
  return 0;
}

/** The pulse is felt most while the cuff's pressure lies between the two values. */
function waveValue(time: number) {
  const { systolic, diastolic } = pressure();
  const phase = beatPhase(time);
  // Strongest at a third of the way from the lower value to the upper: 90 for 118 over 76. There
  // the wave rises from 15 to 60 at phase 0.2, with a smaller bump of about 31 at 0.5.
  const strength = bell(cuffPressure(time) - (systolic + 2 * diastolic) / 3, 45);
  return Math.round(15 + 45 * strength * (bell(phase - 0.2, 0.09) + 0.35 * bell(phase - 0.5, 0.12)));
}

/** One moment of the measurement: on Android one event, on iOS the wave goes ahead of the pressure. */
function sample(time: number, { notify }: SimulatedDevice) {
  const wave = Array.from({ length: SAMPLE_INTERVAL / WAVE_INTERVAL }, (_, index) =>
    waveValue(time + index * WAVE_INTERVAL),
  );
  // The phase falls only when a new beat begins within this sample: at 68 beats a minute it goes
  // from 0.91 at 800 ms to 0.13 at 1000 ms.
  const heartbeat = beatPhase(time + SAMPLE_INTERVAL) < beatPhase(time);
  const cuff = { action: 'online_pressure_bp', pressure: cuffPressure(time) };
  if (isAndroid()) {
    notify({ ...cuff, wave: JSON.stringify(wave), heartbeat });
  } else {
    notify({ action: bp('ACTION_ONLINE_PULSEWAVE_BP'), wave, heartbeat: heartbeat ? 1 : 0 });
    notify(cuff);
  }
}

function reportResult({ notify }: SimulatedDevice) {
  const { systolic, diastolic, heartRate, irregular = false } = pressure();
  notify({
    action: bp('ACTION_ONLINE_RESULT_BP'),
    [bp('HIGH_BLOOD_PRESSURE_BP')]: systolic,
    [bp('LOW_BLOOD_PRESSURE_BP')]: diastolic,
    [bp('PULSE_BP')]: heartRate,
    [bp('MEASUREMENT_AHR_BP')]: isAndroid() ? irregular : Number(irregular),
  });
}

let cancelNext = () => {};

function startMeasurement(device: SimulatedDevice) {
  const { errorNumber, linkLostAfter = Number.POSITIVE_INFINITY } = stage.scene;

  const goOn = (time: number) => {
    if (!device.isUp()) return;
    if (time >= linkLostAfter * 1000) return device.dropLink();
    // The fault shows halfway through inflating, at 2500 ms. No further sample is booked, so no
    // result follows.
    if (errorNumber !== undefined && time >= INFLATING / 2) {
      return device.notify({ action: bp('ACTION_ERROR_BP'), [bp('ERROR_NUM_BP')]: errorNumber });
    }
    if (time >= INFLATING + DEFLATING) return reportResult(device);
    sample(time, device);
    cancelNext = later(SAMPLE_INTERVAL, () => goOn(time + SAMPLE_INTERVAL));
  };

  // Without this, a second start would run two measurements side by side.
  cancelNext();
  cancelNext = later(300, () => {
    device.notify({ action: bp('ACTION_ZOREING_BP') });
    cancelNext = later(ZEROING, () => {
      device.notify({ action: bp('ACTION_ZOREOVER_BP') });
      goOn(0);
    });
  });
}

function stopMeasurement(device: SimulatedDevice) {
  // The interruption takes the place of the pending step, so neither samples nor a result come
  // after it.
  cancelNext();
  cancelNext = later(200, () => device.notify({ action: bp('ACTION_INTERRUPTED_BP') }));
}

export const rd6 = {
  model: 'RD6',
  kind: 'Blood pressure monitor',
  address: '00A0D6000001',
  commands: {
    getBattery: reportBattery('BPProfileModule', 'ACTION_BATTERY_BP', 'BATTERY_BP'),
    startMeasure: startMeasurement,
    stopMeasure: stopMeasurement,
  },
  scenes: {
    'cuff too loose': { errorNumber: 4 },
    'critically high': { bloodPressure: { systolic: 185, diastolic: 122, heartRate: 88 } },
    'critically low': { bloodPressure: { systolic: 78, diastolic: 46, heartRate: 58 } },
    'irregular heartbeat': { bloodPressure: { systolic: 126, diastolic: 82, heartRate: 91, irregular: true } },
  },
} satisfies SimulatedModel;
