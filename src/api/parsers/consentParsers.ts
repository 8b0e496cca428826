import { ConsentStatusEnum } from '#/backend/enumerations/app';

/** A signed form of the past. */
export interface SignedConsent {
  id: string;
  memberId?: string;
  signatureAt?: string | number | null;
  fileUrl?: string | null;
  /** The form is a new version of one that was signed before. */
  updatedConsent?: boolean | null;
  consentTitle?: string | null;
  consentSubTitle?: string | null;
}

/** The form that the patient is asked to sign, or has signed last. */
export interface ConsentEntry extends SignedConsent {
  consent: boolean;
  /** HTML. */
  content?: string | null;
  batchSentConsent?: boolean | null;
  enrolledBy?: string | null;
}

export interface ConsentFormRecord extends Omit<ConsentEntry, 'fileUrl' | 'consent'> {
  fileInfo?: { url?: string | null } | null;
  status?: string | null;
}

const SIGNED: unknown[] = [ConsentStatusEnum.SIGNED, ConsentStatusEnum.SIGNED_DISCHARGED];

const signedConsentOf = (record: ConsentFormRecord): SignedConsent => ({
  id: record.id,
  memberId: record.memberId,
  signatureAt: record.signatureAt,
  fileUrl: record.fileInfo?.url,
  updatedConsent: record.updatedConsent,
  consentTitle: record.consentTitle,
  consentSubTitle: record.consentSubTitle,
});

export const parseConsentForm = (record: ConsentFormRecord): ConsentEntry => ({
  ...signedConsentOf(record),
  consent: SIGNED.includes(record.status),
  content: record.content,
  batchSentConsent: record.batchSentConsent,
  enrolledBy: record.enrolledBy,
});

export const parseConsentFormHistory = (records: ConsentFormRecord[] | null | undefined): SignedConsent[] =>
  (records || []).map(signedConsentOf);
