import { NativeModules } from 'react-native';

/** The SDK's native modules by name. A build without the SDK has none. */
export const nativeSdkModule = (name: string): Record<string, unknown> | undefined => NativeModules[name];

/** What a constant of the SDK holds. Without the SDK it is a text of its own, which no other constant equals. */
export const sdkConstant = (module: string, name: string) =>
  (nativeSdkModule(module)?.[name] ?? `${module}.${name}`) as string;
