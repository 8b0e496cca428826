import { utcText } from '#/api/parsers/measurementRequests';
import { SUPPORTED_VITAL_GROUPS } from '#/devices/knowledgeBase';
import { backToHomePage, selectVitalGroup, submitNewMeasurement } from '#/measurement/form/measureFormSlice';
import { submitNote } from '#/measurement/readings/editQueues';
import { loadMeasurements } from '#/measurement/readings/loading';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import type { Patient } from '../../../local-backend/patients';
import { readingsOf } from '../../../local-backend/readings';
import { bloodSugar, pressure } from '../measureFormTesting';
import type { Strand } from './history';
import type { Pledge } from './world';

const GROUPS = ['BP', 'BG'] as const;

interface Taken extends Pledge {
  patient: Patient;
  group: (typeof GROUPS)[number];
  measuredAt: number;
  name: string;
  notes: (Pledge & { text: string })[];
  /** It went out when the app couldn't find out, or couldn't keep, whether it had gone before. */
  mayBeDoubled?: boolean;
}

const secondOf = (time: number) => Math.floor(time / 1000);

/** Every reading that the app accepted arrives once, under its own patient, with the last note written on it. */
export const readings: Strand = (world) => {
  const { chance, isHV } = world;
  const taken: Taken[] = [];
  for (const patient of world.patients) readingsOf(patient).list.length = 0;

  let isSearchRefused = false;
  world.onExchange(({ request, answer }) => {
    if (/measurement\/search|resultList/.test(request) && answer) isSearchRefused = answer.includes('Refused');
    if (answer || !/measurement(\/insert-from-app)? |insertB[PG]/.test(request)) return;
    const sent = taken.find(({ measuredAt }) => request.includes(isHV ? utcText(measuredAt) : `${measuredAt}`));
    if (sent && (isSearchRefused || world.isStorageFailing)) sent.mayBeDoubled = true;
    isSearchRefused = false;
  });

  const takenAs = ({ measuredAt }: MeasurementRecord) =>
    taken.find((each) => secondOf(each.measuredAt) === secondOf(measuredAt));
  const shown = () =>
    GROUPS.flatMap((group) => {
      const { offlineMeasurements, measurements } = world.state.measurements[group];
      return [...offlineMeasurements, ...measurements];
    });
  const onItsPages = () => world.state.measureForm.cachedNewMeasurement.vitalGroup?.name as Taken['group'] | undefined;

  function submit() {
    const group = onItsPages() ?? 'BP';
    world.dispatch(submitNewMeasurement(group));
    world.dispatch(backToHomePage(group));
  }

  function measure() {
    const group = chance.pick(GROUPS);
    // The second in which it's taken tells a reading from the others; the values are often the same.
    jest.setSystemTime(Date.now() + 1000);
    world.dispatch(selectVitalGroup(SUPPORTED_VITAL_GROUPS.find(({ name }) => name === group) ?? null));
    world.dispatch(group === 'BP' ? pressure(chance.pick([121, 185]), 79) : bloodSugar(chance.pick([97, 143])));
    const { tempId = '', measuredAt = 0 } = world.state.measureForm.cachedNewMeasurement;
    const name = `${group} ${taken.length + 1}`;
    taken.push(
      Object.assign(world.pledge(tempId), { patient: world.patient as Patient, group, measuredAt, name, notes: [] }),
    );
    if (chance.happens(0.7)) submit();
    return name;
  }

  function writeNote() {
    const all = shown();
    const reading = takenAs(chance.happens(0.6) ? all[0] : chance.pick(all));
    const copy = all.find((each) => takenAs(each) === reading);
    if (!reading || !copy) return '';
    const text = `note ${reading.notes.length + 1} on ${reading.name}.`;
    reading.notes.push(Object.assign(world.pledge(text), { text }));
    const { id, resultId, tempId } = copy;
    world.dispatch({
      type: 'MEASUREMENTS::ADD_OFFLINE_NOTE',
      id,
      resultId,
      tempId,
      vitalGroupName: reading.group,
      note: text,
    });
    void world.dispatch(submitNote());
    return text;
  }

  function faultsOf(reading: Taken) {
    const { name, patient, notes, isOwed, mayBeDoubled } = reading;
    const copiesWith = (holder: Patient) =>
      readingsOf(holder).list.filter(({ date }) => secondOf(date) === secondOf(reading.measuredAt));
    const copies = copiesWith(patient);
    world.count('readings');
    for (const _ of notes) world.count('notes');
    if (world.patients.some((other) => other !== patient && copiesWith(other).length > 0))
      return `${name} is another patient’s`;
    if (copies.length === 0) {
      if (isOwed) return `${name} is lost`;
      world.count('readings killed before they could be stored');
      return [];
    }
    if (copies.length > 1) {
      if (!mayBeDoubled) return `${name} has arrived ${copies.length} times`;
      world.count('readings doubled as the search was refused or storage failed');
    }
    // One written later, which a kill may have taken, may have arrived all the same.
    const last = notes.findLastIndex((note) => note.isOwed);
    const hasNote = copies.some(({ user_notes }) => notes.slice(last).some(({ text }) => text === user_notes));
    return last < 0 || hasNote ? [] : `“${notes[last].text}” is lost: the clinic has “${copies[0].user_notes}”`;
  }

  const isUsed = () => Boolean(world.patient);
  return {
    paths: isHV
      ? ['/measurement', '/measurement', 'insert-from-app', 'measurement/search']
      : ['insertB', 'insertB', 'editMeasurementNotes', 'resultList'],
    keys: ['measurements', 'measurements', 'measureForm'],
    moves: [
      { name: 'measure', weight: 20, isPossible: () => isUsed() && !onItsPages(), play: measure },
      { name: 'submit', weight: 8, isPossible: () => isUsed() && Boolean(onItsPages()), play: submit },
      // Without the stored queue the app can't know which of two notes is the later one.
      {
        name: 'write',
        weight: 14,
        isPossible: () => isUsed() && shown().length > 0 && !world.hasUnreadStorage,
        play: writeNote,
      },
      {
        name: 'open a list',
        weight: 4,
        isPossible: isUsed,
        play: () => void world.dispatch(loadMeasurements(chance.pick(GROUPS), true)),
      },
    ],
    watch: () =>
      shown()
        .map(takenAs)
        .flatMap((reading) =>
          world.patient && reading && reading.patient !== world.patient
            ? `${reading.name} is shown to ${world.patient.username}`
            : [],
        ),
    check: () => taken.flatMap(faultsOf),
  };
};
