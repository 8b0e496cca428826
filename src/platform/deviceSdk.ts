import { nativeSdkModule } from './deviceSdkNames';

export { sdkConstant } from './deviceSdkNames';

type CallSimulator = typeof import('./simulator/deviceSdk').callSimulatedSdk;

const callSimulator: CallSimulator | null =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development' ? require('./simulator/deviceSdk').callSimulatedSdk : null;

/** The door to the maker's device SDK. Nothing is answered here: whatever comes of a call arrives as a device event. */
export function callSdk(module: string, method: string, ...values: unknown[]) {
  const native = nativeSdkModule(module)?.[method];
  if (typeof native === 'function') native(...values);
  else if (callSimulator) callSimulator(module, method, values);
  else console.log(`${module} is missing: ${method}`);
}
