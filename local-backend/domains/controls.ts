/*
 * Lets tests and people steer the back end while it runs, through plain HTTP routes and through
 * moves. Both reach the same services, so a fault added by a route can be ended by a move and the
 * other way round.
 */
import type { Domain, Move } from '../domain.ts';
import type { Fault } from '../faults.ts';
import { DEMO_PASSWORD } from '../patients.ts';

/**
 * Builds a move that adds one fault for the typed path. The fault callback gets the text
 * unchanged, and the added fault joins those already set.
 */
const faultMove = (name: string, label: string, fault: (path: string) => Fault): Move => ({
  name,
  label,
  field: 'Path (empty: every one)',
  run: ({ text, services }) => services.faults.add(fault(text)),
});

/** What tests and the curious steer the back end itself with: `curl -X POST localhost:4200/local/expire`. */
export const controls: Domain = {
  site(app, services) {
    app.get('/local/messages', (context) => context.json(services.messages));
    app.get('/local/patients', (context) => {
      // Not the passwords that patients have chosen since.
      const patients = services.patients.map(({ password, ...patient }) => patient);
      return context.json({ patients, password: DEMO_PASSWORD });
    });
    app.post('/local/faults', async (context) => {
      services.faults.add(await context.req.json());
      return context.text('ok');
    });
    app.delete('/local/faults', (context) => {
      services.faults.clear();
      return context.text('ok');
    });
    // Called without a patient here, whereas the move below passes the one it is run for.
    app.post('/local/expire', (context) => {
      services.expireSessions();
      return context.text('ok');
    });
  },

  moves: {
    'Network and sessions': [
      faultMove('refuse', 'Refuse requests', (path) => ({ kind: 'refuse', path })),
      faultMove('delay', 'Answer 5 s late', (path) => ({ kind: 'delay', path, milliseconds: 5000 })),
      faultMove('drop', 'Lose the connection', (path) => ({ kind: 'drop', path })),
      { name: 'mend', label: 'End all faults', run: ({ services }) => services.faults.clear() },
      { name: 'expire', label: 'End the session', run: ({ services, patient }) => services.expireSessions(patient) },
    ],
  },
};
