import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';

const CONSENT = 'id memberId fileUrl consent content signatureAt';

const POST_EVENT = gql`
  mutation postVirtualMeetingEvent($visitId: EID!, $eventType: VirtualMeetingEventType) {
    postVirtualMeetingEvent(visitId: $visitId, eventType: $eventType)
  }
`;

const VISIT_TOKEN = gql`
  query getVirtualVisitToken($visitId: EID!) {
    getVirtualVisitToken(visitId: $visitId) { password meetingNumber signature apikey sdkToken }
  }
`;

const VISIT_STATUS = gql`
  query getVirtualVisitStatus($visitIds: [EID]!) {
    getVirtualVisitStatus(visitIds: $visitIds) { visitId status needAction joinable step { id role name } }
  }
`;

const PATIENT_CONSENT = gql`
  query getPatientConsent($memberId: EID!) {
    getPatientConsent(memberId: $memberId) { ${CONSENT} }
  }
`;

const ENROLL_CONSENT = gql`
  mutation enrollPatientConsent(
    $memberId: EID!
    $effectiveDate: Date!
    $timezone: String
    $consentType: String
    $consentProviderName: String
  ) {
    enrollPatientConsent(
      memberId: $memberId
      effectiveDate: $effectiveDate
      timezone: $timezone
      consentType: $consentType
      consentProviderName: $consentProviderName
    ) { ${CONSENT} }
  }
`;

const SUBMIT_CONSENT = gql`
  mutation submitPatientConsent($memberId: EID!, $fileContent: String!) {
    submitPatientConsent(memberId: $memberId, fileContent: $fileContent) { ${CONSENT} }
  }
`;

const DELETE_CONSENT = gql`
  mutation deletePatientConsent($id: EID!) {
    deletePatientConsent(id: $id)
  }
`;

export type MeetingEventType = 'CHECK_IN' | 'ACCEPT' | 'JOIN' | 'LEAVE' | 'INVITE' | 'CHECK_OUT';

interface PatientConsent {
  id: string;
  memberId: string;
  fileUrl?: string | null;
  consent: boolean;
  content?: string | null;
  signatureAt?: string | number | null;
}

interface VisitToken {
  password: string;
  meetingNumber: string;
  signature: string;
  apikey?: string | null;
  sdkToken?: string | null;
}

interface VisitStatus {
  visitId: string;
  status: string;
  needAction?: boolean | null;
  joinable?: boolean | null;
  step?: { id: string; role: string; name: string } | null;
}

/** Video visits and the consent of the GraphQL back end; most methods give the whole result, its fields in `data`. */
export const initializeVideoMeetingAPI = (client: GraphQLClient, getState: StateReader) => {
  const userId = () => getState().auth.user.id;

  return {
    postVideoMeetingEvent: async (visitId: string, eventType: MeetingEventType) => ({
      data: await client.mutate<{ postVirtualMeetingEvent: unknown }>(POST_EVENT, { visitId, eventType }),
    }),

    getVideoToken: async (visitId: string) => ({
      data: await client.query<{ getVirtualVisitToken: VisitToken }>(VISIT_TOKEN, { visitId }, 'network-only'),
    }),

    queryClientStatus: async (visitId: string) => ({
      data: await client.query<{ getVirtualVisitStatus: VisitStatus[] }>(
        VISIT_STATUS,
        { visitIds: [visitId] },
        'network-only',
      ),
    }),

    getPatientConsent: async () => ({
      data: await client.query<{ getPatientConsent: PatientConsent | null }>(
        PATIENT_CONSENT,
        { memberId: userId() },
        'network-only',
      ),
    }),

    async enrollPatientConsent() {
      const data = await client.mutate<{ enrollPatientConsent: PatientConsent }>(ENROLL_CONSENT, {
        memberId: userId(),
        timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
        effectiveDate: Date.now(),
        consentType: 'APP',
        consentProviderName: 'Tarrow',
      });
      return data.enrollPatientConsent;
    },

    async submitPatientConsent(fileContent: string) {
      const data = await client.mutate<{ submitPatientConsent: PatientConsent }>(SUBMIT_CONSENT, {
        memberId: userId(),
        fileContent,
      });
      return data.submitPatientConsent;
    },

    deletePatientConsent: async (id: string) => ({
      data: await client.mutate<{ deletePatientConsent: unknown }>(DELETE_CONSENT, { id }),
    }),
  };
};
