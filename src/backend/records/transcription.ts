/*
 * Covers transcription work from two angles: TranscribeClass is the item assigned to a person, and
 * TranscribeJobClass is a processing job on files with its results. The job is generic because its
 * results vary in type, so its caller supplies converters that are applied when the results are
 * read. The lab result records describe one possible result shape, and they reuse the reference
 * levels of the lab templates.
 */
import {
  all,
  anyCode,
  type Converter,
  code,
  convertEach,
  date,
  flag,
  list,
  many,
  map,
  number,
  one,
  record,
  text,
  typedList,
  value,
} from '../core/record';
import { VisitTypeEnum } from '../enumerations/app';
import { TranscribeResourceType, TranscribeStatusEnum, TranscribeTypeEnum } from '../enumerations/transcription';
import { BaseModelClass, DateRangeFilterClass, InFilterClass, LimitedUserClass, NoteClass } from './core';
import { LimitedClinicClass, LimitedPatientClass } from './shared';
import { ReferenceLevelClass } from './template';

export class TranscribeClass extends record(BaseModelClass, {
  transcribeType: code(TranscribeTypeEnum),
  patientId: value,
  firstName: text,
  lastName: text,
  providerId: value,
  assigneeId: value,
  clinicId: value,
  status: code(TranscribeStatusEnum),
  visitType: code(VisitTypeEnum),
  visitId: value,
  ehrCheckDate: date,
  dueDate: date,
  notes: many(NoteClass),
  source: text,
  ...all(one(InFilterClass), 'patientIdIn', 'clinicIdIn', 'providerIdIn', 'assigneeIdIn', 'statusIn', 'visitTypeIn'),
  dueDateRange: one(DateRangeFilterClass),
  patientUser: one(LimitedPatientClass),
  doctorUser: one(LimitedUserClass),
  assigneeUser: one(LimitedUserClass),
}) {}

export class TranscribeCountClass extends record({ clinicId: text, number: number, clinic: one(LimitedClinicClass) }) {}

export class PresignedURLDetailClass extends record({ fileName: text, s3FileKey: text, s3PresignedUrl: text }) {}

/**
 * Processed and Reviewed exist for the type checker alone and default to unknown; they have no
 * effect on the data at run time. The real conversion comes from the two functions given to the
 * constructor, so the type arguments and those functions have to agree.
 */
export class TranscribeJobClass<Processed = unknown, Reviewed = unknown> extends record(BaseModelClass, {
  jobId: text,
  patientId: value,
  s3FileKeys: list,
  status: anyCode,
  completedAt: date,
  reviewedAt: date,
  reviewedBy: text,
  costTimeSeconds: number,
  resourceType: code(TranscribeResourceType),
  processedResult: typedList,
  originalFiles: map,
  userReviewedResult: typedList,
}) {
  /**
   * Both converters are optional and kept on the instance, since the getters need them later.
   */
  constructor(
    rawValue: unknown,
    private readonly toProcessed?: Converter<Processed>,
    private readonly toReviewed?: Converter<Reviewed>,
  ) {
    // TypeScript assigns the two converter properties right after this call, and it must come
    // first. Base constructor code that read processedResult would still find toProcessed
    // undefined.
    super(rawValue);
  }

  /**
   * super.processedResult reads the accessor that record() defines for the field, then each entry
   * goes through the converter. This runs again on each read, so a caller that uses the result
   * repeatedly can keep it in a variable.
   */
  override get processedResult() {
    return convertEach(super.processedResult, this.toProcessed);
  }

  /**
   * Uses its own converter, so reviewed entries may have a different type from processed ones.
   */
  override get userReviewedResult() {
    return convertEach(super.userReviewedResult, this.toReviewed);
  }
}

export class TranscribeRequestClass extends record({
  patientId: text,
  jobId: text,
  resourceType: code(TranscribeResourceType),
}) {}

/**
 * Keeps unit, rawUnit and processedUnit apart, so the unit as read is not lost when another is
 * used. value and existingValue are text and need parsing before any arithmetic.
 */
export class TranscribedLabResultItemClass extends record({
  ...all(text, 'name', 'unit', 'rawUnit', 'processedUnit', 'value'),
  isInHouse: flag,
  imageIndex: number,
  interval: text,
  referenceLevels: many(ReferenceLevelClass),
  duplicate: flag,
  conflict: flag,
  unitMismatch: flag,
  existingValue: text,
}) {}

export class TranscribedLabResultClass extends record({
  userId: value,
  templateName: text,
  templateId: text,
  source: text,
  dateCollected: date,
  dateReceived: date,
  localDateCollected: text,
  s3FileKey: text,
  results: many(TranscribedLabResultItemClass),
}) {}

export class JsonTimeLocalDateClass extends record({ date: date, startDate: date, endDate: date }) {}
