import { raiseDeviceEvent } from '../deviceEvents';
import { sdkConstant } from '../deviceSdkNames';
import { later, type Scene, stage } from './playing';

export const MANAGER = 'OrlixDeviceManagerModule';

export const raiseManagerEvent = (event: string, fields: object = {}) =>
  raiseDeviceEvent(sdkConstant(MANAGER, event), fields);

type Notice = { action: string; [key: string]: unknown };

/** A connected device as its commands see it. */
export interface SimulatedDevice {
  /** False once the link is gone. */
  isUp(): boolean;
  dropLink(): void;
  /** Says nothing once the link is gone. */
  notify(fields: Notice): void;
}

/** Gets the values of the call that follow the address. */
export type Command = (device: SimulatedDevice, ...values: unknown[]) => void;

/** One model with all that it does. `models/index.ts` lists them. */
export interface SimulatedModel {
  /** Its commands are those of the SDK's module of this name. */
  model: string;
  /** Stands over its scenes in `npm start`. */
  kind: string;
  /** That of the demo patients' own device. A model without one isn't found by a scan. */
  address?: string;
  /** What it answers, by method. Other commands stay without an answer. */
  commands?: Record<string, Command>;
  /** For a model that isn't reached by its address: sees every call first, and says whether it has taken it. */
  takeCall?(module: string, method: string, values: unknown[]): boolean;
  /** Each tells what is otherwise than with a healthy device. */
  scenes: Record<string, Partial<Scene>>;
}

/** A command that is answered by one notice, a little later. */
export const answer =
  (fields: () => Notice): Command =>
  (device) =>
    later(400, () => device.notify(fields()));

export const reportBattery = (profile: string, action: string, key: string) =>
  answer(() => ({ action: sdkConstant(profile, action), [sdkConstant(profile, key)]: stage.scene.battery }));

interface Course {
  /** All in milliseconds. */
  after: number;
  duration: number;
  interval: number;
  sample(time: number): void;
  end(): void;
}

/** A measurement that tells live values until its end, unless the scene has it lose the link before. */
export function playCourse(device: SimulatedDevice, { after, duration, interval, sample, end }: Course) {
  const { linkLostAfter = Number.POSITIVE_INFINITY } = stage.scene;
  const goOn = (time: number) => {
    if (!device.isUp()) return;
    if (time >= linkLostAfter * 1000) return device.dropLink();
    if (time >= duration) return end();
    sample(time);
    later(interval, () => goOn(time + interval));
  };
  later(after, () => goOn(0));
}
