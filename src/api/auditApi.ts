import type { AppState } from '#/store/store';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId } from './transport/productBackend';

export interface AuditEntry {
  sessionInfo: Record<string, string>;
  username: string | undefined;
  userId: string;
  success: boolean;
  action: string;
  group: string;
  note: string;
  sessionId: string;
  networkType: string;
  networkSpeed: string;
}

/** The phone, its permissions and its measuring devices, as the care team's support sees them. */
export interface PhoneReport {
  memberId: string;
  addToContactsStatus?: string;
  mobileInfo: Record<string, unknown>;
  authorityInfo: Record<string, unknown>;
  connectedDeviceInfo: { deviceType: string; macAddress: string }[];
  exerciseStatus?: { isActive: boolean; reason: string };
}

const SAVE_AUDIT_ENTRY = gql`
  mutation saveAuditEntry($record: CreateOneAuditRecordInput!) {
    auditTrailCreate(record: $record) {
      recordId
    }
  }
`;

const UPLOAD_PHONE_REPORT = gql`
  mutation uploadPhoneReport(
    $memberId: EID!
    $addToContactsStatus: PhoneReportInfoContactsStatus
    $mobileInfo: InputMobileInfo
    $authorityInfo: InputAuthorityInfo
    $connectedDeviceInfo: [InputConnectedDeviceInfo]
  ) {
    uploadPhoneReport(
      memberId: $memberId
      addToContactsStatus: $addToContactsStatus
      mobileInfo: $mobileInfo
      authorityInfo: $authorityInfo
      connectedDeviceInfo: $connectedDeviceInfo
    ) {
      memberId
      FirstUsedAt
      LastUsedAt
      addToContactsStatus
      mobileInfo { phoneId phoneName phoneModel phoneOSVersion appVersion }
      authorityInfo {
        cameraStatus
        microphoneStatus
        photoLibraryStatus
        notificationStatus
        contactsStatus
        locationAlwaysStatus
        locationWhenInUseStatus
        readContactsStatus
        writeContactsStatus
        coarseLocationStatus
        fineLocationStatus
      }
      connectedDeviceInfo { deviceType macAddress }
    }
  }
`;

const createAuditRecord = (state: AppState, record: AuditEntry) => callProduct(state, 'POST', '/audit-trail', record);

const uploadPhoneReportInfo = (state: AppState, report: PhoneReport) =>
  callProduct(state, 'POST', '/phone-report-info', { ...report, memberId: memberId(state) });

export const initializeAuditAPI = (client: GraphQLClient, getState: StateReader) => ({
  async saveAuditEntry(record: AuditEntry): Promise<unknown> {
    const state = getState();
    if (state.functionality.isHV) return createAuditRecord(state, record);
    const data = await client.mutate<{ auditTrailCreate?: { recordId?: string } }>(SAVE_AUDIT_ENTRY, { record });
    return data.auditTrailCreate?.recordId;
  },

  async uploadPhoneReport(report: PhoneReport): Promise<unknown> {
    const state = getState();
    if (state.functionality.isHV) return uploadPhoneReportInfo(state, report);
    const data = await client.mutate<{ uploadPhoneReport: unknown }>(UPLOAD_PHONE_REPORT, { ...report });
    return data.uploadPhoneReport;
  },
});
