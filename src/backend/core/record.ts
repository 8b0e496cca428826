import dayjs, { type Dayjs } from 'dayjs';
import type { Code } from '../enumerations/codes';

type Absent = null | undefined;

declare const types: unique symbol;

/**
 * How one kind of field is read. `Default` is what its accessor ending in WithDefault gives, `Codes` what its accessor
 * ending in IsIn compares with; a field of a kind without one of them lacks that accessor.
 */
export interface Kind<Value, Default = never, Codes = never> {
  /** Makes the value out of a member that is neither absent nor null. */
  readonly read?: (member: unknown) => unknown;
  readonly empty?: () => unknown;
  readonly hasCodes?: true;
  readonly [types]?: [Value, Default, Codes];
}

export type RecordClass<Instance> = new (rawValue: unknown) => Instance;

export const text: Kind<string | Absent, string> = { empty: () => '' };
export const number: Kind<number | Absent, number> = { empty: () => 0 };
export const flag: Kind<boolean | Absent, boolean> = { empty: () => false };
export const list: Kind<unknown[] | Absent, unknown[]> = { empty: () => [] };
export const map: Kind<Record<string, unknown> | Absent, Record<string, unknown>> = { empty: () => ({}) };
/** The id of another document, or a value of open form. */
export const value: Kind<unknown> = {};
export const date: Kind<Dayjs | Absent> = { read: (member) => dayjs(member as string) };

/** A code whose enumeration the back end leaves open. */
export const anyCode: Kind<string | Absent, never, string> = { hasCodes: true };
/** A code of an enumeration, given as received: nothing compares it with the enumeration's values. */
export const code = <Enumeration>(
  _enumeration: Enumeration,
): Kind<Code<Enumeration> | Absent, never, Code<Enumeration>> => ({ hasCodes: true });
export const codeList = <Enumeration>(_enumeration: Enumeration) =>
  list as Kind<Code<Enumeration>[] | Absent, Code<Enumeration>[]>;

/** A nested record. */
export const one = <Nested>(nested: RecordClass<Nested>): Kind<Nested | Absent> => ({
  read: (member) => new nested(member),
});
/** A list of records. Its default accessor gives the elements as received. */
export const many = <Nested>(nested: RecordClass<Nested>): Kind<Nested[] | Absent, unknown[]> => ({
  read: (member) => toRecords(member, nested),
  empty: () => [],
});

/** Fields that the class itself reads, by an accessor of its own: those of a type parameter or of the class's own type. */
export const typed: Kind<unknown> = {};
export const typedList: Kind<unknown, unknown[]> = { empty: () => [] };

/** One row for several fields of a kind: `...all(text, 'city', 'state')`. */
export const all = <Each extends AnyKind, Name extends string>(kind: Each, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, kind])) as { readonly [_ in Name]: Each };

export type Converter<Value> = (member: unknown) => Value;

/** Empty members pass a converter by. */
export const convert = <Value>(member: unknown, converter?: Converter<Value>) =>
  (member && converter ? converter(member) : member) as Value | Absent;

export const convertEach = <Value>(member: unknown, converter?: Converter<Value>) =>
  (Array.isArray(member) && converter ? member.map((element) => converter(element)) : member) as Value[] | Absent;

export const toRecords = <Nested>(member: unknown, nested: RecordClass<Nested>) =>
  convertEach(member, (element) => new nested(element));

type AnyKind = Kind<unknown, unknown, unknown>;
type Fields = Readonly<Record<string, AnyKind>>;
type TypesOf<Field> = Field extends Kind<infer Value, infer Default, infer Codes> ? [Value, Default, Codes] : never;

type Accessors<Table> = { readonly [Name in keyof Table]: TypesOf<Table[Name]>[0] } & {
  readonly [Name in keyof Table & string as [TypesOf<Table[Name]>[1]] extends [never]
    ? never
    : `${Name}WithDefault`]: TypesOf<Table[Name]>[1];
} & {
  readonly [Name in keyof Table & string as [TypesOf<Table[Name]>[2]] extends [never] ? never : `${Name}IsIn`]: (
    codes?: readonly TypesOf<Table[Name]>[2][],
  ) => boolean;
};

/** A read-only view over one document as the back end writes it. Every accessor reads the document anew. */
export class RecordView {
  constructor(readonly rawValue: unknown) {}
}

/**
 * The class of a record with one row per field, on top of the fields of `base` if there is one. Declare no fields in the
 * body of the class that extends it: they would hide the accessors.
 */
export function record<Table extends Fields>(fields: Table): RecordClass<RecordView & Accessors<Table>>;
export function record<Base extends RecordView, Table extends Fields>(
  base: RecordClass<Base>,
  fields: Table,
): RecordClass<Base & Accessors<Table>>;
export function record(...table: [Fields] | [RecordClass<RecordView>, Fields]) {
  const [base, fields] = table.length === 2 ? table : [RecordView, table[0]];
  const view = class extends base {};
  for (const [name, kind] of Object.entries(fields)) defineAccessors(view.prototype, name, kind);
  return view;
}

function defineAccessors(prototype: RecordView, name: string, { read, empty, hasCodes }: AnyKind) {
  const define = (accessor: string, get: (this: RecordView) => unknown) =>
    Object.defineProperty(prototype, accessor, { get, configurable: true });

  define(name, function () {
    const member = memberOf(this.rawValue, name);
    return read && member !== null && member !== undefined ? read(member) : member;
  });
  if (empty) {
    define(`${name}WithDefault`, function () {
      return memberOf(this.rawValue, name) || empty();
    });
  }
  if (hasCodes) {
    define(`${name}IsIn`, function () {
      const member = memberOf(this.rawValue, name);
      return (codes: readonly unknown[] = []) => Boolean(member) && codes.includes(member);
    });
  }
}

const memberOf = (rawValue: unknown, name: string) =>
  typeof rawValue === 'object' && rawValue !== null ? (rawValue as Record<string, unknown>)[name] : undefined;
