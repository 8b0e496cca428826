/*
 * Defines the texts that select a storage bucket type or a general setting.
 */
import { type Code, codes } from './codes';

/**
 * Several names run their words together without underscores, and the text must match exactly:
 * 'CSV_UPLOAD' is not a member.
 */
export const BucketsTypeEnum = codes([
  'PRIVATEIMAGEUPLOAD',
  'LOGOSUPLOAD',
  'FILESUPLOAD',
  'CAREPLANPDFUPLOAD',
  'FEATURESUPLOAD',
  'PATIENTCONSENT',
  'REWARDREDEEM',
  'TRANSCRIBE',
  'INVOICE',
  'CSVUPLOAD',
]);
export type BucketsTypeEnum = Code<typeof BucketsTypeEnum>;

export const GeneralConfigTypeEnum = codes(['CALL_CENTER_PHONE_NUMBER']);
export type GeneralConfigTypeEnum = Code<typeof GeneralConfigTypeEnum>;
