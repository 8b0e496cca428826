import { requireOptionalNativeModule } from './nativeModule';
import { isAndroid } from './os';

export interface FitnessPermission {
  kind: number;
  access: number;
}

/** In milliseconds. */
export interface FitnessRange {
  startDate: number;
  endDate: number;
  interval?: 'days' | 'hour' | 'minute';
}

/** One interval; its end is the start of the next. */
export interface FitnessSample {
  startDate: string | number;
  endDate: string | number;
  quantity: number;
}

type Query = (range: FitnessRange) => Promise<FitnessSample[]>;

/** The phone's health platform. Those of its calls that may be missing exist on Android only. */
export interface FitnessModule {
  PermissionKinds: { Steps: number };
  PermissionAccesses: { Read: number };
  isAuthorized(permissions: FitnessPermission[]): Promise<boolean>;
  requestPermissions(permissions: FitnessPermission[]): Promise<boolean>;
  getSteps: Query;
  getDistances?: Query;
  getCalories?: Query;
  getHeartRate?: Query;
  getSleepAnalysis?(range: FitnessRange): Promise<unknown[]>;
  subscribeToSteps?(): Promise<unknown>;
  /** 0 means available. */
  isGooglePlayServicesAvailable?(): Promise<number>;
  logout?(): Promise<unknown>;
  disconnect?(): Promise<unknown>;
}

const NOT_THERE = 1;

const missing = async (): Promise<never> => {
  throw new Error('This build carries no health platform');
};

const simulator: FitnessModule | null =
  process.env.EXPO_PUBLIC_ENVIRONMENT === 'development' ? require('./simulator/fitness').simulatedFitness : null;

const platform: FitnessModule = requireOptionalNativeModule<FitnessModule>('Fitness') ??
  simulator ?? {
    PermissionKinds: { Steps: 0 },
    PermissionAccesses: { Read: 0 },
    isAuthorized: missing,
    requestPermissions: missing,
    getSteps: missing,
  };

function timeIn(date: string | undefined) {
  const time = Date.parse(date ?? '');
  if (Number.isNaN(time)) throw new Error('Date not valid');
  return time;
}

type WrittenRange = { startDate?: string; endDate?: string } & Pick<FitnessRange, 'interval'>;

const byWrittenDates =
  (query: 'getDistances' | 'getCalories' | 'getHeartRate' | 'getSleepAnalysis') =>
  ({ startDate, endDate, interval = 'days' }: WrittenRange) => {
    const range = { startDate: timeIn(startDate), endDate: timeIn(endDate), interval };
    return platform[query]?.(range) ?? missing();
  };

/** The door to the health platform: the native module where the build carries it, else in development a simulator. */
export const Fitness = {
  PermissionKinds: platform.PermissionKinds,
  PermissionAccesses: platform.PermissionAccesses,
  isAuthorized: (permissions: FitnessPermission[]) => platform.isAuthorized(permissions),
  requestPermissions: (permissions: FitnessPermission[]) => platform.requestPermissions(permissions),
  getSteps: (range: FitnessRange) => platform.getSteps({ interval: 'days', ...range }),
  subscribeToSteps: async () => platform.subscribeToSteps?.(),
  isGooglePlayServicesAvailable: async () => (await platform.isGooglePlayServicesAvailable?.()) ?? NOT_THERE,
  logout: async () => (isAndroid() ? platform.logout?.() : undefined),
  disconnect: async () => (isAndroid() ? platform.disconnect?.() : undefined),
  getDistances: byWrittenDates('getDistances'),
  getCalories: byWrittenDates('getCalories'),
  getHeartRate: byWrittenDates('getHeartRate'),
  getSleepAnalysis: byWrittenDates('getSleepAnalysis'),
};

/** All that the app ever asks the health platform for. */
export const READ_STEPS = [{ kind: Fitness.PermissionKinds.Steps, access: Fitness.PermissionAccesses.Read }];
