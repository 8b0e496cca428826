import { type Domain, listPage, originOf, success } from '../domain.ts';
import { perPatient } from '../patients.ts';

const DYNAMIC_CONFIGS = [
  { id: 'config-1', configKey: 'AAPP_TRIAGE_TEST', value: '99999' },
  { id: 'config-2', configKey: 'AAPP_CHAT_MESSAGE_SOURCE', value: 'CHS' },
  { id: 'config-3', configKey: 'AAPP_NOTIFICATION_CONNECTION_TYPE', value: 'CHS' },
];

/** What the back end says of the app's successor to a patient; tests turn the switches. */
export const successorApp = perPatient(() => ({ showPopUp: false, showBlocker: false, forceBlocker: false }));

/** The stars and words that patients gave the app. */
export const feedbackOf = perPatient(() => [] as object[]);

export const configuration: Domain = {
  rest(routes, { patientOf }) {
    routes.post('/phone-report-info/:memberId/check-download-new-app', (context) => {
      const { showPopUp, showBlocker } = successorApp(patientOf(context));
      return success(context, { showPopUp, showBlocker });
    });
    routes.post('/server-info/mobile', (context) => {
      const origin = originOf(context);
      return success(context, {
        appLogoUrl: `${origin}/pictures/logo.png`,
        androidAppStoreUrl: `${origin}/pages/store`,
        iosAppStoreUrl: `${origin}/pages/store`,
        learnMoreUrl: `${origin}/pages/new-app`,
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
      if (!patient) return null;
      feedbackOf(patient).push({ feedback, rating });
      return { feedback, rating, member: { profile: { fullName: `${patient.firstName} ${patient.lastName}` } } };
    },
  }),
};
