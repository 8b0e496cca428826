/*
 * Holds the shared building blocks of the records: answer envelopes, search conditions and the
 * base classes that documents extend. Where the type of a field is up to the caller, the class is
 * generic and takes optional converters beside the raw value; its getters read the field through
 * super and pass it on with the converter. Other records modules use these classes while they
 * load, so this one must not import from them: a cycle could reach a base class before it is
 * initialised.
 */
import {
  all,
  type Converter,
  convert,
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
  typed,
  typedList,
  value,
} from '../core/record';

/** The envelope of an answer. */
export class APIResponseClass<Data = unknown> extends record({ code: number, data: typed, msg: text }) {
  constructor(
    rawValue: unknown,
    private readonly toData?: Converter<Data>,
  ) {
    // The parameter property toData is assigned after super returns. That is early enough because
    // conversion waits for the getter.
    super(rawValue);
  }

  override get data() {
    // super.data reads the accessor of the record base; this.data would call this getter again
    // without end.
    return convert(super.data, this.toData);
  }
}

/** One page of a list. */
export class PageResponseClass<Element = unknown> extends record({
  ...all(number, 'totalPage', 'totalSize', 'page', 'size'),
  content: typedList,
}) {
  constructor(
    rawValue: unknown,
    private readonly toElement?: Converter<Element>,
  ) {
    super(rawValue);
  }

  /**
   * Converts element by element, unlike data in APIResponseClass, whose converter gets the whole
   * value. A converter passed here must therefore expect one element, not the page's list.
   */
  override get content() {
    return convertEach(super.content, this.toElement);
  }
}

/** An answer that carries only a message. */
export class BaseResponseClass extends record({ msg: text }) {}

// Search conditions. A field named after another one with the ending In, Range, Ne, Match, Contain or Exists holds one.

export class RangeFilterClass<Gt = unknown, Lt = Gt, Gte = Gt, Lte = Gt> extends record({
  ...all(typed, 'gt', 'lt', 'gte', 'lte'),
}) {
  /**
   * The types Lt, Gte and Lte default to Gt, but the converters have no such default. Given toGt
   * alone and a raw value with gt 5 and lt 9, the 5 goes to convert with toGt and the 9 with
   * undefined. Pass one converter for each bound that needs it.
   */
  constructor(
    rawValue: unknown,
    private readonly toGt?: Converter<Gt>,
    private readonly toLt?: Converter<Lt>,
    private readonly toGte?: Converter<Gte>,
    private readonly toLte?: Converter<Lte>,
  ) {
    super(rawValue);
  }

  override get gt() {
    return convert(super.gt, this.toGt);
  }

  override get lt() {
    return convert(super.lt, this.toLt);
  }

  override get gte() {
    return convert(super.gte, this.toGte);
  }

  override get lte() {
    return convert(super.lte, this.toLte);
  }
}

/** Its bounds are date texts, as received. */
export class DateRangeFilterClass extends RangeFilterClass<string> {
  /**
   * Narrows the constructor to the raw value, so the four inherited getters run without a
   * converter.
   */
  constructor(rawValue: unknown) {
    super(rawValue);
  }
}

/**
 * In and Nin stand for whole lists: the getters use convert, not convertEach, so toIn receives the
 * list itself. toNin doesn't fall back to toIn.
 */
export class InFilterClass<In = unknown, Nin = In> extends record({ in: typedList, nin: typedList }) {
  constructor(
    rawValue: unknown,
    private readonly toIn?: Converter<In>,
    private readonly toNin?: Converter<Nin>,
  ) {
    super(rawValue);
  }

  override get in() {
    return convert(super.in, this.toIn);
  }

  override get nin() {
    return convert(super.nin, this.toNin);
  }
}

export class NeFilterClass<Value = unknown> extends record({ value: typed }) {
  constructor(
    rawValue: unknown,
    private readonly toValue?: Converter<Value>,
  ) {
    super(rawValue);
  }

  override get value() {
    return convert(super.value, this.toValue);
  }
}

/**
 * Works like InFilterClass: a converter gets the whole list, and notMatch needs its own.
 */
export class ElemMatchFilterClass<Match = unknown, NotMatch = Match> extends record({
  match: typedList,
  notMatch: typedList,
}) {
  constructor(
    rawValue: unknown,
    private readonly toMatch?: Converter<Match>,
    private readonly toNotMatch?: Converter<NotMatch>,
  ) {
    super(rawValue);
  }

  override get match() {
    return convert(super.match, this.toMatch);
  }

  override get notMatch() {
    return convert(super.notMatch, this.toNotMatch);
  }
}

export class ContainAllFilterClass<All = unknown> extends record({ containsAll: typedList }) {
  constructor(
    rawValue: unknown,
    private readonly toAll?: Converter<All>,
  ) {
    super(rawValue);
  }

  override get containsAll() {
    return convert(super.containsAll, this.toAll);
  }
}

export class ArrayContainsFilterClass extends record({ contains: list }) {}

export class ExistsFilterClass extends record({ exists: flag }) {}

export class PairClass<First = unknown, Second = unknown> extends record({ first: typed, second: typed }) {
  constructor(
    rawValue: unknown,
    private readonly toFirst?: Converter<First>,
    private readonly toSecond?: Converter<Second>,
  ) {
    super(rawValue);
  }

  override get first() {
    return convert(super.first, this.toFirst);
  }

  override get second() {
    return convert(super.second, this.toSecond);
  }
}

/**
 * many(PairClass) hands over no converters, so first and second of these pairs are read without
 * one.
 */
export class OrFilterClass extends record({
  pairs: many(PairClass),
  keyValues: map,
  key: text,
  values: list,
  keys: list,
  value: value,
}) {}

/**
 * Carries a bare list, where $set in BaseModelClass is a map.
 */
export class UnsetUpdateClass extends record({ fields: list }) {}

// The bases of most documents, and what they nest.

export class BaseModelClass extends record({
  id: text,
  createdAt: date,
  updatedAt: date,
  createdAtRange: one(DateRangeFilterClass),
  updatedAtRange: one(DateRangeFilterClass),
  idIn: one(InFilterClass),
  $or: one(OrFilterClass),
  $unset: one(UnsetUpdateClass),
  $set: map,
}) {}

export class ImageSchemaClass extends record({ ...all(text, 'fileKey', 'link', 'thumbnailLink', 'url') }) {}

/** A user as other documents show it. */
export class LimitedUserClass extends record({
  id: value,
  ...all(text, 'firstName', 'lastName', 'title', 'email'),
  avatar: one(ImageSchemaClass),
  roles: list,
  clinicIds: list,
}) {}

export class NoteClass extends record({ note: text, providerId: value, createdAt: date }) {}

/** The base of the documents that belong to one patient. */
export class PatientBaseClass extends record(BaseModelClass, {
  updatedBy: value,
  notes: many(NoteClass),
  hasNoteHistory: flag,
  historyEnabled: flag,
  updatedByUser: one(LimitedUserClass),
  source: text,
}) {}
