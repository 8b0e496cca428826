import { MonitorMethodEnum } from '#/backend/enumerations/app';
import type { AppState } from '#/store/store';
import { NOT_SUPPORTED } from './programApi';
import { type GraphQLClient, gql } from './transport/graphql';
import { GraphQLFailure } from './transport/graphqlRequest';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId, path } from './transport/productBackend';

const uploadDevices = (parameter: string, argument: string, field: string) => gql`
  mutation uploadUserDevicesInfo($memberId: EID!, $devices: [InputConnectedDeviceInfo] ${parameter}) {
    uploadUserDevicesInfo(memberId: $memberId, devices: $devices ${argument}) {
      memberId
      devices { deviceType macAddress }
      ${field}
    }
  }
`;

const UPLOAD_DEVICES = uploadDevices('', '', '');
const UPLOAD_DEVICES_WITH_TAG = uploadDevices('$fixTag: Int', 'fixTag: $fixTag', 'fixTag');

const devicesQuery = (field: string) => gql`
  query getUserDevicesInfo($memberId: EID!) {
    getUserDevicesInfo(memberId: $memberId) {
      memberId
      devices { deviceType macAddress }
      ${field}
    }
  }
`;

const DEVICES = devicesQuery('');
const DEVICES_WITH_TAG = devicesQuery('fixTag');

/** A registered device: its model and its Bluetooth address. */
export interface ConnectedDevice {
  deviceType: string;
  macAddress: string;
}

/** The devices of one vital type, as the product back end files them. */
export interface DeviceListEntry {
  vitalType: string;
  monitorMethod: MonitorMethodEnum;
  devices: { deviceId: string; deviceModel: string; deviceType: string }[];
}

interface DeviceAnswer {
  deviceList?:
    | (Omit<DeviceListEntry, 'devices'> & { devices?: Partial<DeviceListEntry['devices'][number]>[] | null })[]
    | null;
}

/** The devices that the app measures with; the others stay in `deviceList` only. */
export function parseDeviceList(data: DeviceAnswer | null | undefined) {
  const measuring = (data?.deviceList ?? []).filter((entry) => entry.monitorMethod === MonitorMethodEnum.APP_MONITOR);
  const devices = measuring
    .flatMap((entry) => entry.devices ?? [])
    .flatMap(({ deviceModel, deviceId }): ConnectedDevice[] =>
      deviceModel && deviceId ? [{ deviceType: deviceModel, macAddress: deviceId }] : [],
    );
  return { deviceList: (data?.deviceList ?? undefined) as DeviceListEntry[] | undefined, devices };
}

const devicePath = (state: AppState) => path`/patient/${memberId(state)}/device`;

export const getUserDeviceList = (state: AppState) => callProduct<DeviceAnswer>(state, 'GET', devicePath(state));

export const updateUserDeviceList = (state: AppState, entry: DeviceListEntry) =>
  callProduct(state, 'PUT', devicePath(state), { deviceList: [entry] });

export const removeDeviceById = (state: AppState, bluetoothMac: string) =>
  callProduct(state, 'DELETE', devicePath(state) + path`/${bluetoothMac}`);

interface DevicesInfo {
  devices: ConnectedDevice[];
  /** A number that the back end keeps with the list; 0 means none. */
  fixTag: number;
  deviceList?: DeviceListEntry[];
}

/** Older back ends refuse the query that asks for the tag. */
const isBadRequest = (error: unknown) =>
  error instanceof GraphQLFailure && (error.networkError?.statusCode === 400 || error.message.includes('status 400'));

export const initializeUserDeviceAPI = (client: GraphQLClient, getState: StateReader) => ({
  /** The product back end takes one change at a time, the GraphQL back end the whole list. */
  async uploadUserDevicesInfo(
    devices: ConnectedDevice[],
    fixTag = 0,
    removedMac?: string,
    newEntry?: DeviceListEntry,
  ): Promise<unknown> {
    const state = getState();
    if (state.functionality.isHV) {
      if (removedMac) return removeDeviceById(state, removedMac);
      if (newEntry) return updateUserDeviceList(state, newEntry);
      throw NOT_SUPPORTED;
    }
    const variables = { memberId: state.auth.user.id, devices };
    const data = await (fixTag
      ? client.mutate<{ uploadUserDevicesInfo: unknown }>(UPLOAD_DEVICES_WITH_TAG, { ...variables, fixTag })
      : client.mutate<{ uploadUserDevicesInfo: unknown }>(UPLOAD_DEVICES, variables));
    return data.uploadUserDevicesInfo;
  },

  async getUserDevicesInfo(): Promise<DevicesInfo> {
    const state = getState();
    if (state.functionality.isHV) {
      const { devices, deviceList } = parseDeviceList((await getUserDeviceList(state)).data);
      return { devices, fixTag: 0, deviceList };
    }
    const ask = async (query: typeof DEVICES) => {
      const variables = { memberId: state.auth.user.id };
      const answer = await client.query<{
        getUserDevicesInfo: { devices?: ConnectedDevice[] | null; fixTag?: number | null };
      }>(query, variables, 'network-only');
      const { devices, fixTag } = answer.getUserDevicesInfo;
      // The list is sent back later, and the back end takes no other fields.
      return {
        devices: (devices ?? []).map(({ deviceType, macAddress }) => ({ deviceType, macAddress })),
        fixTag: fixTag ?? 0,
      };
    };
    try {
      return await ask(DEVICES_WITH_TAG);
    } catch (error) {
      if (!isBadRequest(error)) throw error;
      return ask(DEVICES);
    }
  },
});
