/*
 * Describes the transcription calls: one service for transcribe records, another for the jobs that
 * produce them. Most answers go through the common readers, but job answers need a reader built
 * here because their class takes a second constructor argument.
 */
import { get, listOf, one, pageOf, post, put, service, standaloneService } from '../core/operation';
import { APIResponseClass, NoteClass } from '../records/core';
import { VoidClass } from '../records/measurement';
import {
  JsonTimeLocalDateClass,
  PresignedURLDetailClass,
  TranscribeClass,
  TranscribeCountClass,
  TranscribedLabResultClass,
  TranscribeJobClass,
  TranscribeRequestClass,
} from '../records/transcription';

export const transcribe = service('Transcribe', '/v1/hv/transcribe', TranscribeClass, {
  search: post('/search', 'searchRequest', pageOf(TranscribeClass)),
  countByClinics: post('/count-by-clinics', 'filter', listOf(TranscribeCountClass)),
  getA1CDueDate: get('/a1c-due/{patientId}', one(JsonTimeLocalDateClass)),
  getA1CTestWindow: get('/a1c-window/{patientId}', one(JsonTimeLocalDateClass)),
  addNote: put('/note/{id}', 'note', listOf(NoteClass)),
  searchA1c: post('/search-a1c', 'searchRequest', pageOf(TranscribeClass)),
  searchVisit: post('/search-visit', 'searchRequest', pageOf(TranscribeClass)),
});

/**
 * Unwraps in three layers: the response envelope hands its content to the job class, which hands
 * its processed part to TranscribedLabResultClass. Both job calls use this reader, so whatever
 * resourceType is asked for, processed content is built as a lab result.
 */
const labResultJob = (body: unknown) =>
  new APIResponseClass(
    body,
    (job) =>
      new TranscribeJobClass<TranscribedLabResultClass>(job, (processed) => new TranscribedLabResultClass(processed)),
  );

/**
 * Starting a job posts to the base path, and reading one takes jobId in the path and resourceType
 * in the query.
 */
export const transcribingJob = standaloneService('TranscribingJob', '/v1/hv/transcribe-jobs', {
  getPresignedUrls: post('/presigned-urls', 'request', listOf(PresignedURLDetailClass)),
  postProcess: post('/post-process', 'request', labResultJob),
  transcribe: post('', 'transcriptionRequest', one(TranscribeRequestClass)),
  getTranscriptionJob: get('/{jobId}?resourceType', labResultJob),
  batchInsert: post('/user-reviews', 'request', one(VoidClass)),
  feedback: post('/feedbacks', 'request', one(VoidClass)),
});
