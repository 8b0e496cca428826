import { useEffect } from 'react';
import * as events from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { type RefusalNotices, startMeasurement } from '#/features/home/startMeasurement';
import { setVitalGroupIfNull } from '#/measurement/form/measureFormSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { TimerCarousel } from './cards/TimerCarousel';

const START_EVENTS: Record<VitalGroupName, string> = {
  BG: events.CLICK_BLOOD_SUGAR_START_ON_HOME_PAGE,
  BP: events.CLICK_BLOOD_PRESSURE_START_ON_HOME_PAGE,
  HS: events.CLICK_WEIGHT_START_ON_HOME_PAGE,
  PO: events.CLICK_SPO2_START_ON_HOME_PAGE,
  TM: events.CLICK_THERMOMETER_START_ON_HOME_PAGE,
  AM: events.CLICK_ACTIVITY_START_ON_HOME_PAGE,
  CGM: events.CLICK_CGM_START_ON_HOME_PAGE,
};

/** Starts a reading of each vital group that the patient's programme measures. */
export function StartMeasurementCard(notices: RefusalNotices) {
  const dispatch = useAppDispatch();
  const groups = useAppState((state) => state.measurements.supportedVitalGroups);
  const isFirstTap = useLeadingEdge(1000);

  useEffect(() => {
    dispatch(setVitalGroupIfNull());
  }, [dispatch]);

  if (groups.length === 0) return null;
  const start = (name: VitalGroupName) => {
    if (isFirstTap()) dispatch(startMeasurement(name, START_EVENTS[name], notices));
  };
  return <TimerCarousel groups={groups} onPressStart={start} />;
}
