/*
 * Tells the app what is set up for it: update offers, the move to a successor app, dynamic
 * settings and a place for feedback. The moves write small records, and the routes read them
 * whenever the app asks, so nothing is pushed from here. The offered version is kept once for the
 * whole back end and shared with the device routes, while the successor's switches and address are
 * kept for each patient.
 */
import { type Domain, listPage, type Move, originOf, type Services, success } from '../domain.ts';
import { perPatient } from '../patients.ts';
import { latestApp, PRESENT_APP } from './devices.ts';

const DYNAMIC_CONFIGS = [
  { id: 'config-1', configKey: 'AAPP_TRIAGE_TEST', value: '99999' },
  { id: 'config-2', configKey: 'AAPP_CHAT_MESSAGE_SOURCE', value: 'CHS' },
  { id: 'config-3', configKey: 'AAPP_NOTIFICATION_CONNECTION_TYPE', value: 'CHS' },
];

/** What the back end says of the app's successor to a patient. */
export const successorApp = perPatient(() => ({ showPopUp: false, showBlocker: false, forceBlocker: false }));

/** Where the new app and its questions are said to be, in place of this back end's own pages. */
const namedAddress = perPatient(() => ({ address: '' }));

/** The stars and words that patients gave the app. */
export const feedbackOf = perPatient(() => [] as object[]);

/**
 * Builds a move that changes the version record for all patients. Only the number and the force
 * flag are replaced; title and description stay. With no text, the version becomes 2.0.0.
 */
const release = (name: string, label: string, forceUpdate: boolean): Move => ({
  name,
  label,
  field: 'Version (2.0.0)',
  run: ({ services, text }) => {
    Object.assign(latestApp(services), { latestVersion: text || '2.0.0', forceUpdate });
    return 'The app asks when its home tab comes to the front';
  },
});

/**
 * Builds a move that puts the patient's app into one state. The sentence in told depends on which
 * route reports the switch, as the app asks them at different moments.
 */
const successorMove = (
  name: string,
  label: string,
  switches: object,
  told = 'its home tab comes to the front',
): Move => ({
  name,
  label,
  run: ({ patient }) => {
    // All three switches go off before the given ones go on, so states don't add up: an invitation
    // followed by a hold leaves only forceBlocker true. Lifting passes no switches and so leaves
    // all three false.
    Object.assign(successorApp(patient), { showPopUp: false, showBlocker: false, forceBlocker: false }, switches);
    return `The app asks when ${told}`;
  },
});

/**
 * Copies the starting values back over the shared record. The void drops what Object.assign
 * returns, so the move that calls this has no result to show.
 */
const withdrawUpdate = (services: Services) => void Object.assign(latestApp(services), PRESENT_APP);

export const configuration: Domain = {
  restart: withdrawUpdate,

  moves: {
    'Updates and the new app': [
      release('update-optional', 'Offer an update', false),
      release('update-forced', 'Demand an update', true),
      { name: 'update-withdraw', label: 'Withdraw the update', run: ({ services }) => withdrawUpdate(services) },
      successorMove('new-app-invite', 'Invite to the new app', { showPopUp: true }),
      successorMove('new-app-block', 'End this app for good', { showBlocker: true }),
      successorMove('new-app-hold', 'Hold the app', { forceBlocker: true }, 'it returns from the background'),
      successorMove('new-app-lift', 'Let it go on', {}, 'it returns from the background'),
      {
        name: 'new-app-address',
        label: 'Move the new app there',
        field: 'Address',
        // The address is stored as it was typed; an empty one brings back this back end's own
        // pages.
        run: ({ patient, text }) => {
          namedAddress(patient).address = text;
          return 'The app asks when its home tab comes to the front';
        },
      },
    ],
  },

  site(app, services) {
    // The app store's own service.
    app.get('/store/lookup', (context) =>
      context.json({
        results: [{ version: latestApp(services).latestVersion, trackViewUrl: `${originOf(context)}/pages/store` }],
      }),
    );
  },

  rest(routes, { patientOf }) {
    // Tells only of the invitation and the final block. The hold, forceBlocker, goes out with
    // /server-info/mobile.
    routes.post('/phone-report-info/:memberId/check-download-new-app', (context) => {
      const { showPopUp, showBlocker } = successorApp(patientOf(context));
      return success(context, { showPopUp, showBlocker });
    });
    routes.post('/server-info/mobile', (context) => {
      const origin = originOf(context);
      // One named address takes the place of both store links and the questions page alike. The
      // logo still comes from this back end.
      const { address } = namedAddress(patientOf(context));
      return success(context, {
        appLogoUrl: `${origin}/pictures/new-app.png`,
        androidAppStoreUrl: address || `${origin}/pages/new-app`,
        iosAppStoreUrl: address || `${origin}/pages/new-app`,
        learnMoreUrl: address || `${origin}/pages/tovic-faqs`,
        popUpTitle: 'The new Halvora app is here',
        popUpMessage: 'Same care team, same readings, easier to use. Your data moves with you.',
        blockerTitle: 'Please move to the new Halvora app',
        blockerMessage: 'This app has reached its end. Install the new app to keep measuring.',
        supportPhone: { countryCode: '1', phoneNumber: '8005550142' },
        forceBlocker: successorApp(patientOf(context)).forceBlocker,
      });
    });
  },

  graphql: (_services, patient) => ({
    getSystemDynamicConfigs: (args) =>
      listPage(DYNAMIC_CONFIGS, args, (config) => ({ __typename: 'DynamicConfig', ...config })),
    createFeedback: ({ feedback, rating }) => {
      // Without a patient nothing is stored and the answer is null.
      if (!patient) return null;
      feedbackOf(patient).push({ feedback, rating });
      return { feedback, rating, member: { profile: { fullName: `${patient.firstName} ${patient.lastName}` } } };
    },
  }),
};
