/*
 * Builds the chat's ready-made content: the shared files, the payloads of each kind of message,
 * and the past conversations that two patients start with. The small builders serve both the
 * stories here and the moves of the chat domain, so a change to one shows in both. A story lists
 * days and turns, and seededItems turns these into timestamped items relative to today. Addresses
 * keep the ORIGIN placeholder, as no request is at hand when a conversation is seeded.
 */
import { readFileSync } from 'node:fs';
import { ARTICLES } from '../../content/articles.ts';
import { stageOf } from '../../judgement.ts';
import type { Patient } from '../../patients.ts';
import { textPdf } from '../../pdf.ts';
import { readingsOf } from '../../readings.ts';
import { CLINICAL_ASSISTANT, DIETITIAN, DOCTOR, type Employee, fullName } from '../../staff.ts';
import { DAY } from '../../times.ts';
import { reportsOf } from '../programmes/reports.ts';
import { type Item, ORIGIN, type Payload, senderOf, timetokenAt } from './items.ts';

const picture = (name: string) => ({
  type: 'image/png',
  // Read when called, not on import. The path is relative to the working directory, so the process
  // must start in the folder that holds local-backend.
  content: () => readFileSync(`local-backend/pictures/${name}.png`),
});

/** What the chat's messages point to, by key. */
export const SHARED_FILES = {
  'FILE_UPLOAD/care-team/Meal plan.pdf': {
    type: 'application/pdf',
    content: () =>
      Buffer.from(
        textPdf([
          'Your meal plan for one day',
          '',
          'Breakfast: oatmeal with berries, or two eggs and whole-wheat toast',
          'Lunch: half a plate of vegetables, chicken or beans, one tortilla',
          'Snack: an apple with a tablespoon of peanut butter',
          'Dinner: fish, green beans and half a cup of brown rice',
          '',
          'Amy Chen, RD',
        ]),
      ),
  },
  'FILE_UPLOAD/care-team/plate.png': picture('plate'),
  'FILE_UPLOAD/care-team/class.png': picture('vegetables'),
  'FILE_UPLOAD/1001/seed/label.png': picture('label'),
};

/**
 * Taken by position: these are the first two keys of SHARED_FILES, and the next line skips them
 * for the third and fourth. A new file belongs at the end, or the names shift to other files.
 */
export const [MEAL_PLAN, PLATE] = Object.keys(SHARED_FILES);
const [, , CLASS_PICTURE, OWN_PHOTO] = Object.keys(SHARED_FILES);

export const text = (words: string): Payload => ({ type: 'text', text: words });

export function articleLink(words: string, articleId: string): Payload {
  // An unknown id falls back to the first article, so the link and its picture still belong
  // together.
  const { id, name, picture: thumbnail } = ARTICLES.find((article) => article.id === articleId) ?? ARTICLES[0];
  return {
    // Only an address with a full stop gets a preview, and "localhost" has none.
    ...text(`${words} ${ORIGIN}/pages/articles/${id}?from=care.team`),
    articleMetaData: { name, thumbnailImageUrl: `${ORIGIN}/pictures/${thumbnail}.png`, articleType: 'ARTICLE' },
  };
}

export const webLink = (words: string) => text(`${words} ${ORIGIN}/pages/clinic/flu-shots.html`);

export const activityLink = (words: string): Payload => ({
  ...text(`${words} ${ORIGIN}/pages/activities/stretching.html`),
  articleMetaData: {
    name: 'Five minutes of stretching',
    thumbnailImageUrl: `${ORIGIN}/pictures/bands.png`,
    articleType: 'ONLINE_ACTIVITY',
  },
});

export const sharedFile = (words: string, fileKey: string): Payload => ({ type: 'fileUpload', text: words, fileKey });

/**
 * A patient without reports gets a notice whose msrId is undefined, which JSON leaves out.
 */
export const reportNotice = (patient: Patient): Payload => ({
  type: 'MSR',
  text: 'Your Monthly Health Report is ready. Tap to view it.',
  msrId: reportsOf(patient)[0]?.id,
});

/**
 * The systemMsgType matters beyond display: seededItems goes by it to add the mark that the notice
 * was seen.
 */
export const classNotice = (subjectId: string, words: string): Payload => ({
  ...text(words),
  subType: 'systemMsg',
  systemMsgType: 'ONLINE_CLASS',
  subjectId,
  fileKey: CLASS_PICTURE,
});

/** No page of the app leads to the text sizes: only an announcement does. */
export const largerText = (words = ''): Payload => ({
  subType: 'systemMsg',
  systemMsgType: 'GENERAL_MESSAGE',
  title: 'Easier to read',
  text: words || 'You can make all texts in the app larger.',
  actionLabel: 'Font Size',
  actionRouteName: 'FontSize',
});

/**
 * The newest reading strictly before the given time, so that a message from six days ago doesn't
 * quote a measurement taken after it.
 */
function latestPressure(patient: Patient, before: number): Payload {
  const reading = readingsOf(patient)
    .newestFirst('BP')
    .find(({ date }) => date < before);
  // Without a reading both values are undefined here and become 0, which stageOf then judges; the
  // id and the date stay undefined.
  const [systolic = 0, diastolic = 0] = [reading?.systolic_blood_pressure, reading?.diastolic_blood_pressure].map(
    (measured) => measured?.value,
  );
  return {
    type: 'measurement',
    text: 'Care Team, please review my Blood Pressure data',
    vitalName: 'BP',
    dataId: reading?.id,
    measuredAt: reading?.date,
    unit: 'mmHg',
    severity: stageOf(systolic, diastolic),
    systolic,
    diastolic,
  };
}

function symptoms(createdAt: number): Payload {
  const day = new Date(createdAt).toLocaleDateString('en-US', { month: '2-digit', day: '2-digit', year: 'numeric' });
  // The fields follow the sentence inside the text, parted by semicolons. The createdAt there and
  // the one in the payload are the same number.
  const fields = `symptomLogId: temp-seed; createdAt: ${createdAt}; symptoms: Headache, MODERATE; Dizziness, MILD;`;
  return { type: 'symptomLog', text: `Care Team, please review my symptoms for ${day}.; ${fields}`, createdAt };
}

/**
 * 'patient' stands for the patient's own messages and null for the system; the sender's name and
 * id are filled in by seededItems.
 */
type Turn = [sender: Employee | 'patient' | null, payload: Payload];

/**
 * One object serves all the stories. That works because seededItems spreads it into a new payload
 * each time instead of changing it.
 */
const READ: Turn = ['patient', { type: 'ACK' }];

/** Days ago, and what was said then, a minute or two apart. The patient hasn't read the last day's yet. */
type Story = (patient: Patient, ago: (days: number) => number) => [days: number, ...turns: Turn[]][];

/** Half a year with her care team. */
const mariasStory: Story = (patient, ago) => [
  [
    170,
    [CLINICAL_ASSISTANT, text(`Welcome to Halvora, ${patient.firstName}! I'm Daniel. Write to us here at any time.`)],
    READ,
    ['patient', text('Thank you. When should I take my blood pressure?')],
    [CLINICAL_ASSISTANT, articleLink('Mornings and evenings, sitting down:', 'measure-blood-pressure-at-home')],
    READ,
  ],
  [
    140,
    [DIETITIAN, text("Hello, I'm Amy, your dietitian. What does a usual dinner look like at your home?")],
    READ,
    ['patient', text('Mostly rice, beans and chicken. And tortillas.')],
    [DIETITIAN, sharedFile('No need to give those up. Aim for this:', PLATE)],
    READ,
  ],
  [120, [null, classNotice('class-sleep', 'A free class: how sleep helps your heart.')]],
  [
    75,
    ['patient', text('I forgot my evening pill yesterday. Should I take two today?')],
    [DOCTOR, text('No, please never double a dose. Just take the next one as usual.')],
    READ,
    ['patient', text('All right, thank you, doctor.')],
  ],
  [
    40,
    [null, { type: 'REWARD_REDEEM', text: 'Your water bottle is on its way. It should arrive within a week.' }],
    READ,
  ],
  [
    21,
    ['patient', sharedFile('', OWN_PHOTO)],
    ['patient', text('Is this soup all right for me?')],
    [DIETITIAN, text('It has a lot of sodium. Look for one with less than 400 mg a serving.')],
    [DIETITIAN, sharedFile('Here is the plan we talked about.', MEAL_PLAN)],
    READ,
  ],
  [
    12,
    [DOCTOR, reportNotice(patient)],
    [
      DOCTOR,
      {
        ...text('Your average blood sugar was 138 mg/dL last month.'),
        msrType: 'MSR_BG',
        template: 'Your average blood sugar was %BG% %BG_UNIT% last month.',
        value: 138,
      },
    ],
    READ,
  ],
  [9, [null, classNotice('class-carbs', 'Learn to count carbohydrates with Amy.')]],
  [
    6,
    ['patient', symptoms(ago(6))],
    ['patient', latestPressure(patient, ago(6))],
    [DOCTOR, text('Thank you for telling us. Drink enough, and call if the dizziness comes back.')],
    READ,
    [CLINICAL_ASSISTANT, webLink('By the way, flu shots are in:')],
    READ,
  ],
  [
    3,
    [
      'patient',
      {
        type: 'measurements',
        text: 'Care Team, please review my Blood Sugar data',
        vitalName: 'BG',
        duration: 'TWO_WEEK',
        dateFrom: ago(16),
        dateTo: ago(3),
      },
    ],
    [DIETITIAN, articleLink('Your mornings look better. For the afternoons, try this:', 'ten-minutes-after-meals')],
    READ,
  ],
  [
    2,
    [
      'patient',
      { type: 'commentFoodLog', text: 'Care Team, I have a question about this food diary.', foodLogId: 'meal-5' },
    ],
  ],
  [
    1,
    [
      DIETITIAN,
      { type: 'foodReview', text: 'One tablespoon of peanut butter is a good measure.', foodLogId: 'meal-5' },
    ],
    [CLINICAL_ASSISTANT, text(`Good work this week, ${patient.firstName}. Do you have enough test strips?`)],
  ],
];

/**
 * The offer of larger text has no READ after it and so stays unread.
 */
const ruthsStory: Story = () => [
  [2, ['patient', text('The letters are too small for me. Can you help?')], READ],
  [1, [null, largerText()]],
];

const STORIES: Record<string, Story | undefined> = { maria: mariasStory, ruth: ruthsStory };

/** Class notices have been seen: none of them pops up. */
export function seededItems(patient: Patient): Item[] {
  // Patients without a story start with an empty conversation.
  const storyOf = STORIES[patient.username];
  if (!storyOf) return [];
  const own = { publisher: patient.memberId, userRole: 'patient', displayName: fullName(patient) };
  // Five past ten, local time, that many days ago. A story's own calls get the same value as the
  // first turn of that day, so the date in a payload fits its message.
  const ago = (days: number) => new Date(Date.now() - days * DAY).setHours(10, 5, 0, 0);
  // Nothing sorts the result: a story must list its days from the longest ago to the latest,
  // because the conversation counts on the oldest item being first and the latest last.
  return storyOf(patient, ago).flatMap(([days, ...turns]) =>
    turns.flatMap(([sender, content], index) => {
      // Turns are 100 seconds apart, so the third one of a day is at 10:08:20.
      const time = ago(days) + index * 100_000;
      // The content comes last, so a field that it sets itself wins over the sender's.
      const payload = { ...(sender === 'patient' ? own : senderOf(sender)), ...content };
      const item = { timestamp: timetokenAt(time), payload };
      // Names the notice by its timetoken, which READ doesn't do.
      const seen = { type: 'ACK', publisher: patient.memberId, subType: 'systemMsg', msgTimeToken: item.timestamp };
      // The mark follows one second after its notice, well before the next turn at 100 seconds, so
      // the order holds. Other system messages, such as the offer of larger text, get none.
      return content.systemMsgType === 'ONLINE_CLASS'
        ? [item, { timestamp: timetokenAt(time + 1000), payload: seen }]
        : [item];
    }),
  );
}
