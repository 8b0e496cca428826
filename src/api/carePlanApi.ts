import type { AppState } from '#/store/store';
import type { ClinicEvent } from './parsers/visitParsers';
import type { CarePlanEntry } from './records/carePlanRecords';
import { callProduct, memberId } from './transport/productBackend';
import type { PageInfo } from './transport/request';

/** The newest full version of the patient's care plan, as a page of one. */
export const getPatientCarePlan = (state: AppState) =>
  callProduct<{ content?: CarePlanEntry[] | null }>(state, 'POST', '/patient/care-plan/search', {
    filter: { memberId: memberId(state), isFullVersion: true },
    pageInfo: {
      page: 1,
      size: 1,
      sort: [{ direction: 'DESC', property: 'updatedAt' }],
      pagination: true,
      countOnly: false,
    },
  });

export const getVisitList = (state: AppState, pageInfo: PageInfo, filter: Record<string, unknown> = {}) =>
  callProduct<{ content?: ClinicEvent[] | null }>(state, 'POST', '/clinic-event/search', {
    filter: { ...filter, patientId: memberId(state) },
    pageInfo,
  });

/** Tells the care team that the patient has entered the video visit. */
export const notifyCareTeam = (state: AppState, visitId: string) =>
  callProduct(state, 'POST', '/zoom/join', { type: 'PATIENT_ENTER_MEETING', clinicEventId: visitId });
