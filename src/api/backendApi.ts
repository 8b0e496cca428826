import type { ServerEntry } from '#/platform/environments';
import { initializeAppDownloadCheckAPI } from './appDownloadCheckApi';
import { initializeAppRatingAPI } from './appRatingApi';
import { initializeAppVersionCheckAPI } from './appVersionApi';
import { initializeAuditAPI } from './auditApi';
import { initializeAuthAPI } from './authApi';
import { initializeChartAPI } from './chartApi';
import { initializeChatAPI } from './chatApi';
import { initializeFileOpsAPI } from './fileOpsApi';
import { initializeFoodDiaryAPI } from './foodDiaryApi';
import { initializeMeasurementAPI } from './measurementApi';
import { initializeMedicationAPI } from './medicationApi';
import { initializeMockAPI } from './mockApi';
import { initializeOrderAPI } from './orderApi';
import { initializePointsAPI } from './pointsApi';
import { initializeProgramAPI } from './programApi';
import { initializeRedeemAPI } from './redeemApi';
import { LONGEST_WAIT } from './sending';
import { initializeTipsAPI } from './tipsApi';
import { connection, GraphQLClient } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { initializeUserAPI } from './userApi';
import { initializeUserDeviceAPI } from './userDevicesApi';
import { initializeVideoMeetingAPI } from './videoMeetingApi';

type Headers = Record<string, string>;

/** The headers of every GraphQL request; a change counts from the next request on. */
export interface ApiHeaderSet {
  get(name: string): string | undefined;
  set(name: string, value: string): void;
  delete(name: string): void;
  getAll(): Headers;
  setAll(headers: Headers): void;
  deleteAll(): void;
}

const headerSet = (api: { _headers: Headers }): ApiHeaderSet => ({
  get: (name) => api._headers[name],
  set: (name, value) => {
    api._headers[name] = value;
  },
  delete: (name) => {
    delete api._headers[name];
  },
  getAll: () => api._headers,
  setAll: (headers) => {
    api._headers = { ...headers };
  },
  deleteAll: () => {
    api._headers = {};
  },
});

const AUTH_TIMEOUT = 15_000;

const domains = (client: GraphQLClient, clientWithTimeout: GraphQLClient, getState: StateReader) => ({
  auth: initializeAuthAPI(clientWithTimeout, getState),
  chat: initializeChatAPI(client, getState),
  measurement: initializeMeasurementAPI(client, getState),
  chart: initializeChartAPI(client, getState),
  audit: initializeAuditAPI(client, getState),
  program: initializeProgramAPI(client, getState),
  user: initializeUserAPI(client, getState),
  medication: initializeMedicationAPI(client, getState),
  fileOps: initializeFileOpsAPI(client, getState),
  foodDiary: initializeFoodDiaryAPI(client, getState),
  appRating: initializeAppRatingAPI(client, getState),
  order: initializeOrderAPI(client, getState),
  videoMeeting: initializeVideoMeetingAPI(client, getState),
  appVersionCheck: initializeAppVersionCheckAPI(client, getState),
  userDevices: initializeUserDeviceAPI(client, getState),
  mock: initializeMockAPI(client, getState),
  tips: initializeTipsAPI(client, getState),
  points: initializePointsAPI(client, getState),
  redeem: initializeRedeemAPI(client, getState),
  appDownloadCheck: initializeAppDownloadCheckAPI(getState),
});

export interface BackendApi extends ReturnType<typeof domains> {
  _url: string;
  _headers: Headers;
  _apolloClient: GraphQLClient;
  _apolloClientWithTimeout: GraphQLClient;
  headers: ApiHeaderSet;
}

/** One record for the life of the process: a new server fills it anew, so that whoever holds it follows. */
const backendApi = {} as BackendApi;

export function initializeAPI(server: ServerEntry, getState: StateReader): BackendApi {
  if (server.type !== 'graphql') throw new Error(`Invalid server api type: ${server.type}`);
  const send = connection(server.url);
  const headers = () => backendApi._headers;
  // Android sends five requests to a host at a time: those that nobody waits for any longer would hold up the rest.
  const client = new GraphQLClient(send, headers, LONGEST_WAIT);
  const clientWithTimeout = new GraphQLClient(send, headers, AUTH_TIMEOUT);
  return Object.assign(backendApi, {
    _url: server.url,
    _headers: { ...server.headers },
    _apolloClient: client,
    _apolloClientWithTimeout: clientWithTimeout,
    headers: headerSet(backendApi),
    ...domains(client, clientWithTimeout, getState),
  });
}

declare module '#/store/services' {
  interface AppServices {
    /** Empty until the persisted slices are back. */
    api: BackendApi | null;
  }
}
