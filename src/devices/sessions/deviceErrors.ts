import { trackWithProperties } from '#/analytics/client';
import {
  PROPERTIES_MEASURE_ERROR_CODE,
  PROPERTIES_MEASURE_ERROR_DESCRIPTION,
  PROPERTIES_MEASURE_ERROR_DEVICE_TYPE,
} from '#/analytics/events';
import { t } from '#/i18n/translator';
import type { AppServices } from '#/store/services';

/** What a measure page shows of an error. */
export interface DeviceErrorMessage {
  title: string;
  description: string;
  /** The device could not be connected at all. */
  connectFailed?: true;
}

interface DeviceError {
  model: string;
  code: number;
  description: string;
  /** What analytics are told, where that isn't the description. */
  summary?: string;
}

/** Tells analytics, under the measure page's own event, and the back end. Nobody waits for either. */
export function reportDeviceError(app: AppServices, event: string, error: DeviceError) {
  const { model, code, description, summary = description } = error;
  trackWithProperties(event, {
    [PROPERTIES_MEASURE_ERROR_DEVICE_TYPE]: model,
    [PROPERTIES_MEASURE_ERROR_CODE]: code,
    [PROPERTIES_MEASURE_ERROR_DESCRIPTION]: summary,
  });
  app.api?.measurement.createDeviceError(model, String(code), description).catch(() => {});
}

const UNDETECTED = 'Unable to Detect Your Device';

/** Reports that no connection came about, and returns what to show. */
export function connectionFailure(
  app: AppServices,
  event: string,
  model: string,
  advice = 'battery is fully charged',
): DeviceErrorMessage {
  reportDeviceError(app, event, { model, code: -1, description: UNDETECTED });
  return { title: t(UNDETECTED), description: t(advice), connectFailed: true };
}
