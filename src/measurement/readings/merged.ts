import type { MeasurementRecord } from '#/vitals/measurementRecord';
import type { VitalGroupState } from './state';

/*
 * A patient may hold thousands of readings, and each new one changes the lists several times. Work that touches every
 * reading is therefore done once: a list that has only grown at its new end takes the rest from the one before.
 */

/** How many readings two lists share at their old end. */
export function sharedEnd(a: MeasurementRecord[], b: MeasurementRecord[]) {
  let count = 0;
  while (count < a.length && a[a.length - 1 - count] === b[b.length - 1 - count]) count += 1;
  return count;
}

const newestFirst = (readings: MeasurementRecord[]) => readings.sort((a, b) => b.measuredAt - a.measuredAt);

/** Puts readings in their places, before those of the same time. */
function insert(ordered: MeasurementRecord[], added: MeasurementRecord[]) {
  if (added.length === 0) return ordered;
  const result = ordered.slice();
  for (const reading of added.slice().reverse()) {
    const place = result.findIndex(({ measuredAt }) => measuredAt <= reading.measuredAt);
    result.splice(place < 0 ? result.length : place, 0, reading);
  }
  return result;
}

/** By the last reading of the loaded list. */
const orderedLists = new WeakMap<MeasurementRecord, { loaded: MeasurementRecord[]; ordered: MeasurementRecord[] }>();

function inOrder(loaded: MeasurementRecord[]) {
  const end = loaded.at(-1);
  if (!end) return loaded;
  const last = orderedLists.get(end);
  if (last?.loaded === loaded) return last.ordered;
  const hasOnlyGrown = last !== undefined && sharedEnd(loaded, last.loaded) === last.loaded.length;
  const ordered = hasOnlyGrown
    ? insert(last.ordered, loaded.slice(0, loaded.length - last.loaded.length))
    : newestFirst(loaded.slice());
  orderedLists.set(end, { loaded, ordered });
  return ordered;
}

/** The latest readings of a list by the time of their measuring, in the list's order. */
export function latestIn(loaded: MeasurementRecord[], count: number) {
  if (loaded.length <= count) return loaded;
  const latest = new Set(inOrder(loaded).slice(0, count));
  const isLatest = (reading: MeasurementRecord) => latest.has(reading);
  // Nearly always they stand in front.
  const top = loaded.slice(0, count);
  return top.every(isLatest) ? top : loaded.filter(isLatest);
}

/** The upload buffer before the loaded list, each reading once, newest first. */
function merge(buffer: MeasurementRecord[], loaded: MeasurementRecord[]) {
  const waiting = new Set(buffer.map(({ tempId }) => tempId));
  // What this phone uploaded keeps its `tempId` and stands in front.
  const uploadedCount = loaded.findIndex(({ tempId }) => tempId === undefined);
  const uploaded = uploadedCount < 0 ? loaded : loaded.slice(0, uploadedCount);
  const isDoubled = uploaded.some(({ tempId }) => waiting.has(tempId));
  return insert(inOrder(isDoubled ? loaded.filter(({ tempId }) => !tempId || !waiting.has(tempId)) : loaded), buffer);
}

const merged = new WeakMap<MeasurementRecord[], WeakMap<MeasurementRecord[], MeasurementRecord[]>>();

/** All readings of a group, newest first. Every selector shares the one list. */
export function readingsOf({ offlineMeasurements, measurements }: VitalGroupState): MeasurementRecord[] {
  const byBuffer = merged.get(measurements) ?? new WeakMap();
  merged.set(measurements, byBuffer);
  const readings = byBuffer.get(offlineMeasurements) ?? merge(offlineMeasurements, measurements);
  byBuffer.set(offlineMeasurements, readings);
  return readings;
}
