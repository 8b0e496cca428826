/*
 * Defines the review answers; 'NONE' is a non-empty string and therefore truthy.
 */
import { type Code, codes } from './codes';

export const MonthlySummaryReportReviewEnum = codes(['YES', 'NO', 'NONE']);
export type MonthlySummaryReportReviewEnum = Code<typeof MonthlySummaryReportReviewEnum>;
