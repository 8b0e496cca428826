import { trackWithProperties } from '#/analytics/client';
import { EVENT_PREPARE_START_MEASUREMENT } from '#/analytics/events';
import { updatePermissionsStatus } from '#/devices/authorityStatusSlice';
import { alertOfRefusal } from '#/devices/bluetoothGate';
import { getDiagnosisInfo } from '#/devices/deviceInfoSlice';
import { reportAnswers } from '#/devices/permissionGate';
import { whenBluetoothReady } from '#/devices/whenBluetoothReady';
import { t } from '#/i18n/translator';
import type { BareRoute } from '#/navigation/routes';
import { isAndroid } from '#/platform/os';
import { checkPermission, requestPermission } from '#/platform/permissions';
import type { Dispatch, Thunk } from '#/store/store';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { actions, app, type MeasureFormState } from './state';

const JACK_METER_ROUTE = 'MeasureWithQA7';

/** The measuring page of each group. A device in front of it has a page of its own. */
const ROUTES: { [N in VitalGroupName]?: { route: BareRoute; ofDefaultDevice?: Record<string, BareRoute> } } = {
  BG: { route: 'MeasureWithQC6', ofDefaultDevice: { QA7: JACK_METER_ROUTE } },
  BP: { route: 'MeasureWithRD6', ofDefaultDevice: { BP7250: 'MeasureWithBP7250' } },
  HS: { route: 'MeasureWithWL4' },
  PO: { route: 'MeasureWithXP7' },
  TM: { route: 'MeasureWithYT9C' },
  AM: { route: 'MeasureWithZA8' },
};

function measuringRoute(group: VitalGroupName, { defaultDevices }: MeasureFormState) {
  const { route, ofDefaultDevice = {} } = ROUTES[group] ?? {};
  const special = defaultDevices.find(({ model }) => Object.hasOwn(ofDefaultDevice, model));
  return special ? ofDefaultDevice[special.model] : route;
}

async function reportStart(vitalName: VitalGroupName) {
  try {
    trackWithProperties(EVENT_PREPARE_START_MEASUREMENT, { diagnosis: await getDiagnosisInfo(), vitalName });
  } catch (error) {
    console.log('diagnosis', error);
  }
}

/** Opens the measuring page of the patient's device, as soon as the phone is ready for it. */
export const measureWithDevice =
  (vitalName: VitalGroupName): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    void reportStart(vitalName);
    const route = measuringRoute(vitalName, getState().measureForm);
    if (!route) return;
    const open = () => {
      dispatch({ type: actions.PROMISE_NEW_MEASUREMENT });
      app.navigation.navigate(route);
    };
    await (route === JACK_METER_ROUTE ? passMicrophone(dispatch, open) : dispatch(whenBluetoothReady(open)));
  };

const TITLE = '“Halvora” Would Like to Access Your Microphone';
const REASON = 'NSMicrophoneUsageDescriptionForQA7';

/** The audio-jack meter speaks through the microphone's line. */
async function passMicrophone(dispatch: Dispatch, open: () => void): Promise<void> {
  if ((await checkPermission('microphone')) === 'granted') return open();
  const rationale = { title: t(TITLE), message: t(REASON), buttonPositive: t('OK') };
  const answer = await requestPermission('microphone', isAndroid() ? rationale : undefined);
  reportAnswers({ microphone: answer });
  dispatch(updatePermissionsStatus({ microphoneStatus: answer }));
  if (answer === 'granted') return open();
  // Android asks again until the patient has refused for good.
  if (answer === 'denied' && isAndroid()) return passMicrophone(dispatch, open);
  alertOfRefusal(TITLE, REASON, () => {});
}
