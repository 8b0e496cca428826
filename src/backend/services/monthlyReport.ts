/*
 * Binds MonthlySummaryReportClass to its base path and adds no operations.
 */
import { service } from '../core/operation';
import { MonthlySummaryReportClass } from '../records/monthlyReport';

export const monthlySummaryReport = service(
  'MonthlySummaryReport',
  '/v1/hv/monthly-summary-report',
  MonthlySummaryReportClass,
);
