/*
 * Plays the device SDK: calls come in through callSimulatedSdk, and what the devices say goes out
 * later as events. Manager calls scan, connect and disconnect, while a device's commands need a
 * link that is up. The links and the single running scan are shared state, and the current scene
 * decides what is found, whether a connection is made and whether devices answer.
 */
import { raiseDeviceEvent } from '../deviceEvents';
import { sdkConstant } from '../deviceSdkNames';
import { MANAGER, raiseManagerEvent as raise, type SimulatedDevice } from './model';
import { MODELS } from './models';
import { later, onNewScene, stage } from './playing';
import './stage';

/** The demo patients' own devices. The audio-jack meter is plugged in, not found. */
export const SIMULATED_ADDRESSES: Record<string, string> = Object.fromEntries(
  MODELS.flatMap(({ model, address }) => (address ? [[model, address]] : [])),
);

/**
 * Kept from the request to connect onwards; up turns true only when the connection is made.
 */
interface Link {
  model: string;
  mac: string;
  up: boolean;
}

const SCAN_INTERVAL = 1000;
const CONNECTING_TIME = 1200;

/** The model scanned for, and what ends the scan. */
let scanning: { model: string | undefined; end: () => void } | null = null;
/** By address. */
const links = new Map<string, Link>();

const addressOf = (model: string) => stage.scene.address ?? SIMULATED_ADDRESSES[model];

/**
 * Each round ends the one before and plans the next, so there is one timer at most. Without a
 * model the rounds go on but find nothing.
 */
function scan(model: string | undefined) {
  scanning?.end();
  const end = later(SCAN_INTERVAL, () => {
    const { nearby, neighbours } = stage.scene;
    const found = model && nearby ? [addressOf(model), ...neighbours] : [];
    // An address with a link, or with a request still open, isn't reported.
    for (const mac of found) if (!links.has(mac)) raise('Event_Scan_Device', { type: model, mac });
    // Whoever heard it may have ended the scan.
    if (scanning?.end === end) scan(model);
  });
  scanning = { model, end };
}

function stopScan() {
  if (!scanning) return;
  scanning.end();
  scanning = null;
  later(50, () => raise('Event_Scan_Finish'));
}

/**
 * The link is stored before anything is checked, so a request that gets no answer also keeps its
 * address out of the scan until it is dropped. Neighbours are found by a scan, but only the
 * address expected for the model answers.
 */
function connect(mac: string, model: string) {
  const link: Link = { model, mac, up: false };
  links.set(mac, link);
  const { nearby, connection } = stage.scene;
  if (!nearby || mac !== addressOf(model) || connection === 'unanswered') return;
  later(CONNECTING_TIME, () => {
    // The request may have been dropped or replaced in the meantime. One made at 0 ms and dropped
    // at 500 finds no link at 1200 and raises nothing.
    if (links.get(mac) !== link) return;
    link.up = connection === 'made';
    if (!link.up) links.delete(mac);
    raise(link.up ? 'Event_Device_Connected' : 'Event_Device_Connect_Failed', { type: model, mac });
  });
}

/** Ends a link, or a request for one, which then stays unanswered. */
function dropLink(mac: string) {
  const link = links.get(mac);
  links.delete(mac);
  if (link?.up) later(100, () => raise('Event_Device_Disconnect', { type: link.model, mac }));
}

onNewScene(() => {
  for (const mac of [...links.keys()]) dropLink(mac);
  if (scanning) scan(scanning.model);
});

const MANAGER_METHODS: Record<string, (...values: string[]) => void> = {
  startDiscovery: (constant) =>
    scan(Object.keys(SIMULATED_ADDRESSES).find((model) => sdkConstant(MANAGER, model) === constant)),
  stopDiscovery: stopScan,
  connectDevice: connect,
  disconnectDevice: dropLink,
};

/** Takes a call in place of the SDK. Every answer comes later, as an event. */
export function callSimulatedSdk(module: string, method: string, values: unknown[]) {
  // The models come first: one that takes the call keeps it from the manager and the links.
  if (MODELS.some(({ takeCall }) => takeCall?.(module, method, values))) return;
  if (module === MANAGER) return MANAGER_METHODS[method]?.(...(values as string[]));
  const mac = values[0] as string;
  // Stands before the check below, so a request not yet answered can be dropped, and a silent
  // device, too.
  if (method.toLowerCase() === 'disconnect') return dropLink(mac);
  const link = links.get(mac);
  if (!link?.up || stage.scene.silent) return;
  // Compares the link itself, not its address: after a new connection to the same address, late
  // answers of the old one are no longer sent.
  const isUp = () => links.get(mac) === link;
  const stream = sdkConstant(module, 'Event_Notify');
  const device: SimulatedDevice = {
    isUp,
    dropLink: () => dropLink(mac),
    notify: (fields) => isUp() && raiseDeviceEvent(stream, { type: link.model, mac, ...fields }),
  };
  MODELS.find(({ model }) => `${model}Module` === module)?.commands?.[method]?.(device, ...values.slice(1));
}
