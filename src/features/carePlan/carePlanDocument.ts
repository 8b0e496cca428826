import { track, trackWithProperties } from '#/analytics/client';
import { EVENT_GET_MY_CARE_PLAN_FAILED, EVENT_GET_MY_CARE_PLAN_SUCCESS, PROPERTIES_ERROR } from '#/analytics/events';
import { getPatientCarePlan } from '#/api/carePlanApi';
import { load } from '#/api/load';
import type { CarePlanEntry } from '#/api/records/carePlanRecords';
import { samePatient } from '#/api/transport/openRequests';
import { deleteFile } from '#/platform/files';
import { type Action, createActions, type Thunk } from '#/store/store';
import type { VideoMeetingState } from './videoMeetingState';

const actions = createActions(
  ['PROMISE_GET_CARE_PLAN', 'RESOLVE_GET_CARE_PLAN', 'REJECT_GET_CARE_PLAN', 'DO_GENERATE_PDF_FILE'],
  'VIDEO_MEETING',
);

declare module '#/store/store' {
  interface ActionFields {
    'VIDEO_MEETING::PROMISE_GET_CARE_PLAN': {};
    'VIDEO_MEETING::RESOLVE_GET_CARE_PLAN': { carePlanEntry: CarePlanEntry };
    'VIDEO_MEETING::REJECT_GET_CARE_PLAN': { error: unknown };
    'VIDEO_MEETING::DO_GENERATE_PDF_FILE': { carePlanPdf: string };
  }
}

export function reduceCarePlanDocument(state: VideoMeetingState, action: Action): VideoMeetingState {
  switch (action.type) {
    case actions.PROMISE_GET_CARE_PLAN:
      return { ...state, loadingCarePlan: true, carePlanPdf: '', hasNoCarePlan: false };
    case actions.RESOLVE_GET_CARE_PLAN:
      if (Object.keys(action.carePlanEntry).length === 0) {
        return { ...state, loadingCarePlan: false, carePlanPdf: '', hasNoCarePlan: true };
      }
      action.asyncDispatch(writeDocument(action.carePlanEntry));
      return state;
    case actions.REJECT_GET_CARE_PLAN:
      return { ...state, loadingCarePlan: false };
    case actions.DO_GENERATE_PDF_FILE:
      return { ...state, loadingCarePlan: false, carePlanPdf: action.carePlanPdf };
    default:
      return state;
  }
}

const writeDocument =
  (entry: CarePlanEntry): Thunk<Promise<void>> =>
  async (dispatch) => {
    const isSamePatient = samePatient();
    const { generatePDF } = require('./document/generatePDF') as typeof import('./document/generatePDF');
    const carePlanPdf = await generatePDF(entry).catch((error) => {
      trackWithProperties(EVENT_GET_MY_CARE_PLAN_FAILED, { [PROPERTIES_ERROR]: error, step: 'GeneratePdf' });
      return '';
    });
    // The next patient of this phone mustn't be shown this one's plan, nor keep it.
    if (isSamePatient()) dispatch({ type: actions.DO_GENERATE_PDF_FILE, carePlanPdf });
    else if (carePlanPdf) await deleteFile(carePlanPdf);
  };

/** Fetches the newest care plan and has it written as a PDF. */
export const loadMyCarePlan = () =>
  load({
    when: ({ functionality }) => functionality.isHV,
    promise: { type: actions.PROMISE_GET_CARE_PLAN },
    request: getPatientCarePlan,
    resolve: ({ data }) => {
      track(EVENT_GET_MY_CARE_PLAN_SUCCESS);
      return { type: actions.RESOLVE_GET_CARE_PLAN, carePlanEntry: data?.content?.[0] ?? {} };
    },
    reject: (error) => ({ type: actions.REJECT_GET_CARE_PLAN, error }),
    failureEvent: EVENT_GET_MY_CARE_PLAN_FAILED,
    failureProperties: (error) => ({ [PROPERTIES_ERROR]: error, step: 'API' }),
  });
