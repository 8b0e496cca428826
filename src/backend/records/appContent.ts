/*
 * Models the content and settings behind the app as typed records: announcements, banners, feature
 * switches, version notices, audit entries, device reports and translations. Stored documents
 * extend BaseModelClass, while parts nested in them and many responses are standalone records.
 * Parents link to their parts through one() and many(), as AppFunctionsClass does with its token
 * and reward settings. AppInfoResponseClass goes a step further and extends another record of this
 * module. The classes only describe and read data; choosing a language, comparing versions or
 * publishing happens elsewhere.
 */
import { all, anyCode, code, date, flag, list, many, number, one, record, text, value } from '../core/record';
import { PatientClinicStatus } from '../enumerations/app';
import {
  AnnouncementStatusEnum,
  AnnouncementTypeEnum,
  AnnouncementUserStatusEnum,
  ArticlePushFrequencyEnum,
  CgmTokenStatusEnum,
  PublishTypeEnum,
  SurveyEventEnum,
  TargetTypeEnum,
} from '../enumerations/appContent';
import { BaseModelClass, InFilterClass, LimitedUserClass } from './core';
import { MiniOrganizationClass } from './shared';

export class AnnouncementTargetClass extends record({ targetType: code(TargetTypeEnum), targetIds: list }) {}

/**
 * scheduledTime and publishedAt are separate dates, so a scheduled announcement can have the first
 * without the second. Nothing here derives status from either.
 */
export class AnnouncementClass extends record(BaseModelClass, {
  title: text,
  content: text,
  summary: text,
  status: code(AnnouncementStatusEnum),
  publishType: code(PublishTypeEnum),
  scheduledTime: date,
  announcementType: code(AnnouncementTypeEnum),
  targets: many(AnnouncementTargetClass),
  createdBy: value,
  publishedBy: value,
  publishedAt: date,
  announcementTypeIn: one(InFilterClass),
  statusIn: one(InFilterClass),
}) {}

export class AnnouncementUserStatusClass extends record(BaseModelClass, {
  announcementId: value,
  userId: value,
  userStatus: code(AnnouncementUserStatusEnum),
}) {}

/**
 * Image and link each have an unsuffixed field plus four language variants. The record makes no
 * choice between them and applies no fallback, so a reader that finds imageUrlSpanish empty has to
 * decide itself whether to use imageUrl.
 */
export class AppBannerClass extends record(BaseModelClass, {
  patientId: text,
  saved: flag,
  ...all(text, 'name', 'slug', 'imageUrl', 'rsvpLink'),
  external: flag,
  displayOrder: number,
  publishDate: date,
  ...all(
    text,
    'imageUrlSpanish',
    'imageUrlVietnamese',
    'imageUrlChineseSimplified',
    'imageUrlChineseTraditional',
    'rsvpLinkSpanish',
    'rsvpLinkVietnamese',
    'rsvpLinkChineseSimplified',
    'rsvpLinkChineseTraditional',
  ),
}) {}

/**
 * expiresIn is a bare number with no issue time beside it, so the moment of expiry can't be worked
 * out from this record alone. The key code is a text field, while code(...) on tokenStatus calls
 * the imported reader.
 */
export class DexcomTokenClass extends record({
  accessToken: text,
  expiresIn: number,
  tokenType: text,
  refreshToken: text,
  code: text,
  tokenStatus: code(CgmTokenStatusEnum),
}) {}

export class RewardPointsSettingsClass extends record({ dailyRewardTimes: number, pointsPerMeasure: number }) {}

/**
 * Reminders come in two forms: measurementReminder and medicationReminder are flags, but
 * visitReminder, otherEventReminder and calendarEventReminder are codes. A plain truth test suits
 * the flags only, since a non-empty code string is truthy whatever it says.
 */
export class AppFunctionsClass extends record(BaseModelClass, {
  ...all(
    flag,
    'customized',
    'measurementReminder',
    'vitalHistory',
    'chat',
    'visit',
    'visitHistory',
    'vitalTasks',
    'healthRecords',
    'healthGoals',
    'medication',
    'exercise',
    'foodLog',
    'education',
    'skipRewardPopup',
  ),
  patientClinicStatus: code(PatientClinicStatus),
  dexcomToken: one(DexcomTokenClass),
  rewardPointsSettings: one(RewardPointsSettingsClass),
  visitReminder: anyCode,
  otherEventReminder: anyCode,
  calendarEventReminder: anyCode,
  articlePushFrequency: code(ArticlePushFrequencyEnum),
  medicationReminder: flag,
  createdBy: value,
  updatedBy: value,
  updatedByUser: one(LimitedUserClass),
}) {}

/**
 * The three update flags are read independently, so the class does not guarantee that forceUpdate
 * implies hasNewerVersion. latestVersion is text: compared as strings, '1.10.0' sorts before
 * '1.9.0', so ordering needs a comparison by parts.
 */
export class AppVersionResponseClass extends record({
  title: text,
  description: text,
  forceUpdate: flag,
  hasOptionalUpdate: flag,
  hasNewerVersion: flag,
  latestVersion: text,
}) {}

export class VersionDetailClass extends record({ version: text, updateTime: date }) {}

export class ContentDetailClass extends record({ language: text, title: text, description: text }) {}

/**
 * Holds the same notice in several languages through contents, one entry per language, and nothing
 * here prevents two entries with the same language. medOrgIds lists the ids and miniOrganizations
 * the organization records, as two separate lists.
 */
export class AppVersionConfigClass extends record(BaseModelClass, {
  name: text,
  versionDetails: many(VersionDetailClass),
  medOrgIds: list,
  activateDate: date,
  contents: many(ContentDetailClass),
  note: text,
  medOrgIdIn: one(InFilterClass),
  miniOrganizations: many(MiniOrganizationClass),
}) {}

export class AuditRecordSessionInfoInputClass extends record({
  ...all(text, 'phoneName', 'phoneModel', 'phoneOSVersion', 'phoneId', 'appVersion', 'appScheme', 'serverUrl'),
}) {}

/**
 * sessionId sits on the audit entry itself, while the phone and app details are nested in
 * sessionInfo, so both levels must be read to describe a session.
 */
export class AuditTrailClass extends record(BaseModelClass, {
  sessionInfo: one(AuditRecordSessionInfoInputClass),
  userName: text,
  userId: value,
  success: flag,
  ...all(text, 'action', 'group', 'note', 'sessionId', 'networkType', 'networkSpeed'),
}) {}

/**
 * success is a flag for one message, unlike MessageRecordResponseClass, where the same name is a
 * number.
 */
export class MessageRecordClass extends record(BaseModelClass, {
  ...all(text, 'memberId', 'senderId', 'eventId', 'uniqueIdentifier'),
  success: flag,
  eventCompleted: flag,
  uniqueIdentifierIn: one(InFilterClass),
  memberIdIn: one(InFilterClass),
}) {}

export class ServerInfoClass extends record(BaseModelClass, {
  ...all(
    text,
    'beVersion',
    'feVersion',
    'mobileVersion',
    'updatePopUpVersion',
    'latestIOSVersion',
    'latestAndroidVersion',
    'releaseNote',
  ),
}) {}

export class SurveyClass extends record(BaseModelClass, {
  memberId: value,
  rating: number,
  comment: text,
  event: code(SurveyEventEnum),
}) {}

/**
 * Phone and app fields overlap with AuditRecordSessionInfoInputClass, but only that class has
 * appScheme and serverUrl, and only this one has a filter on appVersion.
 */
export class MobileInfoClass extends record({
  ...all(text, 'phoneId', 'phoneName', 'phoneModel', 'phoneOSVersion', 'appVersion'),
  appVersionIn: one(InFilterClass),
}) {}

/**
 * Permission names from two platforms are mixed: always and when-in-use location are iOS terms,
 * coarse and fine location Android ones. Callers should expect some statuses to be absent for a
 * given phone.
 */
export class AuthorityInfoClass extends record({
  ...all(
    anyCode,
    'cameraStatus',
    'audioStatus',
    'microphoneStatus',
    'photoLibraryStatus',
    'notificationStatus',
    'contactsStatus',
    'locationAlwaysStatus',
    'locationWhenInUseStatus',
    'readContactsStatus',
    'writeContactsStatus',
    'coarseLocationStatus',
    'fineLocationStatus',
    'autoUpdateStatus',
  ),
  openAppCountsAfterLogin: number,
}) {}

/**
 * phoneId exists here and again inside mobileInfo, and nothing in the record makes the two agree.
 */
export class PhoneReportInfoClass extends record(BaseModelClass, {
  memberId: value,
  phoneId: text,
  mobileInfo: one(MobileInfoClass),
  authorityInfo: one(AuthorityInfoClass),
  rewardPoints: number,
}) {}

/**
 * Passing PhoneReportInfoClass as the base adds initialUsed to its fields. The base must stay
 * declared above, because the extends clause reads it at module load.
 */
export class AppInfoResponseClass extends record(PhoneReportInfoClass, { initialUsed: date }) {}

/**
 * success and failed are counts: with 2 sent and 1 failed, success is 2, and a truth test on it
 * would still pass despite the failure. Check failed or failedMemberIds to detect partial results.
 */
export class MessageRecordResponseClass extends record({
  success: number,
  failed: number,
  failedMemberIds: list,
  status: anyCode,
}) {}

export class TransactionalDemoClass extends record(BaseModelClass, { name: text }) {}

export class TranslateResponseClass extends record({
  translatedContent: text,
  sourceLanguage: text,
  targetLanguage: text,
}) {}

export class TranslateSupportedLanguageClass extends record({ languages: list }) {}
