import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import type { SimulatedDevice, SimulatedModel } from '../model';
import { later, stage } from '../playing';

declare module '../playing' {
  interface Scene {
    /** In °F. */
    temperature?: number;
  }
}

function measure(device: SimulatedDevice) {
  const { temperature = 98.2, linkLostAfter } = stage.scene;
  if (linkLostAfter !== undefined) return later(linkLostAfter * 1000, device.dropLink);
  const action = isAndroid() ? sdkConstant('YT9CProfileModule', 'ACTION_MEASUREMENT_RESULT') : 'ACTION_GET_MEASURE';
  later(5000, () => device.notify({ action, result: temperature }));
}

export const yt9c = {
  model: 'YT9C',
  kind: 'Thermometer',
  address: '00A0C9000006',
  commands: { measure },
  scenes: { fever: { temperature: 101.3 }, 'high fever': { temperature: 103.6 } },
} satisfies SimulatedModel;
