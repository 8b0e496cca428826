import { randomUUID } from 'node:crypto';

export type Document = Record<string, unknown>;
type Condition = Record<string, unknown>;

/** The documents of one service, in the order in which they came. */
export class Collection {
  private readonly documents = new Map<string, Document>();

  /** The id for operations that name none: their service keeps a single document. */
  get onlyId() {
    return [...this.documents.keys()].at(-1) ?? '';
  }

  get(id: string) {
    return this.documents.get(id);
  }

  /** Keeps a new document; one whose id is taken is not kept. */
  insert(document: Document) {
    if (this.documents.has(String(document.id))) return undefined;
    const now = new Date().toISOString();
    return this.store({ createdAt: now, ...document, id: String(document.id ?? randomUUID()), updatedAt: now });
  }

  update(id: string, changes: Document) {
    const document = this.documents.get(id);
    return document && this.store({ ...document, ...changes, id, updatedAt: new Date().toISOString() });
  }

  delete(id: string) {
    const document = this.documents.get(id);
    this.documents.delete(id);
    return document;
  }

  search(filter: Condition) {
    return [...this.documents.values()].filter((document) => matches(document, filter));
  }

  private store(document: Document & { id: string }) {
    const stored = withoutSecrets(document) as Document;
    this.documents.set(document.id, stored);
    return stored;
  }
}

const SECRETS = ['hash', 'salt', 'password'];

/** Nothing that proves who somebody is gets into a document, so none can give it away. */
function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutSecrets);
  if (typeof value !== 'object' || value === null) return value;
  const members = Object.entries(value).filter(([name]) => !SECRETS.includes(name));
  return Object.fromEntries(members.map(([name, member]) => [name, withoutSecrets(member)]));
}

type Test = (member: unknown, condition: Condition) => boolean;

const isIn = (member: unknown, values: unknown) => [member].flat().some((each) => (values as unknown[]).includes(each));

/** What a filter's field asks of the document's field that is named before the ending. */
const ENDINGS: Record<string, Test> = {
  In: (member, { in: allowed, nin: excluded }) =>
    (!allowed || isIn(member, allowed)) && !(excluded && isIn(member, excluded)),
  Range: (member, { gt, gte, lt, lte }) => {
    const value = member as string;
    return (
      member !== undefined &&
      (gt === undefined || value > (gt as string)) &&
      (gte === undefined || value >= (gte as string)) &&
      (lt === undefined || value < (lt as string)) &&
      (lte === undefined || value <= (lte as string))
    );
  },
  Ne: (member, { value }) => member !== value,
  Exists: (member, { exists }) => (member !== undefined) === exists,
  Contain: (member, { containsAll }) => (containsAll as unknown[]).every((value) => isIn(member, [value])),
};

function matches(document: Document, filter: Condition) {
  return Object.entries(filter).every(([name, condition]) => {
    if (condition === undefined || condition === null) return true;
    const near = name.match(/^(.+)Near$/)?.[1];
    if (near)
      return String(document[near] ?? '')
        .toLowerCase()
        .includes(String(condition).toLowerCase());
    const ending = Object.keys(ENDINGS).find((each) => name.endsWith(each));
    if (ending && typeof condition === 'object') {
      return ENDINGS[ending](document[name.slice(0, -ending.length)], condition as Condition);
    }
    return document[name] === condition;
  });
}
