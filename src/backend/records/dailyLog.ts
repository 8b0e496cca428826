/*
 * Models what a patient logs day by day: symptoms with their severity, and meals with glucose
 * readings, images, ratings and comments. SymptomLogClass and FoodLogClass are the documents; the
 * other records exist as their nested parts. Both documents extend BaseModelClass, not
 * PatientBaseClass, and so declare updatedBy themselves.
 */
import { all, anyCode, code, date, flag, many, number, one, record, text, value } from '../core/record';
import { SymptomEnum, SymptomSeverityEnum } from '../enumerations/dailyLog';
import { BaseModelClass, DateRangeFilterClass, ImageSchemaClass, InFilterClass, LimitedUserClass } from './core';
import { BloodGlucoseClass } from './shared';

export class PatientSymptomClass extends record({
  symptom: code(SymptomEnum),
  severity: code(SymptomSeverityEnum),
  manualSymptom: text,
  note: text,
}) {}

export class SymptomLogClass extends record(BaseModelClass, {
  patientId: value,
  symptomList: many(PatientSymptomClass),
  reporterType: anyCode,
  reportedBy: value,
  updatedBy: value,
  measurementId: value,
  reportedByUser: one(LimitedUserClass),
}) {}

/**
 * Used twice by FoodLogClass, for beforeMealBg and afterMealBg. beforeMeal is read from the raw
 * value and isn't set from the field that holds the reading.
 */
export class FoodLogBgReadingClass extends record({
  beforeMeal: flag,
  bloodGlucose: one(BloodGlucoseClass),
  bgUploadedAt: date,
  bgReferenceId: text,
}) {}

export class FoodLogRatingCategoryClass extends record({
  ...all(anyCode, 'carb', 'fat', 'protein', 'vegetable', 'fruit'),
}) {}

export class RatingClass extends record({ star: number, category: one(FoodLogRatingCategoryClass) }) {}

export class CommentClass extends record({
  ...all(text, 'originalText', 'text', 'translatedText', 'commentedById'),
  commentedAt: date,
  commentedByUser: one(LimitedUserClass),
}) {}

/**
 * ratingStarIn is a flat condition beside the nested rating, whose number sits in rating.star.
 * fileKeyNear likewise is a plain text here, while the file keys themselves are inside images.
 */
export class FoodLogClass extends record(BaseModelClass, {
  memberId: value,
  organizationId: value,
  note: text,
  mealType: anyCode,
  beforeMealBg: one(FoodLogBgReadingClass),
  afterMealBg: one(FoodLogBgReadingClass),
  timezone: text,
  needReview: flag,
  rating: one(RatingClass),
  uploadedAt: date,
  images: many(ImageSchemaClass),
  comments: many(CommentClass),
  source: text,
  updatedBy: value,
  organizationIdIn: one(InFilterClass),
  memberIdIn: one(InFilterClass),
  uploadedAtRange: one(DateRangeFilterClass),
  fileKeyNear: text,
  ratingStarIn: one(InFilterClass),
}) {}
