import { type Context, Hono } from 'hono';
import { serviceTables } from '../../src/backend/serviceTables';
import { pageOf, refusal, success } from '../domain.ts';
import { Collection, type Document } from './documents.ts';

interface Session {
  readonly memberId: string;
  readonly staff: boolean;
}
interface Sessions {
  sessionOf(request: Request): Session | null;
}

/** The standard operations, on the document that the path names. */
const STANDARD: Record<string, (documents: Collection, id: string, body: Document) => unknown> = {
  get: (documents, id) => documents.get(id),
  insert: (documents, _, body) => documents.insert(body),
  update: (documents, id, body) => documents.update(id, body),
  delete: (documents, id) => documents.delete(id),
  search: (documents, _, { filter, pageInfo, ...criteria }) =>
    pageOf(documents.search((filter as Document) ?? criteria), { pageInfo: pageInfo as object }),
};

/**
 * Answers the standard operations of every service in the client library's tables from one store of documents. The
 * operations that only one service has are refused: mount these routes behind those of the domains that know them.
 */
export function libraryRoutes({ sessionOf }: Sessions): Hono {
  const rows = Object.values(serviceTables).flatMap(({ basePath, isStandard, operations }) => {
    const documents = new Collection();
    return Object.entries(operations).map(([name, { verb, path }]) => ({
      verb,
      path: basePath + path.replace(/\{(\w+)\}/g, ':$1'),
      answer: isStandard ? STANDARD[name] : undefined,
      basePath,
      documents,
    }));
  });
  // Those without an answer first, or a path such as /clinics/all would be taken for the id "all".
  const ordered = [...rows.filter(({ answer }) => !answer), ...rows.filter(({ answer }) => answer)];

  const routes = new Hono();
  for (const { verb, path, answer, basePath, documents } of ordered) {
    routes.on(verb, path, async (context) => {
      const session = sessionOf(context.req.raw);
      if (!session) return refusal(context, 401, 'Session invalid or expired');
      const ids = context.req.param() as Record<string, string>;
      const reason = session.staff ? undefined : closedTo(session, basePath, ids);
      if (reason) return refusal(context, 403, reason);
      if (!answer) return refusal(context, 501, `The local back end has no ${verb} ${path}`);
      const body = await bodyOf(context);
      if (!body) return refusal(context, 400, 'The body is no document');
      const [id = String(body.id ?? documents.onlyId)] = Object.values(ids);
      const data = answer(documents, id, body);
      if (data) return success(context, data);
      return answer === STANDARD.insert ? refusal(context, 409, 'The id is taken') : refusal(context, 404, 'Not found');
    });
  }
  return routes;
}

/** Why a patient may not call an operation, if so. */
function closedTo({ memberId }: Session, basePath: string, ids: Record<string, string>) {
  if (basePath === serviceTables.internal.basePath) return 'Staff only';
  const patient = ids.memberId ?? ids.patientId ?? (basePath === serviceTables.patient.basePath ? ids.id : undefined);
  return patient !== undefined && patient !== memberId ? "Another patient's record" : undefined;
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
