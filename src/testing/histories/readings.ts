import { isDeepStrictEqual } from 'node:util';
import { utcText } from '#/api/parsers/measurementRequests';
import { SUPPORTED_VITAL_GROUPS } from '#/devices/knowledgeBase';
import { OmronBridge } from '#/devices/omronBridge';
import type { ScaleMemoryItem } from '#/devices/sessions/wl4/wl4State';
import { backToHomePage, selectVitalGroup, submitNewMeasurement } from '#/measurement/form/measureFormSlice';
import { uploadAllExceptDeselected } from '#/measurement/readings/deviceMemory';
import { submitEdits } from '#/measurement/readings/editQueues';
import { loadMeasurements } from '#/measurement/readings/loading';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import type { Patient } from '../../../local-backend/patients';
import { readingsOf, type StoredReading } from '../../../local-backend/readings';
import { bloodSugar, pressure } from '../measureFormTesting';
import { type Change, EDITS } from './edits';
import type { Strand } from './history';
import type { Phone, Pledge } from './world';

const GROUPS = ['BP', 'BG', 'HS'] as const;
type Group = (typeof GROUPS)[number];

interface Taken {
  patient: Patient;
  group: Group;
  name: string;
  /** Tells it from all others: see `markOf`. */
  mark: string;
  /** Every time that it has had. */
  times: number[];
  /** None for a weight that waits for the patient's choice. */
  pledge?: Pledge;
  /** How often the patient has chosen it: a scale hands it out again, on either phone. */
  choices: number;
  /** By kind, the latest last. */
  edits: Record<string, (Pledge & Pick<Change, 'stored'> & { phone: Phone })[]>;
  /** It went out when the app couldn't find out whether it had gone before. */
  mayBeDoubled?: boolean;
}

/** A weight's time can be changed, so each has a value of its own. The others' values are often the same. */
const markOf = (time: number, kilograms?: number) =>
  kilograms ? `${Math.round(kilograms)} kg` : `${Math.floor(time / 1000)} s`;

/** No text in storage is this one. */
const UNMARKED = '\0';

const has = (copy: StoredReading, stored: Partial<StoredReading>) => isDeepStrictEqual(copy, { ...copy, ...stored });

/** Every reading that the app accepted arrives once, under its own patient, with the last of each kind of change. */
export const readings: Strand = (world) => {
  const { chance, isHV } = world;
  const taken: Taken[] = [];
  for (const patient of world.patients) readingsOf(patient).list.length = 0;

  let isSearchRefused = false;
  world.onExchange(({ request, answer }) => {
    if (/measurement\/search|resultList/.test(request) && answer) isSearchRefused ||= answer.includes('Refused');
    if (answer || !/measurement(\/insert-from-app)? |insert(BP|BG|HS)/.test(request)) return;
    const sent = taken.find(({ times }) => times.some((time) => request.includes(isHV ? utcText(time) : `${time}`)));
    if (sent && isSearchRefused) sent.mayBeDoubled = true;
    isSearchRefused = false;
  });

  /** Each patient's own devices never empty their memory: they may hand out all of it once more. */
  const monitors = new Map(world.patients.map((patient) => [patient, [] as object[]]));
  const scales = new Map(world.patients.map((patient) => [patient, [] as ScaleMemoryItem[]]));

  const addressOf = (device: string) => `${device} of ${world.patient?.username}`;

  function handOut<T>(memories: Map<Patient, T[]>, news: T[]) {
    const memory = memories.get(world.patient as Patient) ?? [];
    const handedOut = chance.happens(0.7) ? [...memory, ...news] : news;
    world.count('readings handed out by a memory again', handedOut.length - news.length);
    world.count('readings from a memory', news.length);
    memory.push(...news);
    return handedOut;
  }

  /** A second that no other reading has, though the phone's clock may have been set back. */
  function freshSecond() {
    do world.skip(1000);
    while (taken.some(({ times }) => times.some((time) => markOf(time) === markOf(Date.now()))));
    return Date.now();
  }

  const takenAs = ({ measuredAt, vitals }: MeasurementRecord) =>
    taken.find(({ mark }) => mark === markOf(measuredAt, vitals.weight));
  const shown = () =>
    GROUPS.flatMap((group) => {
      const { offlineMeasurements, measurements } = world.state.measurements[group];
      return [...offlineMeasurements, ...measurements];
    });
  const offered = () => world.state.measurements.HS.offlineMeasurementsFromDevice;
  const onItsPages = () => world.state.measureForm.cachedNewMeasurement.vitalGroup?.name as Group | undefined;

  function accept(group: Group, time: number, pledge?: Pledge, kilograms?: number) {
    const name = `${group} ${taken.length + 1}`;
    const mark = markOf(time, kilograms);
    taken.push({ patient: world.patient as Patient, group, name, mark, times: [time], pledge, choices: 0, edits: {} });
    return name;
  }

  function submit() {
    const group = onItsPages() ?? 'BP';
    world.dispatch(submitNewMeasurement(group));
    world.dispatch(backToHomePage(group));
  }

  function measure() {
    const group = chance.pick(['BP', 'BG'] as const);
    freshSecond();
    world.dispatch(selectVitalGroup(SUPPORTED_VITAL_GROUPS.find(({ name }) => name === group) ?? null));
    world.dispatch(group === 'BP' ? pressure(chance.pick([121, 185]), 79) : bloodSugar(chance.pick([97, 143])));
    const { tempId = '', measuredAt = 0 } = world.state.measureForm.cachedNewMeasurement;
    const name = accept(group, measuredAt, world.pledge(tempId));
    if (chance.happens(0.7)) submit();
    return name;
  }

  function emptyMonitor() {
    const { DATA, MEASUREMENT_INFO, DATA_TIME_STAMP, DATA_SYSTOLIC, DATA_DIASTOLIC, DATA_PULSE_RATE } = OmronBridge;
    const times = [freshSecond(), freshSecond()];
    const news = times.map((time) => ({
      [DATA_TIME_STAMP]: time,
      [DATA_SYSTOLIC]: 121,
      [DATA_DIASTOLIC]: 79,
      [DATA_PULSE_RATE]: 66,
    }));
    world.dispatch({
      type: 'MEASURE_WITH_BP7250::OFFLINE_MEASUREMENT_RESULT',
      vitalGroupName: 'BP',
      model: 'BP7250',
      bluetoothMac: addressOf('monitor'),
      data: { [DATA]: { [MEASUREMENT_INFO]: handOut(monitors, news) } },
    });
    return times.map((time) => accept('BP', time, world.pledge(`"tempId":"${time}"`)));
  }

  function emptyScale() {
    const [date, value] = [freshSecond(), 50 + taken.length];
    const news = [{ dataID: `weight-${value}`, date, value, model: 'WL4', mac: addressOf('scale') }];
    const data = handOut(scales, news);
    world.dispatch({ type: 'MEASURE_WITH_WL4::OFFLINE_MEASUREMENT_RESULT', vitalGroupName: 'HS', data });
    return accept('HS', date, undefined, value);
  }

  function chooseWeights() {
    const chosen = offered().flatMap((weight) => takenAs(weight) ?? []);
    for (const weight of chosen) {
      if (!weight.pledge?.isOwed) weight.pledge = world.pledge(UNMARKED);
      weight.choices += 1;
    }
    world.dispatch(uploadAllExceptDeselected('HS'));
    return chosen.map(({ name }) => name);
  }

  function edit() {
    const all = shown();
    const reading = takenAs(chance.happens(0.6) ? all[0] : chance.pick(all));
    const copy = all.find((each) => takenAs(each) === reading);
    if (!reading || !copy) return '';
    const kind = chance.pick(Object.keys(EDITS).filter((each) => EDITS[each].groups.includes(reading.group)));
    const earlier = reading.edits[kind] ?? [];
    const word = `${kind} ${earlier.length + 1} on ${reading.name}.`;
    const { id, resultId, tempId } = copy;
    const change = EDITS[kind].make({ id, resultId, tempId, vitalGroupName: reading.group }, chance, word);
    const { action, marker = UNMARKED, stored } = change;
    reading.edits[kind] = [...earlier, Object.assign(world.pledge(marker), { stored, phone: world.phone })];
    if (stored.date) reading.times.push(stored.date);
    world.count(`edits: ${kind}`);
    world.dispatch(action);
    for (const upload of submitEdits()) world.dispatch(upload);
    return `${word} ${JSON.stringify(stored)}`;
  }

  function faultsOf({ name, mark, patient, pledge, choices, times, edits, mayBeDoubled }: Taken) {
    const copiesWith = (holder: Patient) =>
      readingsOf(holder).list.filter(({ date, body_weight }) => markOf(date, body_weight?.value) === mark);
    const copies = copiesWith(patient);
    world.count('readings');
    if (world.patients.some((other) => other !== patient && copiesWith(other).length > 0))
      return `${name} is another patient’s`;
    if (copies.length === 0) {
      if (pledge?.isOwed) return `${name} is lost`;
      world.count(pledge ? 'readings killed before they could be stored' : 'weights never chosen');
      return [];
    }
    if (!pledge) return `${name} was sent without being chosen`;
    if (copies.length > 1) {
      // A scale, or a phone that has forgotten the change, tells the time that the weight had at first, and nothing else
      // tells it again.
      const hasMoved = times.length > 1 && (choices > 1 || world.mayHaveForgotten);
      if (!mayBeDoubled && !hasMoved) return `${name} has arrived ${copies.length} times`;
      world.count('readings doubled where the app can’t know better');
    }
    return Object.entries(edits).flatMap(([kind, changes]) => {
      // The clinic has the last change of whichever phone has sent its own last.
      const lasts = [...world.usedPhones].map((phone) => {
        const own = changes.filter((change) => change.phone === phone);
        const last = own.findLastIndex(({ isOwed }) => isOwed);
        // One made later, which a kill may have taken, may have arrived all the same.
        return own.slice(Math.max(0, last));
      });
      const hasIt =
        !lasts.some(([first]) => first?.isOwed) ||
        lasts.flat().some(({ stored }) => copies.some((copy) => has(copy, stored)));
      return hasIt ? [] : `the last ${kind} on ${name} is lost: the clinic has ${JSON.stringify(copies[0])}`;
    });
  }

  const isUsed = () => Boolean(world.patient);
  return {
    paths: isHV
      ? ['/measurement', '/measurement', 'insert-from-app', 'measurement/search']
      : ['insertB', 'insertB', 'insertHS', 'edit', 'resultList'],
    keys: ['measurements', 'measurements', 'measureForm'],
    moves: [
      { name: 'measure', weight: 18, isPossible: () => isUsed() && !onItsPages(), play: measure },
      { name: 'submit', weight: 8, isPossible: () => isUsed() && Boolean(onItsPages()), play: submit },
      { name: 'empty the monitor', weight: 5, isPossible: isUsed, play: emptyMonitor },
      { name: 'empty the scale', weight: 5, isPossible: isUsed, play: emptyScale },
      { name: 'choose', weight: 20, isPossible: () => isUsed() && offered().length > 0, play: chooseWeights },
      // Without the stored queue the app can't know which of two changes is the later one.
      {
        name: 'change',
        weight: 24,
        isPossible: () => isUsed() && shown().length > 0 && !world.hasUnreadStorage,
        play: edit,
      },
      {
        name: 'open a list',
        weight: 4,
        isPossible: isUsed,
        play: () => void world.dispatch(loadMeasurements(chance.pick(GROUPS), true)),
      },
    ],
    watch: () =>
      [...shown(), ...offered()]
        .map(takenAs)
        .flatMap((reading) =>
          world.patient && reading && reading.patient !== world.patient
            ? `${reading.name} is shown to ${world.patient.username}`
            : [],
        ),
    check: () => taken.flatMap(faultsOf),
  };
};
