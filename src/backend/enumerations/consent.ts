/*
 * Defines the revenue model texts; 'CCM_RPM' also begins 'CCM_RPM_APCM', so compare whole values.
 */
import { type Code, codes } from './codes';

export const RevenueModelCategoryEnum = codes(['CCM_RPM', 'CCM_RPM_APCM', 'VBC', 'DIRECT_PAY']);
export type RevenueModelCategoryEnum = Code<typeof RevenueModelCategoryEnum>;
