import { requireOptionalNativeModule } from './nativeModule';

interface CrashReportsModule {
  setUserId(userId: string): void;
}

/** Builds without the service report no crashes. */
const service = requireOptionalNativeModule<CrashReportsModule>('HalvoraCrashReports');

/** Later reports name this user. */
export const setCrashReportUser = (userId: string) => service?.setUserId(userId);
