import { useEffect } from 'react';
import { endMeasurement, hasOmronMonitor } from '#/devices/sessions/bp7250/measureWithBP7250Slice';
import { useKeepAwake } from '#/platform/phone';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { SyncStrip } from './SyncStrip';

const KeepAwake = () => {
  useKeepAwake('BpSyncResultPop');
  return null;
};

/** The sync page ends the session that it began itself. */
const endOwnSync = (): Thunk<void> => (dispatch, getState) => {
  if (getState().navService.currentRouteName !== 'MeasureWithBP7250') dispatch(endMeasurement());
};

function HomeStrip() {
  const dispatch = useAppDispatch();
  // The home tab lives on under other pages: the outcome waits until the patient is back.
  const isOnTop = useAppState((state) => state.navService.currentRouteName === 'Home');
  useEffect(() => () => dispatch(endOwnSync()), [dispatch]);
  return (
    <>
      {isOnTop && <KeepAwake />}
      <SyncStrip tellsSuccess={isOnTop} />
    </>
  );
}

/** The home tab's strip, for a patient who measures with the Omron monitor. */
export const BpSyncResultPop = () => (useAppState(hasOmronMonitor) ? <HomeStrip /> : null);
