/*
 * Serves a patient's chat: reading the history, publishing a message and handing out the names and
 * keys for the messaging service. Published messages and those of the moves both end in post,
 * which stamps the item, appends it to the one conversation and tells the listeners. Requests over
 * HTTP pass through asked first, which ties what they name to the patient who sends them.
 * Addresses in messages hold a placeholder until a request's origin is known.
 */
import type { Context } from 'hono';
import { type Domain, type Move, originOf, Refused, success } from '../domain.ts';
import { type Patient, perPatient } from '../patients.ts';
import { CLINICAL_ASSISTANT, DIETITIAN, DOCTOR, type Employee } from '../staff.ts';
import { conversationOf, post, postAs } from './chat/conversation.ts';
import { ORIGIN, type Payload, withOrigin } from './chat/items.ts';
import { authKeyOf, noticeChannelOf, teamChannelOf } from './chat/messagingService.ts';
import * as seed from './chat/seed.ts';
import { namesForeignFile, storeFile } from './files.ts';
import { reviewLatestMeal } from './food.ts';

/** The channels that carry a patient's notices; tests empty the list. */
export const noticeChannelsOf = perPatient((patient) => [noticeChannelOf(patient)]);

/**
 * Builds a move that posts one message to the patient. An empty text reaches `write` as it is, and
 * each writer puts its own default in its place.
 */
const teamMove = (
  name: string,
  label: string,
  sender: Employee | null,
  write: (text: string, patient: Patient) => Payload,
): Move => ({
  name: `chat-${name}`,
  label,
  field: 'Text (optional)',
  // The origin is filled in before the message is stored, since listeners and subscribers get the
  // stored payload as it stands.
  run: ({ patient, text, origin }) => void postAs(patient, sender, withOrigin(write(text, patient), origin)),
});

function foodReview(text: string, patient: Patient): Payload {
  // The same words go to the meal's review and into the message, and the id that comes back ties
  // the message to that meal.
  const words = text || 'A well-balanced meal. Keep it up!';
  return { type: 'foodReview', foodLogId: reviewLatestMeal(patient, words).id, text: words };
}

const announcement = (text: string): Payload => ({
  subType: 'systemMsg',
  systemMsgType: 'GENERAL_MESSAGE',
  title: 'Free classes this month',
  text: text || 'Our dietitians teach short classes that you can join from home.',
  bigPictureUrl: `${ORIGIN}/pictures/dietitian.png`,
  actionLabel: 'Virtual Class',
  actionRouteName: 'OnlineClass',
});

/** The chat service: the history, publishing, and the patient's identity at the messaging service. */
export const chat: Domain = {
  site(app, services) {
    for (const [key, { content, type }] of Object.entries(seed.SHARED_FILES)) {
      // The copy matters: a small Buffer can be a view into a larger shared block, and its own
      // `.buffer` would then hold foreign bytes as well.
      storeFile(services, key, new Uint8Array(content()).buffer, type);
    }

    // Reads the body and checks the owner in one step. `namedIn` picks the ids that the body
    // names; one that is missing is undefined and gets refused like a wrong one. Without `namedIn`
    // nothing is compared.
    async function asked<T>(context: Context, namedIn: (body: T) => unknown[] = () => []) {
      const patient = services.patientOf(context);
      const body = await context.req.json<T>();
      if (namedIn(body).some((id) => id !== patient.memberId)) throw new Refused("Another patient's conversation", 403);
      return { patient, ...body };
    }

    app.post('/chs/history', async (context) => {
      type Query = { patientIds: string[]; fromtimestamp?: string; count: number };
      const { patient, fromtimestamp, count } = await asked<Query>(context, ({ patientIds }) => patientIds);
      const { items } = conversationOf(patient);
      // Timetokens compare as text because they have the same number of digits. The item at
      // `fromtimestamp` itself is included.
      const before = fromtimestamp ? items.filter(({ timestamp }) => timestamp <= fromtimestamp) : items;
      // Takes the newest `count` items and turns them round: of five items, a count of 2 gives the
      // fifth and then the fourth. withOrigin works on a JSON copy, so the stored items keep their
      // placeholder.
      const messages = withOrigin(before.slice(-count).reverse(), originOf(context));
      return context.json(messages.length > 0 ? [{ patientId: patient.memberId, messages }] : []);
    });

    app.post('/chs/notificationChannelGroup', async (context) => {
      const { patient } = await asked<object>(context);
      return success(context, { channels: noticeChannelsOf(patient), group: `group-${patient.memberId}` });
    });

    app.post('/chs/publish', async (context) => {
      type Published = { channel: string; payload: string };
      // The payload is JSON text inside the JSON body. Both the channel and the publisher within
      // that text must be the patient's memberId.
      const { patient, payload: written } = await asked<Published>(context, ({ channel, payload }) => [
        channel,
        JSON.parse(payload).publisher,
      ]);
      const payload: Payload = JSON.parse(written);
      // Comes before post, so that a message with a foreign file never enters the history.
      if (namesForeignFile(payload.fileKey, patient, services)) throw new Refused("Another patient's file", 403);
      // The client gets the stored item's timestamp, the same one that history and subscriptions
      // show.
      return success(context, { timetoken: post(patient, payload).timestamp });
    });
  },

  graphql: (_services, patient) => ({
    getUserChatInfo: () =>
      patient && {
        __typename: 'UserChatInfo',
        userChatId: patient.memberId,
        publishKey: 'local-publish-key',
        subscribeKey: 'local-subscribe-key',
        authKey: authKeyOf(patient),
        cipherKey: null,
        channels: [
          {
            __typename: 'ChatChannel',
            teamId: 'team-1',
            name: teamChannelOf(patient),
            description: 'Pelbrook Family Clinic',
          },
        ],
      },
  }),

  moves: {
    Chat: [
      teamMove('message', 'Send a message', CLINICAL_ASSISTANT, (text) => seed.text(text || 'How are you today?')),
      teamMove('link', 'Send a link', CLINICAL_ASSISTANT, (text) => seed.webLink(text || 'Flu shots are in:')),
      teamMove('article', 'Send an article', DIETITIAN, (text) =>
        seed.articleLink(text || 'This may help:', 'smart-snacks'),
      ),
      teamMove('activity', 'Send an online activity', DIETITIAN, (text) => seed.activityLink(text || 'Join in:')),
      teamMove('file', 'Send a document', DIETITIAN, (text) => seed.sharedFile(text || 'Your plan.', seed.MEAL_PLAN)),
      teamMove('picture', 'Send a picture', DIETITIAN, (text) => seed.sharedFile(text || 'Aim for this.', seed.PLATE)),
      teamMove('food-review', 'Review the latest meal', DIETITIAN, foodReview),
      {
        name: 'chat-report',
        label: 'Send the monthly report',
        // Takes no text and fills in no origin, as the report's notice has fixed words and holds
        // no address.
        run: ({ patient }) => void postAs(patient, DOCTOR, seed.reportNotice(patient)),
      },
      teamMove('class', 'Announce a class', null, (text) =>
        seed.classNotice('class-cooking', text || 'Cook along with Amy, with herbs in place of salt.'),
      ),
      teamMove('announcement', 'Make an announcement', null, announcement),
      teamMove('larger-text', 'Offer larger text', null, seed.largerText),
    ],
  },
};
