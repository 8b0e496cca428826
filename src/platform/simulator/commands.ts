import { sdkConstant } from '../deviceSdkNames';
import { isAndroid } from '../os';
import { startMeasurement, stopMeasurement } from './bloodPressure';
import { later, stage } from './stage';

/** A connected device as its commands see it. */
export interface SimulatedDevice {
  /** False once the link is gone. */
  isUp(): boolean;
  dropLink(): void;
  /** Says nothing once the link is gone. */
  notify(fields: { action: string; [key: string]: unknown }): void;
}

type Command = (device: SimulatedDevice) => void;

const answer =
  (fields: () => Parameters<SimulatedDevice['notify']>[0]): Command =>
  (device) =>
    later(400, () => device.notify(fields()));

const reportBattery = (profile: string, action: string, key: string) =>
  answer(() => ({ action: sdkConstant(profile, action), [sdkConstant(profile, key)]: stage.scene.battery }));

/** What the devices answer, by command module and method. Other commands stay without an answer. */
const COMMANDS: Record<string, Record<string, Command>> = {
  RD6Module: {
    getBattery: reportBattery('BPProfileModule', 'ACTION_BATTERY_BP', 'BATTERY_BP'),
    startMeasure: startMeasurement,
    stopMeasure: stopMeasurement,
  },
  QC6Module: {
    getStatusInfo: answer(() => ({
      action: 'action_get_status_info',
      [isAndroid() ? 'info_battery_level' : 'INFO_BATTERY_LEVEL']: stage.scene.battery,
    })),
  },
  WL6Module: { getBattery: reportBattery('WL6ProfileModule', 'ACTION_BATTERY_HS', 'BATTERY_HS') },
  XP7Module: { getBattery: reportBattery('POProfileModule', 'ACTION_BATTERY_PO', 'BATTERY_PO') },
  ZA8Module: { getBasicInfo: reportBattery('ZA8ProfileModule', 'ACTION_BASIC_INFO', 'BASIC_ENERGE') },
};

export const answerCommand = (module: string, method: string, device: SimulatedDevice) =>
  COMMANDS[module]?.[method]?.(device);
