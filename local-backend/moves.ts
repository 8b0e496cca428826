import { Hono } from 'hono';
import { type Domain, originOf, Refused, type Services } from './domain.ts';

/** Lists the moves of all domains, and makes one: `curl localhost:4200/local/moves/expire -d '{"patient":"maria"}'`. */
export function moveRoutes(domains: Domain[], services: Services) {
  const moves = domains
    .flatMap((domain) => Object.entries(domain.moves ?? {}))
    .flatMap(([heading, list]) => list.map((move) => ({ heading, ...move })));

  return new Hono()
    .get('/', (context) => context.json(moves))
    .post('/:name', async (context) => {
      const chosen: { patient?: string; text?: string } = JSON.parse((await context.req.text()) || '{}');
      const { patient: username = services.patients[0].username, text = '' } = chosen;
      const move = moves.find(({ name }) => name === context.req.param('name'));
      const patient = services.patients.find((each) => each.username === username);
      if (!move || !patient) return context.text(move ? 'No such patient' : 'No such move', 404);
      try {
        const outcome = await move.run({ patient, text, services, origin: originOf(context) });
        return context.text(typeof outcome === 'string' ? outcome : 'Done');
      } catch (error) {
        return context.text((error as Error).message, error instanceof Refused ? 400 : 500);
      }
    });
}
