import { track } from '#/analytics/client';
import { getConsentFormSigned, isDischarged, isSelfMode } from '#/auth/careStatus';
import { nextTurn } from '#/lib/nextTurn';
import { isEnteredByHand } from '#/measurement/form/manualEntry';
import { measureWithDevice, measureWithManual, selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { navigate } from '#/navigation/navService';
import type { AppState, Thunk } from '#/store/store';
import type { VitalGroupName } from '#/vitals/measurementRecord';

/** Tell the patient why they can't measure. */
export interface RefusalNotices {
  popUpNotAllowMeasurement: () => void;
  popUpDischaredPatientNotAllowMeasurement: () => void;
}

/** A Dexcom sensor shows its readings once the patient has linked their account with the vendor. */
function sensorRoute({ functionality: { cgmStatus, dexcomToken } }: AppState) {
  const { tokenStatus } = dexcomToken ?? { tokenStatus: 'MISSING' };
  const isLinked = !tokenStatus || tokenStatus === 'VALID';
  return cgmStatus?.cgmBrand === 'DEXCOM' && !isLinked ? 'CGMConnect' : 'CGMMeasurementList';
}

/** Takes a reading in the way that the patient's programme and device foresee, or says why not. */
export const startMeasurement =
  (name: VitalGroupName, startEvent: string | undefined, notices: RefusalNotices): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    if (!getConsentFormSigned(state) && !isSelfMode(state)) return notices.popUpNotAllowMeasurement();
    if (isDischarged(state)) return notices.popUpDischaredPatientNotAllowMeasurement();

    const { measurements, functionality, userDevices, carePlan } = state;
    dispatch(selectVitalGroup(measurements.supportedVitalGroups.find((group) => group.name === name) ?? null));
    if (startEvent) track(startEvent);
    if (name === 'CGM') return navigate(sensorRoute(state));

    const byHand = isEnteredByHand(name, {
      isHV: functionality.isHV,
      deviceList: userDevices.deviceList,
      program: carePlan.programs[0],
    });
    if (byHand) dispatch(measureWithManual(name));
    else nextTurn(() => dispatch(measureWithDevice(name)));
  };
