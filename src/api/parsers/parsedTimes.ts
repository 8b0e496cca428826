import { parseTime } from './parseTime';

export type ServerTime = string | number | null;

/** A record whose named fields were turned into milliseconds. */
export type WithTimes<T, Field extends string> = Omit<T, Field> & { [F in Field]: number };

/** A copy with the named fields read as times. */
export const withTimes = <Field extends string, T extends { [F in Field]?: ServerTime }>(
  record: T,
  ...fields: Field[]
) =>
  ({ ...record, ...Object.fromEntries(fields.map((field) => [field, parseTime(record[field])])) }) as WithTimes<
    T,
    Field
  >;

export const timeOrNull = (value: ServerTime | undefined) => (value ? parseTime(value) : null);

interface PageAnswer<T> {
  data?: { content?: T[] | null } | null;
}

/** The records of a page; none when the answer lacks them. */
export const contentOf = <T>(answer: PageAnswer<T> | null | undefined): T[] => answer?.data?.content ?? [];
