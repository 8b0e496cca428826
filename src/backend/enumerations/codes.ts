declare const value: unique symbol;

/** The members of one enumeration of the back end; each value is the text of its own name. */
export type Codes<Value extends string, Field extends string = never> = { readonly [Name in Value | Field]: Name } & {
  readonly [value]?: Value;
};

/** The values that a record or a request may carry. */
export type Code<Enumeration> = Enumeration extends { readonly [value]?: infer Value } ? NonNullable<Value> : never;

/**
 * `fields` are the entries by which the back end names a property of the enumeration itself (a label, an order).
 * They can be read like any member, but they are no values: lists of the values leave them out.
 */
export function codes<const Value extends string, const Field extends string = never>(
  values: readonly Value[],
  fields: readonly Field[] = [],
): Codes<Value, Field> {
  const enumeration = {};
  for (const name of values) Object.defineProperty(enumeration, name, { value: name, enumerable: true });
  for (const name of fields) Object.defineProperty(enumeration, name, { value: name });
  return Object.freeze(enumeration) as Codes<Value, Field>;
}

/** The values in the back end's order. */
export const valuesOf = <Enumeration extends object>(enumeration: Enumeration) =>
  Object.values(enumeration) as Code<Enumeration>[];
