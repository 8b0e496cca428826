import { CLICK_CONTACT_US_ON_TM_MEASURE_PAGE } from '#/analytics/events';
import * as thermometer from '#/devices/sessions/yt9c/measureWithYT9CSlice';
import { useDeviceSession } from '../shared/useDeviceSession';
import { PROBE_IN_EAR } from './guidePictures';
import { type QuickLook, QuickMeasurePage } from './QuickMeasurePage';

const LOOK: QuickLook = {
  model: 'YT9C',
  beforeConnecting: 'Please make sure the thermometer is turned on',
  howToStart: 'Place thermometer probe properly in ear canal',
  guide: PROBE_IN_EAR,
  whereToAdd: 'Please go to Settings TM',
  contactEvent: CLICK_CONTACT_US_ON_TM_MEASURE_PAGE,
};

export function MeasureWithYT9CContainer() {
  const session = useDeviceSession((state) => state.measureWithYT9C, thermometer);
  return <QuickMeasurePage look={LOOK} session={session} operations={thermometer} />;
}
