/*
 * Builds the closed sets of texts for tokens, phone permissions, announcements, reminders, article
 * pushes and surveys. Each set is a frozen object and, under the same name, a union type derived
 * from it, so a text added to the array widens both at once.
 */
import { type Code, codes } from './codes';

/**
 * `label` is a field, not a status: it reads as 'label' but is not enumerable, so `valuesOf` gives
 * the seven statuses alone.
 */
export const CgmTokenStatusEnum = codes(
  [
    'VALID',
    'REVOKED',
    'INVALID_REQUEST',
    'INVALID_CLIENT',
    'INVALID_GRANT',
    'UNAUTHORIZED_CLIENT',
    'UNSUPPORTED_GRANT_TYPE',
  ],
  ['label'],
);
export type CgmTokenStatusEnum = Code<typeof CgmTokenStatusEnum>;

/**
 * Lower case, unlike the other sets here, and comparison is case sensitive: 'GRANTED' matches no
 * member.
 */
export const PhoneReportInfoPermissionStatusEnum = codes(['unavailable', 'denied', 'blocked', 'granted', 'limited']);
export type PhoneReportInfoPermissionStatusEnum = Code<typeof PhoneReportInfoPermissionStatusEnum>;

export const AnnouncementStatusEnum = codes(['UNPUBLISHED', 'PUBLISHED', 'DISABLED', 'EXPIRED']);
export type AnnouncementStatusEnum = Code<typeof AnnouncementStatusEnum>;

export const PublishTypeEnum = codes(['NOW', 'SCHEDULED']);
export type PublishTypeEnum = Code<typeof PublishTypeEnum>;

export const AnnouncementTypeEnum = codes(['RELEASE', 'INCIDENT', 'HOTFIX', 'ANNOUNCEMENT', 'OTHER']);
export type AnnouncementTypeEnum = Code<typeof AnnouncementTypeEnum>;

export const TargetTypeEnum = codes(['ALL', 'SPECIFIC_USERS', 'SPECIFIC_CLINICS', 'SPECIFIC_ROLES']);
export type TargetTypeEnum = Code<typeof TargetTypeEnum>;

export const AnnouncementUserStatusEnum = codes(['UNREAD', 'READ', 'DISMISSED', 'PINNED', 'EXPIRED']);
export type AnnouncementUserStatusEnum = Code<typeof AnnouncementUserStatusEnum>;

/**
 * The minutes exist only inside the names, so code that needs the number 15 must map
 * 'BEFORE_EVENT_15_MINUTES' to it.
 */
export const EventReminderEnum = codes([
  'NO_REMINDER',
  'BEFORE_EVENT_1_MINUTES',
  'BEFORE_EVENT_5_MINUTES',
  'BEFORE_EVENT_10_MINUTES',
  'BEFORE_EVENT_15_MINUTES',
  'BEFORE_EVENT_30_MINUTES',
]);
export type EventReminderEnum = Code<typeof EventReminderEnum>;

export const ArticlePushFrequencyEnum = codes(['RECOMMENDED', 'WEEKLY', 'MONTHLY', 'NEVER']);
export type ArticlePushFrequencyEnum = Code<typeof ArticlePushFrequencyEnum>;

export const SurveyEventEnum = codes(['CHAT_FUNCTION']);
export type SurveyEventEnum = Code<typeof SurveyEventEnum>;
