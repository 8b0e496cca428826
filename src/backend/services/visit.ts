/*
 * Describes visits, clinic events, calendar events and Zoom meetings as four services. They are
 * keyed differently: visits and most clinic event calls by id, calendar changes by referenceId,
 * Zoom calls by meetingId.
 */
import { asReceived, del, get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import {
  CalendarEventClass,
  ClinicEventClass,
  ClinicEventCountClass,
  OverlapEventResponseClass,
  SimpleDateRangeClass,
  VisitClass,
  ZoomCredentialClass,
  ZoomResponseClass,
} from '../records/visit';

export const visit = service('Visit', '/v1/hv/visits', VisitClass, {
  update: put('/{id}', 'visit', one(VisitClass)),
  delete: del('/{id}', one(VisitClass)),
});

/**
 * Checking in sends a fixed {}, while checking out needs a request. The window suggestion is keyed
 * by memberId, although it stands in the same path position as the id of the other calls. Both
 * searches give pages; future visits come as a plain list.
 */
export const clinicEvent = service('ClinicEvent', '/v1/hv/clinic-event', ClinicEventClass, {
  delete: del('/{id}', one(ClinicEventClass)),
  getFollowupDateRange: get('/{id}/followup-date-range', one(SimpleDateRangeClass)),
  checkInVisit: post('/{id}/check-in', {}, one(ClinicEventClass)),
  checkOutVisit: post('/{id}/check-out', 'request', one(ClinicEventClass)),
  internalSearch: post('/internal-search', 'request', pageOf(ClinicEventClass)),
  getClinicEventList: post('/list', 'request', pageOf(ClinicEventClass)),
  getPtFutureVisits: get('/{id}/future-visits', listOf(ClinicEventClass)),
  getVisitWindowSuggestion: post('/{memberId}/visit-window-suggestion', 'request', listOf(ClinicEventClass)),
  checkOverlapCalendarEvent: post('/overlap', 'overlapEventRequest', listOf(OverlapEventResponseClass)),
  getClinicEventCount: post('/count', 'request', one(ClinicEventCountClass)),
});

/**
 * Update and delete go through /referenceId/{referenceId}, so a calendar event's own id does not
 * fit there.
 */
export const calendarEvent = service('CalendarEvent', '/v1/hv/calendar-event', CalendarEventClass, {
  insert: post('', 'event', one(CalendarEventClass)),
  search: post('/search', 'filter', pageOf(CalendarEventClass)),
  updateHvAndCalendarVisit: put('/referenceId/{referenceId}', 'request', one(CalendarEventClass)),
  deleteHvAndCalendarVisit: del('/referenceId/{referenceId}', one(CalendarEventClass)),
});

/**
 * Ending a meeting takes two ids: meetingId in the path and clinicEventId in the query, with {} as
 * the body. Creating one sends startTime alone.
 */
export const zoom = standaloneService('Zoom', '/v1/hv/zoom', {
  getRealTimeSignature: get('/{meetingId}/signature', one(ZoomResponseClass)),
  createZoomMeeting: post('/create', 'startTime', one(ZoomCredentialClass)),
  endMeeting: put('/{meetingId}/end?clinicEventId', {}, asReceived),
  notifyCareTeam: post('/join', 'request', asReceived),
});
