/*
 * Runs a GraphQL operation against a table of resolvers. `execute` parses the source, turns the
 * arguments of a root field into plain values, awaits its resolver and hands the result to
 * `select`, which copies out what the selection asks for. Fragments are followed through the same
 * parsed document, and nothing is kept between calls.
 */
import { type DocumentNode, type FieldNode, Kind, parse, type SelectionSetNode, type ValueNode } from 'graphql';

type Json = Record<string, unknown>;

/** Answers one root field with plain records; each record that a fragment may ask for names its `__typename`. */
export type Resolver = (args: Json) => unknown;

/**
 * Calls itself for lists and objects, so a variable may stand deep inside a literal. One that was
 * not sent gives undefined, while a written null stays null.
 */
function argumentValue(node: ValueNode, variables: Json): unknown {
  switch (node.kind) {
    case Kind.VARIABLE:
      return variables[node.name.value];
    case Kind.NULL:
      return null;
    case Kind.INT:
    case Kind.FLOAT:
      // The parser keeps numbers as text: `5` arrives as "5".
      return Number(node.value);
    case Kind.LIST:
      return node.values.map((each) => argumentValue(each, variables));
    case Kind.OBJECT:
      return Object.fromEntries(node.fields.map((field) => [field.name.value, argumentValue(field.value, variables)]));
    default:
      return node.value;
  }
}

const argumentsOf = (field: FieldNode, variables: Json): Json =>
  Object.fromEntries((field.arguments ?? []).map(({ name, value }) => [name.value, argumentValue(value, variables)]));

/** The fields that a selection asks for, out of what a resolver gave. */
function select(value: unknown, selection: SelectionSetNode | undefined, document: DocumentNode): unknown {
  if (Array.isArray(value)) return value.map((each) => select(each, selection, document));
  // An undefined member becomes null, since JSON would drop its key from the answer.
  if (!selection || typeof value !== 'object' || value === null) return value ?? null;
  const record = value as Json;
  const typeName = record.__typename;
  const answer: Json = {};
  const fragment = (condition: string | undefined, fields: SelectionSetNode) => {
    // A record without a `__typename` takes the fields of any fragment. One with a name takes them
    // only if the names are equal, so a condition on an interface doesn't match.
    if (!condition || !typeName || condition === typeName) Object.assign(answer, select(record, fields, document));
  };
  for (const node of selection.selections) {
    if (node.kind === Kind.FIELD) {
      const name = node.name.value;
      // `first: reading` is read from `reading` and answered as `first`.
      const key = node.alias?.value ?? name;
      if (name === '__typename') answer[key] = typeName ?? 'Record';
      else answer[key] = select(record[name], node.selectionSet, document);
    } else if (node.kind === Kind.INLINE_FRAGMENT) {
      fragment(node.typeCondition?.name.value, node.selectionSet);
    } else {
      const definition = document.definitions.find(
        (each) => each.kind === Kind.FRAGMENT_DEFINITION && each.name.value === node.name.value,
      );
      if (definition?.kind === Kind.FRAGMENT_DEFINITION) {
        fragment(definition.typeCondition.name.value, definition.selectionSet);
      }
    }
  }
  return answer;
}

function rootFieldsOf(document: DocumentNode): FieldNode[] {
  const operation = document.definitions.find((each) => each.kind === Kind.OPERATION_DEFINITION);
  if (operation?.kind !== Kind.OPERATION_DEFINITION) throw new Error('No operation');
  return operation.selectionSet.selections.filter((node) => node.kind === Kind.FIELD);
}

export const rootFieldNames = (source: string) => rootFieldsOf(parse(source)).map((field) => field.name.value);

/** Runs an operation without a schema: what the app doesn't ask for needn't be described here. */
export async function execute(
  source: string,
  variables: Json,
  resolvers: Record<string, Resolver>,
  check: (args: Json) => void,
) {
  // Searching the serialised text finds the key at any depth, as when a record from an earlier
  // answer is sent back whole.
  if (JSON.stringify(variables).includes('"__typename"')) throw new Error('No input type has a field "__typename"');
  const document = parse(source);
  const data: Json = {};
  for (const field of rootFieldsOf(document)) {
    const name = field.name.value;
    if (name === '__typename') continue;
    // Inherited names such as `toString` must not pass for resolvers.
    if (!Object.hasOwn(resolvers, name)) throw new Error(`Cannot query field "${name}"`);
    const args = argumentsOf(field, variables);
    check(args);
    // Awaited one by one, so a later field sees what an earlier one changed. If one throws, the
    // changes before it remain.
    const value = await resolvers[name](args);
    data[field.alias?.value ?? name] = select(value, field.selectionSet, document);
  }
  return data;
}
