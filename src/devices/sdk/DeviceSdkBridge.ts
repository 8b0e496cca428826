import { activityModules } from './activityModules';
import { bloodPressureModules } from './bloodPressureModules';
import { bloodSugarModules } from './bloodSugarModules';
import { OrlixDeviceManagerModule } from './deviceManager';
import { heartModules } from './heartModules';
import { oxygenAndTemperatureModules } from './oxygenAndTemperatureModules';
import { weightModules } from './weightModules';

/** The maker's device SDK, module by module. Calls return nothing: every outcome arrives later as a device event. */
export const DeviceSdkBridge = {
  OrlixDeviceManagerModule,
  ...bloodPressureModules,
  ...activityModules,
  ...oxygenAndTemperatureModules,
  ...weightModules,
  ...bloodSugarModules,
  ...heartModules,
};
