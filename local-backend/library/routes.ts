import { type Context, Hono } from 'hono';
import { serviceTables } from '../../src/backend/serviceTables';
import { pageOf, refusal, success } from '../domain.ts';
import { patientRuleOf, type Service } from './access.ts';
import { Collection, type Document } from './documents.ts';

interface Session {
  readonly memberId: string;
  readonly staff: boolean;
}
interface Sessions {
  sessionOf(request: Request): Session | null;
}

interface Call {
  documents: Collection;
  /** Of the document that the path names. */
  id: string;
  body: Document;
  mayRead(document: Document): boolean;
}

const STANDARD: Record<string, (call: Call) => unknown> = {
  get: ({ documents, id }) => documents.get(id),
  insert: ({ documents, body }) => documents.insert(body),
  update: ({ documents, id, body }) => documents.update(id, body),
  delete: ({ documents, id }) => documents.delete(id),
  search: ({ documents, body: { filter, pageInfo, ...criteria }, mayRead }) =>
    pageOf(documents.search((filter as Document) ?? criteria).filter(mayRead), { pageInfo: pageInfo as object }),
};

const NOT_YOURS = "Another patient's record";

/**
 * Answers the standard operations of every service in the client library's tables from one store of documents. The
 * operations that only one service has are refused: mount these routes behind those of the domains that know them.
 */
export function libraryRoutes({ sessionOf }: Sessions): Hono {
  const rows = Object.entries(serviceTables).flatMap(([service, { basePath, isStandard, operations }]) => {
    const documents = new Collection();
    return Object.entries(operations).map(([name, { verb, path }]) => ({
      name,
      verb,
      path: basePath + path.replace(/\{(\w+)\}/g, ':$1'),
      answer: isStandard ? STANDARD[name] : undefined,
      rule: patientRuleOf(service as Service),
      documents,
    }));
  });
  // Those without an answer first, or a path such as /clinics/all would be taken for the id "all".
  const ordered = [...rows.filter(({ answer }) => !answer), ...rows.filter(({ answer }) => answer)];

  const routes = new Hono();
  for (const { name, verb, path, answer, rule, documents } of ordered) {
    routes.on(verb, path, async (context) => {
      const session = sessionOf(context.req.raw);
      if (!session) return refusal(context, 401, 'Session invalid or expired');
      const { staff, memberId } = session;
      if (!staff && (!rule || (answer && !rule.operations.includes(name)))) return refusal(context, 403, 'Staff only');
      const ids = context.req.param() as Record<string, string>;
      if (!staff && (ids.memberId ?? ids.patientId ?? memberId) !== memberId) return refusal(context, 403, NOT_YOURS);
      if (!answer) return refusal(context, 501, `The local back end has no ${verb} ${path}`);
      const sent = await bodyOf(context);
      if (!sent) return refusal(context, 400, 'The body is no document');

      const [id = String(sent.id ?? documents.onlyId)] = Object.values(ids);
      const mayRead = (document: Document) => staff || !rule?.ownerOf || rule.ownerOf(document) === memberId;
      const body = name === 'insert' && !staff ? { memberId, ...sent } : sent;
      // A document is the patient's own before the operation, and after it.
      const stored = name === 'insert' || name === 'search' ? undefined : documents.get(id);
      const touched = stored ? [stored, { ...stored, ...body }] : name === 'insert' ? [body] : [];
      if (!touched.every(mayRead)) return refusal(context, 403, NOT_YOURS);

      const data = answer({ documents, id, body, mayRead });
      if (data) return success(context, data);
      return name === 'insert' ? refusal(context, 409, 'The id is taken') : refusal(context, 404, 'Not found');
    });
  }
  return routes;
}

async function bodyOf(context: Context): Promise<Document | null> {
  const text = await context.req.text();
  try {
    const body: unknown = JSON.parse(text || '{}');
    return typeof body === 'object' && !Array.isArray(body) ? (body as Document | null) : null;
  } catch {
    return null;
  }
}
