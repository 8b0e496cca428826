/*
 * Keeps the measuring devices of each patient and answers whether a newer app version exists. The
 * devices are held in two forms that start from the same list: the REST routes change deviceList,
 * the GraphQL mutation replaces connected, and neither updates the other. The version record is
 * shared by all patients, and both interfaces compare it with the version that the app names.
 */
import { type Domain, globalId, type Services, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { keptFor, perPatient } from '../patients.ts';

/**
 * One vital type with its devices. The routes look entries up by vitalType and the devices in them
 * by deviceId.
 */
interface Entry {
  vitalType: string;
  monitorMethod: string;
  devices: { deviceId: string; deviceModel: string; deviceType: string }[];
}

// Vital type, model and address of each simulated device.
const MONITOR = ['BP', 'RD6', '00A0D6000001'];
const OMRON = ['BP', 'BP7250', '00A0E7250008'];
const METER = ['BG', 'QC6', '00A0C6000002'];
const JACK_METER = ['BG', 'QA7', '000000000000'];
const SCALE = ['HS', 'WL4', '00A0F4000003'];
const OXIMETER = ['PO', 'XP7', '00A0B7000005'];
const THERMOMETER = ['TM', 'YT9C', '00A0C9000006'];

/** What a patient has from the start. */
const OWNED: Record<string, string[][] | undefined> = {
  maria: [MONITOR, METER, SCALE, OXIMETER, THERMOMETER],
  rosa: [MONITOR, METER, SCALE, OXIMETER, THERMOMETER],
  james: [MONITOR, SCALE],
  vera: [MONITOR, SCALE],
  walter: [MONITOR],
  edith: [MONITOR],
  ruth: [MONITOR],
  tom: [MONITOR],
  sofia: [METER],
  ken: [JACK_METER, MONITOR],
  grace: [OMRON, SCALE, OXIMETER, THERMOMETER],
};

/** The measuring devices that a patient has registered, in each back end's own form. */
export const devicesOf = perPatient(({ username }) => {
  // Patients not named in OWNED start without devices.
  const owned = OWNED[username] ?? [];
  // No patient in OWNED has two devices of one vital type, so each device can start as an entry of
  // its own.
  const deviceList: Entry[] = owned.map(([vitalType, deviceModel, deviceId]) => ({
    vitalType,
    monitorMethod: 'APP_MONITOR',
    devices: [{ deviceId, deviceModel, deviceType: vitalType }],
  }));
  // In this form deviceType holds the model, for example RD6, where deviceList has the vital type,
  // BP.
  const devices: unknown = owned.map(([, deviceType, macAddress]) => ({ deviceType, macAddress }));
  return { deviceList, connected: { devices, fixTag: 0 } };
});

/**
 * Stays as it is: latestApp works on a copy, and withdrawing an update copies these values back.
 */
export const PRESENT_APP = {
  latestVersion: '1.31.0',
  title: 'A new version is here',
  description: 'Update Halvora for the latest improvements.',
  forceUpdate: false,
};

/** The newest version of the app. Tests and moves change it. */
export const latestApp = keptFor((_services: Services) => ({ ...PRESENT_APP }));

/** Compares "1.9.0" with "1.10.0" by their numbers. */
function isNewer(version: string, than: string) {
  const [own, other] = [version, than].map((text) => text.split('.').map(Number));
  // The first part that differs decides: 1.10.0 against 1.9.0 gives 0, 1, 0, hence newer. Parts
  // that the other version lacks count as 0, so 2.0.1 is newer than 2.0.
  const difference = own.map((part, index) => part - (other[index] || 0)).find((each) => each !== 0);
  // Equal versions have no differing part, and the missing difference counts as 0, so neither is
  // newer.
  return (difference ?? 0) > 0;
}

/** The app sends a new device alone: it joins those of its vital type. */
function withDevicesBefore(entry: Entry, kept: Entry[]): Entry {
  // A vital type that is new to the patient has no earlier devices to join.
  const before = kept.find(({ vitalType }) => vitalType === entry.vitalType)?.devices ?? [];
  const isSentAnew = ({ deviceId }: Entry['devices'][number]) =>
    entry.devices.some((each) => each.deviceId === deviceId);
  // A device sent again replaces its earlier record and moves to the end: with A and B kept,
  // sending B gives A and the new B.
  return { ...entry, devices: [...before.filter((device) => !isSentAnew(device)), ...entry.devices] };
}

export const devices: Domain = {
  rest(routes, services) {
    routes.get('/patient/:memberId/device', (context) => {
      const { deviceList } = devicesOf(services.patientOf(context));
      return success(context, { deviceList });
    });

    routes.put('/patient/:memberId/device', async (context) => {
      const kept = devicesOf(services.patientOf(context));
      const { deviceList: given } = await context.req.json<{ deviceList: Entry[] }>();
      // Entries whose vital type wasn't sent stay untouched. With an empty list, every is true for
      // each of them and nothing changes.
      const others = kept.deviceList.filter(({ vitalType }) => given.every((entry) => entry.vitalType !== vitalType));
      // The right side is worked out in full before the assignment, so withDevicesBefore still
      // sees the old list.
      kept.deviceList = [...others, ...given.map((entry) => withDevicesBefore(entry, kept.deviceList))];
      return success(context, { deviceList: kept.deviceList });
    });

    routes.delete('/patient/:memberId/device/:deviceId', (context) => {
      const kept = devicesOf(services.patientOf(context));
      // The device is taken out of every entry, then entries left empty are dropped, so no vital
      // type remains without a device.
      kept.deviceList = kept.deviceList
        .map((entry) => ({
          ...entry,
          devices: entry.devices.filter(({ deviceId }) => deviceId !== context.req.param('deviceId')),
        }))
        .filter((entry) => entry.devices.length > 0);
      return success(context, { deviceList: kept.deviceList });
    });

    routes.post('/app-version-config/status', async (context) => {
      const { version } = await context.req.json<{ version: string }>();
      // forceUpdate is set apart from the rest because the answer may only carry it when there is
      // a newer version.
      const { forceUpdate, ...latest } = latestApp(services);
      // Without a version nothing counts as newer, and isNewer, which would fail on a missing
      // text, isn't called. When there is a newer one, exactly one of forceUpdate and
      // hasOptionalUpdate is true.
      const hasNewerVersion = Boolean(version) && isNewer(latest.latestVersion, version);
      return success(context, {
        ...latest,
        hasNewerVersion,
        forceUpdate: hasNewerVersion && forceUpdate,
        hasOptionalUpdate: hasNewerVersion && !forceUpdate,
      });
    });
  },

  graphql(services, patient): Record<string, Resolver> {
    if (!patient) return {};
    const memberId = globalId(patient.memberId);
    return {
      uploadUserDevicesInfo: ({ devices: connected, fixTag }) => {
        // The whole list is replaced by what the app uploads, not merged as in the REST route. A
        // missing fixTag becomes 0.
        devicesOf(patient).connected = { devices: connected, fixTag: Number(fixTag ?? 0) };
        return { memberId, ...devicesOf(patient).connected };
      },
      getUserDevicesInfo: () => ({ memberId, ...devicesOf(patient).connected }),
      getAppUpgradeInfo: ({ currentVersion }) => {
        const { latestVersion, title } = latestApp(services);
        // The same comparison as in the REST route, but the answer has no flag for a forced
        // update.
        const hasNewer = Boolean(currentVersion) && isNewer(latestVersion, String(currentVersion));
        return { msg: hasNewer ? title : '', appVersion: latestVersion, upgradeFlag: hasNewer };
      },
    };
  },
};
