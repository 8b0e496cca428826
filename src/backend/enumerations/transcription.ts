/*
 * Names the states, kinds and resource types of transcription work as code lists, each with a
 * derived type.
 */
import { type Code, codes } from './codes';

/**
 * The finished state is COMPLETE, not COMPLETED as in VisitTaskStatusEnum.
 */
export const TranscribeStatusEnum = codes(['TODO', 'INCOMPLETE', 'NO_RECORD', 'COMPLETE']);
export type TranscribeStatusEnum = Code<typeof TranscribeStatusEnum>;

export const TranscribeTypeEnum = codes(['A1C', 'VISIT']);
export type TranscribeTypeEnum = Code<typeof TranscribeTypeEnum>;

export const TranscribeResourceType = codes(['MEDICATION', 'CONDITION', 'LAB_RESULT', 'INSURANCE']);
export type TranscribeResourceType = Code<typeof TranscribeResourceType>;
