/*
 * Connects the tab bar's menu to the store and carries out what the patient picks in it. The vital
 * groups are filtered and sorted before the menu gets them. Picking one runs a thunk that decides
 * between a device and entry by hand; the other shortcuts open a screen or the camera.
 */
import { getConsentFormSigned, isSelfMode } from '#/auth/careStatus';
import { type ShortcutRoute, TabBarMenu } from '#/components/bars/TabBarMenu';
import { nextTurn } from '#/lib/nextTurn';
import { isEnteredByHand } from '#/measurement/form/manualEntry';
import { measureWithDevice, measureWithManual, selectVitalGroup } from '#/measurement/form/measureFormSlice';
import { hideTabBarModal, navigate } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { VitalGroup } from '#/vitals/measurementRecord';

/**
 * Only membership counts here, not the order: both halves of the menu keep the order of the store.
 * For example HS, BP, CGM, BG becomes BP, BG, HS.
 */
const MEASURED_FIRST = ['BG', 'BP', 'PO'];

/** The groups that the patient measures with the app, the most urgent ones first. */
function menuGroups(groups: VitalGroup[]): VitalGroup[] {
  const isFirst = ({ name }: VitalGroup) => MEASURED_FIRST.includes(name);
  const measured = groups.filter(({ name }) => name !== 'CGM');
  return [...measured.filter(isFirst), ...measured.filter((group) => !isFirst(group))];
}

/** Selects the group, closes the menu, then takes the reading in the way that the patient's programme foresees. */
export const startMeasurement =
  (group: VitalGroup): Thunk =>
  (dispatch, getState) => {
    // The way of measuring is settled from the state at the moment of the tap, and only the first
    // programme is considered. What the dispatches below change has no influence on it.
    const { functionality, userDevices, carePlan } = getState();
    const byHand = isEnteredByHand(group.name, {
      isHV: functionality.isHV,
      deviceList: userDevices.deviceList,
      program: carePlan.programs[0],
    });
    // The group has to be selected before the measurement starts. The start is handed to
    // `nextTurn`, so that it comes after the selection and the closing of the menu.
    dispatch(selectVitalGroup(group));
    hideTabBarModal();
    nextTurn(() => dispatch(byHand ? measureWithManual(group.name) : measureWithDevice(group.name)));
  };

/**
 * The food photo goes through `openCamera`, as it does from the food diary's header; nothing here
 * waits for the result.
 */
const open = (route: ShortcutRoute) => {
  if (route === 'TakeFoodPhoto') void openCamera('TakeFoodPhoto');
  else navigate(route);
};

export function TabBarMenuContainer() {
  const dispatch = useAppDispatch();
  // The selector returns the stored list itself. `menuGroups` builds a new array at each call, so
  // inside the selector its result would look changed every time.
  const groups = useAppState((state) => state.measurements.supportedVitalGroups);
  return (
    <TabBarMenu
      supportedVitalGroups={menuGroups(groups)}
      consentFormSigned={useAppState(getConsentFormSigned)}
      isSelfMode={useAppState(isSelfMode)}
      showFoodDiaryIntroduction={useAppState((state) => state.appOnboarding.showFoodDiaryIntroduction)}
      readableVersion={useAppState((state) => state.deviceInfo.readableVersion)}
      onMeasure={(group) => dispatch(startMeasurement(group))}
      onOpen={open}
      onClose={hideTabBarModal}
    />
  );
}
