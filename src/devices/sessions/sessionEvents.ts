import * as events from '#/analytics/events';

/** The usage events of a session, by its vital group. */
export const SESSION_EVENTS = {
  BP: {
    scanning: events.EVENT_BP_SCAN_DEVICE,
    noDevice: events.EVENT_BP_NO_DEVICE,
    connecting: events.EVENT_BP_CONNECTING,
    connected: events.EVENT_BP_CONNECTED,
    connectFailed: events.EVENT_BP_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_BP_MEASURE_PAGE,
  },
  BG: {
    scanning: events.EVENT_BG_SCAN_DEVICE,
    noDevice: events.EVENT_BG_NO_DEVICE,
    connecting: events.EVENT_BG_CONNECTING,
    connected: events.EVENT_BG_CONNECTED,
    connectFailed: events.EVENT_BG_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_BG_MEASURE_PAGE,
  },
  HS: {
    scanning: events.EVENT_HS_SCAN_DEVICE,
    noDevice: events.EVENT_HS_NO_DEVICE,
    connecting: events.EVENT_HS_CONNECTING,
    connected: events.EVENT_HS_CONNECTED,
    connectFailed: events.EVENT_HS_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_HS_MEASURE_PAGE,
  },
  PO: {
    scanning: events.EVENT_PO_SCAN_DEVICE,
    noDevice: events.EVENT_PO_NO_DEVICE,
    connecting: events.EVENT_PO_CONNECTING,
    connected: events.EVENT_PO_CONNECTED,
    connectFailed: events.EVENT_PO_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_PO_MEASURE_PAGE,
  },
  TM: {
    scanning: events.EVENT_TM_SCAN_DEVICE,
    noDevice: events.EVENT_TM_NO_DEVICE,
    connecting: events.EVENT_TM_CONNECTING,
    connected: events.EVENT_TM_CONNECTED,
    connectFailed: events.EVENT_TM_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_TM_MEASURE_PAGE,
  },
  AM: {
    scanning: events.EVENT_AM_SCAN_DEVICE,
    noDevice: events.EVENT_AM_NO_DEVICE,
    connecting: events.EVENT_AM_CONNECTING,
    connected: events.EVENT_AM_CONNECTED,
    connectFailed: events.EVENT_AM_CONNECT_FAILED,
    error: events.MEASURE_ERROR_ON_AM_MEASURE_PAGE,
  },
};
