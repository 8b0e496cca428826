/*
 * Defines the texts for glucose sensor brands, report intervals and sensor models.
 */
import { type Code, codes } from './codes';

export const CgmBrandEnum = codes(['DEXCOM', 'FREESTYLELIBRE'], ['label']);
export type CgmBrandEnum = Code<typeof CgmBrandEnum>;

/**
 * `IntervalEnum.value` is just the string 'value', not a length in days, and is unrelated to the
 * symbol that carries the type in `codes`.
 */
export const IntervalEnum = codes(['DAILY', 'TWO_WEEK', 'ONE_MONTH', 'THREE_MONTH', 'ONE_YEAR'], ['value']);
export type IntervalEnum = Code<typeof IntervalEnum>;

export const CgmModelEnum = codes(['LIBRE_2', 'LIBRE_3', 'LIBRE_PRO', 'DEXCOM_G6', 'DEXCOM_G7', 'NULL']);
export type CgmModelEnum = Code<typeof CgmModelEnum>;
