/*
 * Builds the strands for the food diary and the symptom log, which differ only in the Journal that
 * each hands to strandOf. Playing the log move dispatches an entry with a unique name and records
 * it in a list. That name is then looked for in requests, in the app's state and in the back end's
 * records. The watch compares the list with the running app and remembers which entries were given
 * up; the check counts the copies that arrived.
 */
import * as diary from '#/features/food/foodDiarySlice';
import * as symptomLog from '#/features/symptoms/symptomLogSlice';
import { putFile } from '#/platform/doubles/files';
import { CAMERA_FOLDER } from '#/platform/filePaths';
import type { AppState, PlainAction, Thunk } from '#/store/store';
import { storedFile } from '../../../local-backend/domains/files';
import { mealsOf } from '../../../local-backend/domains/food';
import { symptomLogsOf } from '../../../local-backend/domains/symptoms';
import type { Patient } from '../../../local-backend/patients';
import type { Strand } from './history';
import type { Phone, Pledge, World } from './world';

interface Journal {
  key: 'foodDiary' | 'symptomLog';
  /** Parts of the requests that create an entry, and of those that list them. */
  create: RegExp;
  list: RegExp;
  paths: string[];
  add(name: string): PlainAction;
  load(): Thunk<Promise<void>>;
  shown(state: AppState): unknown[];
  /** The names of the entries that the back end has, whole. */
  arrived(patient: Patient): string[];
}

interface Logged {
  patient: Patient;
  name: string;
  pledge: Pledge;
  phone: Phone;
  clearings: number;
  /** A sign-out empties the queue. */
  isGivenUp?: boolean;
  /** It went out when the app couldn't find out whether it had gone before. */
  mayBeDoubled?: boolean;
}

/** An entry is on the phone until the back end has it, and arrives once, under its own patient. */
function strandOf(world: World, journal: Journal): ReturnType<Strand> {
  const logged: Logged[] = [];

  let isSearchRefused = false;
  world.onExchange(({ request, answer }) => {
    if (answer && journal.list.test(request)) isSearchRefused ||= /Refused|"code":[45]/.test(answer);
    // The space that ends a create pattern matches the gap between address and body, so
    // "food-log/search" doesn't pass for a new entry.
    const sent = !answer && journal.create.test(request) && logged.find(({ name }) => request.includes(name));
    if (!sent) return;
    sent.mayBeDoubled ||= isSearchRefused;
    // Reached only when a logged entry leaves, so one refused search excuses just the first entry
    // sent after it.
    isSearchRefused = false;
  });

  function add() {
    // The full stop keeps names apart: "foodDiary 1." isn't found inside "foodDiary 11.".
    const name = `${journal.key} ${logged.length + 1}.`;
    world.dispatch(journal.add(name));
    logged.push({
      patient: world.patient as Patient,
      name,
      pledge: world.pledge(name),
      phone: world.phone,
      clearings: world.clearings(),
    });
    return name;
  }

  function faultNow(entry: Logged) {
    const { patient, name, pledge, phone, clearings } = entry;
    const isTheirs = world.state.auth.user.username === patient.username;
    const isShown = JSON.stringify(journal.shown(world.state)).includes(name);
    if (isShown && world.patient && !isTheirs) return `${name} is shown to ${world.patient.username}`;
    // The other phone's queue can't be seen from here, so the entry is judged again once its own
    // phone is back in use.
    if (phone !== world.phone) return [];
    // Stays set: when the patient signs in again, the emptied queue still doesn't count as a loss.
    entry.isGivenUp ||= !isTheirs || clearings !== world.clearings() || world.hasUnreadStorage;
    if (isShown) return [];
    return pledge.isOwed && !entry.isGivenUp && !journal.arrived(patient).includes(name) ? `${name} is lost` : [];
  }

  // No copy at all is only counted, not reported, since faultNow looks for losses while the app
  // runs. Two copies are a fault unless a refused search came before a sending.
  function faultInTheEnd({ patient, name, mayBeDoubled }: Logged) {
    const copiesWith = (holder: Patient) => journal.arrived(holder).filter((each) => each === name).length;
    world.count(`${journal.key}: ${copiesWith(patient) > 0 ? 'arrived' : 'left behind at a sign-out'}`);
    if (world.patients.some((other) => other !== patient && copiesWith(other))) return `${name} is another patient’s`;
    return copiesWith(patient) > 1 && !mayBeDoubled ? `${name} has arrived ${copiesWith(patient)} times` : [];
  }

  // A move needs a signed-in patient and no open alert, which is what lets add treat world.patient
  // as present.
  const isPossible = () => Boolean(world.patient);
  return {
    paths: journal.paths,
    keys: [journal.key],
    moves: [
      { name: 'log', weight: 6, isPossible, play: add },
      { name: `open ${journal.key}`, weight: 1, isPossible, play: () => void world.dispatch(journal.load()) },
    ],
    watch: () => logged.flatMap(faultNow),
    check: () => logged.flatMap(faultInTheEnd),
  };
}

/**
 * The time comes from the phone's clock, so it can be wrong by as much as the clock is.
 */
const made = (name: string) => ({ tempId: `temp-${name}`, createdAt: Date.now() });

export const meals: Strand = (world) =>
  strandOf(world, {
    key: 'foodDiary',
    create: /food-log |createFoodLog/,
    list: /food-log\/search|foodLogList/,
    paths: world.isHV ? ['food-log', 'file-manager/upload'] : ['createFoodLog', 'foodLogList'],
    add(note) {
      // The name brings its own full stop: "foodDiary 1." gives "foodDiary 1.jpg".
      const link = `${CAMERA_FOLDER}${note}jpg`;
      // The file has to exist before the entry is dispatched. Its bytes are the name, so a meal
      // whose picture isn't stored decodes to an empty text and doesn't count as arrived.
      putFile(link, new TextEncoder().encode(note));
      const images = [{ fileKey: null, link, thumbnailLink: link }];
      return { type: 'FOOD_DIARY::ADD_OFFLINE_ENTRY', entry: { ...made(note), mealType: 'lunch', note, images } };
    },
    load: diary.load,
    shown: diary.foodDiaryAllEntriesSelector,
    // A meal's picture holds its name.
    arrived: (patient) =>
      mealsOf(patient).map(({ images }) =>
        new TextDecoder().decode(storedFile(world.backend.services, images[0].fileKey)?.content),
      ),
  });

export const symptoms: Strand = (world) =>
  strandOf(world, {
    key: 'symptomLog',
    create: /symptom-logs /,
    list: /symptom-logs\/list/,
    paths: ['symptom-logs'],
    add: (name) => ({
      type: 'SYMPTOM_LOG::ADD_OFFLINE_LOG',
      log: { ...made(name), symptomsWithSeverity: { [`added_${name}`]: 'SEVERE' as const } },
    }),
    load: symptomLog.load,
    shown: symptomLog.symptomLogsAllEntriesSelector,
    // A log without a manual symptom gives an empty text, which equals no entry's name.
    arrived: (patient) => symptomLogsOf(patient).map(({ symptomList }) => symptomList[0].manualSymptom ?? ''),
  });
