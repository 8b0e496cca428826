import { ARTICLES } from '../content/articles.ts';
import type { Domain, Move, Services } from '../domain.ts';
import { keptFor } from '../patients.ts';
import { reportsOf } from './programmes/reports.ts';

/** In the shape that iOS hands to the app. */
export interface Push {
  message?: string;
  data: Record<string, unknown>;
  userInteraction: boolean;
}

/** What the push service hasn't delivered yet. The page around the phone fetches it and hands it to the app. */
export const pushesOf = keptFor((_services: Services) => [] as Push[]);

/** Tells the app, without a word to the patient, to load something anew. */
export const pushNotice = (services: Services, title: string, details = {}) =>
  void pushesOf(services).push({ data: { title, ...details }, userInteraction: false });

type Fields = (chosen: Parameters<Move['run']>[0]) => Record<string, unknown>;

/** A notification that the patient taps. */
const tapped = (name: string, label: string, message: string, fields: Fields): Move => ({
  name: `push-${name}`,
  label,
  run: (chosen) =>
    void pushesOf(chosen.services).push({ message, data: { aps: fields(chosen) }, userInteraction: true }),
});

export const pushes: Domain = {
  site(app, services) {
    app.delete('/local/pushes', (context) => context.json(pushesOf(services).splice(0)));
  },

  moves: {
    'Notifications, tapped': [
      tapped('chat', 'New message', 'You have a new message!', () => ({})),
      tapped('article', 'Article', 'A new article for you', ({ origin }) => ({
        messageType: 'Articles',
        linkUrl: `${origin}/pages/articles/${ARTICLES[0].id}`,
        alert: { title: ARTICLES[0].name },
      })),
      tapped('report', 'Monthly report', 'Your monthly report is ready', ({ patient }) => ({
        messageType: 'MSR',
        msrId: reportsOf(patient)[0]?.id,
      })),
      tapped('medication', 'Medication', 'Time for your medication', () => ({
        messageType: 'MEDICATION_REMINDER',
        scheduledTs: String(new Date().setHours(8, 0, 0, 0)),
      })),
      tapped('measure', 'Time to measure', 'Time to measure', () => ({ messageType: 'MEASUREMENT_REMINDER' })),
      tapped('consent', 'Consent form', 'Please sign the consent form', () => ({ messageType: 'CONSENT_FORM' })),
      tapped('new-app', 'New app', 'The new app is here', () => ({ messageType: 'APP_UPDATE' })),
    ],
  },
};
