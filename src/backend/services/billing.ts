import { asReceived, get, listOf, one, pageOf, post, service, standaloneService } from '../core/operation';
import {
  BillableMonthlySummaryClass,
  BillableReviewSegmentClass,
  BillableTimeReviewRecordClass,
  BillableTimeSegmentClass,
  BillableTimesRequiredReviewCountClass,
  BillingReportManagementEntityClass,
  BillingReportVersionHistoryClass,
  CountResponseClass,
  CurrentMonthlyTimeClass,
  CustomerClass,
  DailyTimeSpentClass,
  RowEntityClass,
  TimeTrackingEventClass,
  TransactionClass,
} from '../records/billing';
import { MedicalOrganizationClass } from '../records/organization';

export const billableMonthlySummary = service(
  'BillableMonthlySummary',
  '/v1/hv/billable-monthly-time',
  BillableMonthlySummaryClass,
  {
    searchBillableHistory: post('/search-history', 'filter', pageOf(BillableMonthlySummaryClass)),
    queryCurrentMonth: post('/current', 'param', one(CurrentMonthlyTimeClass)),
  },
);

export const billableTimeSegment = service('BillableTimeSegment', '/v1/hv/billable-time', BillableTimeSegmentClass, {
  insert: post('', 'param', one(BillableTimeSegmentClass)),
  search: post('/search', 'searchRequest', pageOf(BillableTimeSegmentClass)),
  queryDailyTimeSpent: post('/daily', 'request', one(DailyTimeSpentClass)),
  searchViewer: post('/viewer', 'searchRequest', pageOf(BillableTimeSegmentClass)),
});

export const billableTimesReview = service(
  'BillableTimesReview',
  '/v1/hv/billable-time-review',
  BillableReviewSegmentClass,
  {
    list: post('/list', 'request', pageOf(BillableTimeReviewRecordClass)),
    handle: post('/handle', 'request', asReceived),
    queryRequiredReviewCounts: get('/todo/count', one(BillableTimesRequiredReviewCountClass)),
    queryRequiredReviewCountsWithRange: get('/review-required/count?startTime&endTime', one(CountResponseClass)),
  },
);

export const timeTracking = service('TimeTracking', '/v1/hv/time-tracking-events', TimeTrackingEventClass, {
  insert: post('', 'event', one(TimeTrackingEventClass)),
});

export const billingService = standaloneService('BillingService', '/v1/hv/billing', {
  getDumpReportVersionList: get('/list-dump-report-version?monthOfYear', listOf(BillingReportVersionHistoryClass)),
  showDirectory: post('/showDirectory', 'request', pageOf(RowEntityClass)),
  listBillingManagementTable: post('/list', 'request', pageOf(BillingReportManagementEntityClass)),
  getMissingInformationReportVersionList: post(
    '/list-missing-information-report-version',
    'reportRequest',
    pageOf(BillingReportVersionHistoryClass),
  ),
  generateDumpReport: post('/dump-report', 'request', one(BillingReportVersionHistoryClass)),
  getDownloadUrl: post('/generate-download-link', 'fileInfo', asReceived),
  generateApprovedReport: post('/generate-approved-report', 'request', one(BillingReportVersionHistoryClass)),
  generateMissingInformation: post('/missing-information-report', 'request', one(BillingReportVersionHistoryClass)),
});

export const netSuite = standaloneService('NetSuite', '/v1/hv/netsuite', {
  getUserMedicalOrgs: get('/medical-org', listOf(MedicalOrganizationClass)),
  getCustomer: get('/customer/{entityId}', pageOf(CustomerClass)),
  getInvoiceByOrgId: post('/medical-org/{id}/invoice', 'searchRequest', pageOf(TransactionClass)),
  getPayLink: get('/medical-org/{id}/payment-link', asReceived),
  getInvoicePdfLink: get('/invoice-pdf-link/{invoiceId}', asReceived),
  getUserOpenInvoiceCount: get('/invoice/count', asReceived),
  pdfCallback: post('/callback', 'request', asReceived),
});
