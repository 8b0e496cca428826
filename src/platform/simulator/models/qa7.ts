/*
 * Plays a meter that sits in the audio jack and so is reached by its model name instead of an
 * address. A scene plugs it in once a search for it has been made; the connection follows, then a
 * calibration code, and an accepted code starts the strip sequence. The connection flag serves as
 * the link for that sequence, and the count of codes decides whether a code is refused. Both are
 * put back when a new scene begins.
 */
import { Linking } from 'react-native';
import { raiseDeviceEvent } from '../../deviceEvents';
import { sdkConstant } from '../../deviceSdkNames';
import { isAndroid } from '../../os';
import { MANAGER, raiseManagerEvent, type SimulatedModel } from '../model';
import { later, onNewScene, stage } from '../playing';
import { playStrip } from './strip';

declare module '../playing' {
  interface Scene {
    /** The scene begins with the audio-jack meter being plugged in. */
    pluggedIn?: boolean;
    /** That meter refuses the first calibration code. */
    refusesFirstCode?: boolean;
  }
}

const SLEEPS_AFTER = 180_000;

let isDiscovered = false;
let isConnected = false;
let codesHeard = 0;

const notify = (action: string, fields: object = {}) =>
  raiseDeviceEvent(sdkConstant('QA7Module', 'Event_Notify'), { action, ...fields });

/**
 * On iOS the code sits under the action's own name: error 4 goes out as
 * action_measure_error_for_qa7: 4, on Android as error_num_for_qa7: 4.
 */
const tellError = (code: number) =>
  notify('action_measure_error_for_qa7', {
    [isAndroid() ? 'error_num_for_qa7' : 'action_measure_error_for_qa7']: code,
  });

function connect() {
  const { connection } = stage.scene;
  // Neither success nor failure is told here, so the caller is left waiting.
  if (connection === 'unanswered') return;
  later(1500, () => {
    isConnected = connection === 'made';
    if (isConnected) raiseManagerEvent('Event_Device_Connected', { type: 'QA7' });
    else raiseManagerEvent('Event_Device_Connect_Failed', { type: 'QA7', connect_result_for_qa7: 32 });
  });
}

function plugIn() {
  raiseManagerEvent('Event_Scan_Device', { type: 'QA7' });
  // On iOS plugging in leads straight to the connection; on Android the app has to call
  // connectDevice after the scan event.
  if (!isAndroid()) connect();
}

function unplug() {
  // Without this check, a new scene would report a disconnect for a meter that was not connected.
  if (!isConnected) return;
  isConnected = false;
  raiseManagerEvent('Event_Device_Disconnect', { type: 'QA7' });
}

function takeCode() {
  // Counted before the checks, so a code sent without a connection also uses up the first one.
  // With refusesFirstCode, code 1 gets error 4 and code 2 goes through.
  codesHeard += 1;
  if (!isConnected || stage.scene.silent) return;
  if (stage.scene.refusesFirstCode && codesHeard === 1) return tellError(4);
  notify('action_sendcode_result_for_qa7');
  playStrip({
    isUp: () => isConnected,
    dropLink: unplug,
    error: tellError,
    stripIn: () => notify('action_measure_strip_in_for_qa7'),
    stripOut: () => notify('action_measure_strip_out_for_qa7'),
    blood: () => notify('action_measure_get_blood_for_qa7'),
    result: (value) =>
      notify('action_measure_result_for_qa7', isAndroid() ? { measure_result_for_qa7: value } : { result: { value } }),
  });
  // Scenes that set strip are those that end without a result, so the meter reports standby three
  // minutes after the code.
  if (stage.scene.strip)
    later(SLEEPS_AFTER, () => notify(sdkConstant('QA7ProfileModule', 'ACTION_QA7_MEASURE_STANDBY')));
}

onNewScene(() => {
  unplug();
  codesHeard = 0;
  // isDiscovered is read when the half second is over, so a search begun within it still counts.
  // It stays true across scenes: one search is enough.
  if (stage.scene.pluggedIn) later(500, () => isDiscovered && plugIn());
});

/** The jack is watched apart from the radio: a search for this meter ends no other. */
function takeCall(module: string, method: string, [first, second]: unknown[]) {
  // Only a search for this meter is taken. Another falls through to the final else and returns
  // false, which leaves it to others.
  if (module === MANAGER && method === 'startDiscovery' && first === sdkConstant(MANAGER, 'QA7')) isDiscovered = true;
  else if (module === MANAGER && method === 'connectDevice' && second === 'QA7') connect();
  else if (module === 'QA7Module' && method === 'sendCode') later(400, takeCode);
  else if (module === 'QA7Module' && method === 'showVideoPlayer') void Linking.openURL(String(first));
  else return false;
  return true;
}

const pluggedIn = true;

export const qa7 = {
  model: 'QA7',
  kind: 'Audio-jack meter',
  takeCall,
  scenes: {
    'QA7: plug in and measure': { pluggedIn },
    'QA7: low blood sugar': { pluggedIn, glucose: 65 },
    'QA7: no strip, falls asleep': { pluggedIn, strip: 'never inserted' },
    'QA7: no blood': { pluggedIn, strip: 'no blood' },
    'QA7: strip pulled out': { pluggedIn, strip: 'pulled out' },
    'QA7: pulled out of the jack': { pluggedIn, linkLostAfter: 12 },
    'QA7: connection fails': { pluggedIn, connection: 'refused' },
    'QA7: code refused once': { pluggedIn, refusesFirstCode: true },
    'QA7: battery empty': { pluggedIn, errorNumber: 0 },
    'QA7: out of its range': { pluggedIn, errorNumber: 1 },
    'QA7: used strip': { pluggedIn, errorNumber: 3 },
    'QA7: too cold': { pluggedIn, errorNumber: 5 },
    'QA7: unknown error': { pluggedIn, errorNumber: 7 },
    'QA7: below its range': { pluggedIn, errorNumber: 12 },
    'QA7: above its range': { pluggedIn, errorNumber: 13 },
  },
} satisfies SimulatedModel;
