import { trackWithProperties } from '#/analytics/client';
import { EVENT_UPLOAD_USER_DEVICE_FAILED } from '#/analytics/events';
import { createQueue } from '#/api/queue/queue';
import type { ConnectedDevice, DeviceListEntry } from '#/api/userDevicesApi';
import type { AppServices } from '#/store/services';
import type { Dispatch } from '#/store/store';
import { reported } from './userDevicesRegistry';

/** A change of the registry that the back end is still to be told. One that names neither means the whole list. */
export interface DeviceReport {
  id: string;
  removedMac?: string;
  newEntry?: DeviceListEntry;
  tried?: boolean;
}

const addedMac = ({ newEntry }: DeviceReport) => newEntry?.devices[0]?.deviceId;

/** The address whose last change counts. */
export const macOf = (report: DeviceReport) => report.removedMac ?? addedMac(report);

const isAt =
  (mac: string | undefined) =>
  ({ macAddress }: ConnectedDevice) =>
    macAddress === mac;

/** The back end's devices as they are once it has been told everything. */
export const withReports = (devices: ConnectedDevice[], reports: DeviceReport[]) =>
  reports.reduce((list, report) => {
    const others = list.filter((each) => !isAt(macOf(report))(each));
    const [added] = report.newEntry?.devices ?? [];
    return added ? [...others, { deviceType: added.deviceModel, macAddress: added.deviceId }] : others;
  }, devices);

/** The same for the list that the product back end files by vital type. */
export const withReportsFiled = (deviceList: DeviceListEntry[], reports: DeviceReport[]) =>
  reports.reduce((list, report) => {
    const without = list.map((entry) => ({
      ...entry,
      devices: (entry.devices ?? []).filter(({ deviceId }) => deviceId !== macOf(report)),
    }));
    const { newEntry } = report;
    if (!newEntry) return report.removedMac ? without : list;
    const before = without.find(({ vitalType }) => vitalType === newEntry.vitalType);
    const others = without.filter((entry) => entry !== before);
    return [...others, { ...newEntry, devices: [...(before?.devices ?? []), ...newEntry.devices] }];
  }, deviceList);

export const createDeviceReports = (app: AppServices) => {
  const api = () => {
    if (!app.api) throw new Error('No back end yet');
    return app.api.userDevices;
  };

  /** The older back end takes the list as a whole: what it holds by now must be among it. */
  async function joinHeldDevices(dispatch: Dispatch) {
    const { devices, fixTag, deviceList = [] } = await api().getUserDevicesInfo();
    dispatch({ type: 'USER_DEVICES::RESOLVE_LOAD_USER_DEVICES', userDevicesInfo: devices, fixTag, deviceList });
  }

  return createQueue<DeviceReport>({
    topic: 'devices',
    waiting: ({ userDevices }) => userDevices.unreported,
    keyOf: ({ id }) => id,
    promise: ({ id }) => ({ type: 'USER_DEVICES::PROMISE_REPORT', id }),
    async findSent(report) {
      const { devices } = await api().getUserDevicesInfo();
      const { removedMac } = report;
      const hasArrived = removedMac ? !devices.some(isAt(removedMac)) : devices.some(isAt(addedMac(report)));
      return hasArrived || undefined;
    },
    async send({ removedMac, newEntry }, { functionality }, dispatch) {
      if (!functionality.isHV) await joinHeldDevices(dispatch);
      const { devices, fixTag } = app.store.getState().userDevices;
      const sent = devices.filter(({ model }) => model !== 'QA7').map(reported);
      return api().uploadUserDevicesInfo(sent, fixTag || 0, removedMac, newEntry);
    },
    resolve: ({ id }) => ({ type: 'USER_DEVICES::RESOLVE_REPORT', id }),
    reject(_, error) {
      trackWithProperties(EVENT_UPLOAD_USER_DEVICE_FAILED, { error });
      return { type: 'USER_DEVICES::REJECT_REPORT', error };
    },
  });
};
