import { asReceived, del, get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import {
  AnnouncementClass,
  AnnouncementUserStatusClass,
  AppBannerClass,
  AppFunctionsClass,
  AppInfoResponseClass,
  AppVersionConfigClass,
  AppVersionResponseClass,
  AuditTrailClass,
  MessageRecordClass,
  MessageRecordResponseClass,
  PhoneReportInfoClass,
  ServerInfoClass,
  SurveyClass,
  TransactionalDemoClass,
  TranslateResponseClass,
  TranslateSupportedLanguageClass,
} from '../records/appContent';

export const announcement = service('Announcement', '/v1/hv/announcements', AnnouncementClass, {
  update: put('/{id}', 'request', one(AnnouncementClass)),
  insert: post('', 'request', one(AnnouncementClass)),
  delete: del('/{id}', one(AnnouncementClass)),
  getMyAnnouncements: post('/my-feed', 'searchRequest', pageOf(AnnouncementClass)),
  readAnnouncement: post('/{id}/read', {}, one(AnnouncementUserStatusClass)),
  publishAnnouncement: post('/{id}/publish', {}, one(AnnouncementClass)),
  listAnnouncement: post('/list', 'searchRequest', pageOf(AnnouncementClass)),
});

export const appBanner = service('AppBanner', '/v1/hv/app-banner', AppBannerClass);

export const appFunctions = service('AppFunctions', '/v1/hv/app-functions', AppFunctionsClass);

export const appVersionConfig = service('AppVersionConfig', '/v1/hv/app-version-config', AppVersionConfigClass, {
  getStatus: post('/status', 'request', one(AppVersionResponseClass)),
});

export const serverInfo = service('ServerInfo', '/v1/hv/server-info', ServerInfoClass, {
  get: get('', one(ServerInfoClass)),
});

export const phoneReportInfo = service('PhoneReportInfo', '/v1/hv/phone-report-info', PhoneReportInfoClass, {
  getAppInfoByPatientId: get('/app-info/{memberId}', one(AppInfoResponseClass)),
  getAppVersions: get('/app-versions/list', asReceived),
  getByPatientId: get('/list/{memberId}', listOf(PhoneReportInfoClass)),
});

export const messageRecord = service('MessageRecord', '/v1/hv/message-record', MessageRecordClass, {
  countSuccess: post('/info', 'request', one(MessageRecordResponseClass)),
});

export const survey = service('Survey', '/v1/hv/survey', SurveyClass);

export const auditTrail = service('AuditTrail', '/v1/hv/audit-trail', AuditTrailClass);

export const translate = standaloneService('Translate', '/v1/hv/translate', {
  translate: post('', 'request', one(TranslateResponseClass)),
  languages: get('/languages', one(TranslateSupportedLanguageClass)),
});

export const transactionalDemo = service('TransactionalDemo', '/v1/hv/transactionalDemo', TransactionalDemoClass);

export const emptyBase = standaloneService('EmptyBase', '', {});
