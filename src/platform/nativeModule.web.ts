/** A browser has none. The framework would say the same, but only after running all that it draws with. */
export const requireOptionalNativeModule: <M>(name: string) => M | null =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development'
    ? require('./simulator/android/modules').simulatedModule
    : () => null;
