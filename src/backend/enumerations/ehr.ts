/*
 * Defines the texts for the kind and the progress of record exchange jobs; 'SUCCESS' and 'ERROR'
 * are separate outcomes.
 */
import { type Code, codes } from './codes';

export const EhrJobTypeEnum = codes(['CREATE', 'UPDATE']);
export type EhrJobTypeEnum = Code<typeof EhrJobTypeEnum>;

export const JobStatusEnum = codes(['RECEIVED', 'PROCESSING', 'SUCCESS', 'ERROR', 'NOT_APPLICABLE']);
export type JobStatusEnum = Code<typeof JobStatusEnum>;
