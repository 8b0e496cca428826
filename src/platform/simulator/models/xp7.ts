/*
 * Plays an oximeter: 3 seconds after the start it sends live values for 10 seconds, then an error
 * or a result. The shared course does the timing and loses the link if the scene asks for it; the
 * code here supplies the values and a pulse wave that follows the scene's pulse.
 */
import { sdkConstant } from '../../deviceSdkNames';
import { playCourse, reportBattery, type SimulatedDevice, type SimulatedModel } from '../model';
import { stage } from '../playing';

declare module '../playing' {
  interface Scene {
    oxygen?: { saturation: number; pulse: number; perfusion: number };
    /** The finger leaves the oximeter before it has a result. */
    fingerSlips?: boolean;
  }
}

const po = (name: string) => sdkConstant('POProfileModule', name);

const SAMPLE_INTERVAL = 120;

function measure(device: SimulatedDevice) {
  const { oxygen = { saturation: 97, pulse: 72, perfusion: 4.567 }, fingerSlips, errorNumber } = stage.scene;
  const values = (saturation: number) => ({
    [po('BLOOD_OXYGEN_PO')]: saturation,
    [po('PULSE_RATE_PO')]: oxygen.pulse,
    [po('PI_PO')]: oxygen.perfusion,
  });
  const waveAt = (time: number) => {
    // One turn per heartbeat: at a pulse of 72 the wave repeats every 833 ms.
    const angle = (2 * Math.PI * time * oxygen.pulse) / 60_000;
    return Math.round(50 + 26 * Math.sin(angle) + 11 * Math.sin(2 * angle));
  };
  playCourse(device, {
    after: 3000,
    duration: 10_000,
    interval: SAMPLE_INTERVAL,
    // Three wave points lie 40 ms apart, at 0, 40 and 80 ms, so the next sample at 120 ms
    // continues the curve without a gap.
    sample: (time) =>
      device.notify({
        action: po('ACTION_LIVEDA_PO'),
        ...values(oxygen.saturation),
        [po('PULSE_STRENGTH_PO')]: 6,
        [po('PULSE_WAVE_PO')]: [0, 1, 2].map((third) => waveAt(time + (third * SAMPLE_INTERVAL) / 3)),
      }),
    end() {
      // An error goes before a slipped finger. A slip shows only in the result, as a saturation of
      // 0, while pulse and perfusion keep their values.
      if (errorNumber !== undefined) device.notify({ action: po('ACTION_ERROR_PO'), error: errorNumber });
      else device.notify({ action: po('ACTION_RESULTDATA_PO'), ...values(fingerSlips ? 0 : oxygen.saturation) });
    },
  });
}

export const xp7 = {
  model: 'XP7',
  kind: 'Oximeter',
  address: '00A0B7000005',
  commands: { getBattery: reportBattery('POProfileModule', 'ACTION_BATTERY_PO', 'BATTERY_PO'), startMeasure: measure },
  scenes: {
    'low oxygen': { oxygen: { saturation: 92, pulse: 88, perfusion: 2.1 } },
    'critical oxygen': { oxygen: { saturation: 86, pulse: 104, perfusion: 1.35 } },
    'finger slips out': { fingerSlips: true },
  },
} satisfies SimulatedModel;
