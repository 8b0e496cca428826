/*
 * Takes in a patient's readings, searches and edits them, and draws trends from them. REST and
 * GraphQL share the store behind readingsOf, where dates are kept in milliseconds; REST answers
 * turn them into text. A stored reading is one object, but GraphQL shows it as a result with a
 * measure inside, each with an encoded id of its own kind, and every edit expects one particular
 * kind. Trends use the same search as the REST list and then pick one value from each reading.
 */
import { type Domain, pageOf, refusal, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { GLUCOSE_RANGES, inMilligrams, severityOf } from '../judgement.ts';
import { type Patient, perPatient } from '../patients.ts';
import { MAIN_VALUES, type ReadingType, readingsOf, type StoredReading, type Value } from '../readings.ts';
import { DAY, timeOf, utcText } from '../times.ts';

/** What device sessions reported. */
export const deviceErrors = perPatient(() => [] as object[]);

/**
 * Looks at own keys, so a name that objects inherit, such as "toString", isn't taken for a type.
 */
const isReadingType = (type: unknown): type is ReadingType => Object.hasOwn(MAIN_VALUES, String(type));

/**
 * Each type has one value that it can't do without. It must be an object whose value is a number:
 * { value: 120 } passes, { value: "120" } doesn't. The body must already use the stored names.
 */
const hasValue = (body: Record<string, unknown>, type: ReadingType) =>
  typeof (body[MAIN_VALUES[type]] as Value | undefined)?.value === 'number';

/**
 * Blood sugar readings carry the limits that they are judged by; other types get nothing extra.
 */
const surroundings = ({ type }: StoredReading) => (type === 'BG' ? { threshold: GLUCOSE_RANGES } : {});

const entryOf = (reading: StoredReading) => ({
  ...reading,
  ...surroundings(reading),
  date: utcText(reading.date),
  createdAt: utcText(reading.createdAt),
});

interface Search {
  filter: { type: string; dateRange?: { gte: string; lte: string } };
  pageInfo?: { page?: number; size?: number; pagination?: boolean; sort?: { direction: string }[] };
}

/** Newest created first when a list asks for it; charts take the readings as they came. */
function search(patient: Patient, { filter, pageInfo }: Search) {
  const newestFirst = readingsOf(patient).newestFirst(filter.type);
  // The reversal happens in place, so it relies on newestFirst giving a list that nothing else
  // holds on to. Any direction but DESC, or none, means oldest first.
  const ordered = pageInfo?.sort?.[0]?.direction === 'DESC' ? newestFirst : newestFirst.reverse();
  const { gte, lte } = filter.dateRange ?? {};
  // A missing bound becomes infinite, so the range is open on that side. Both bounds belong to the
  // range.
  const from = gte ? timeOf(gte) : Number.NEGATIVE_INFINITY;
  const until = lte ? timeOf(lte) : Number.POSITIVE_INFINITY;
  return ordered.filter(({ date }) => date >= from && date <= until);
}

/** Changes what is given and keeps the rest. */
function edit(patient: Patient, id: string, changes: Record<string, unknown>) {
  const reading = readingsOf(patient).find(id);
  // An undefined value is dropped and so leaves the stored one alone, whereas null is written.
  const given = Object.entries(changes).filter(([, value]) => value !== undefined);
  if (!reading) return undefined;
  // The date goes in last, so its milliseconds replace the form that was sent. Without a date the
  // && yields false, which Object.assign ignores.
  Object.assign(reading, Object.fromEntries(given), 'date' in changes && { date: timeOf(changes.date) });
  // Moved to the other side of its meal, a blood sugar has other limits.
  if (reading.severity !== 'MISSED') reading.severity = severityOf(reading);
  return reading;
}

/** An upload's answer also names the measure inside the result, by an id that no list has and no edit takes. */
const measureIdOf = (resultId: string) => `9${resultId}`;

/** The GraphQL form names a reading and the result around it apart. */
const globalIds = ({ id }: StoredReading) => ({ id: btoa(`measures:${id}`), resultId: btoa(`results:${id}`) });
/**
 * Decoded, "measures:7" gives 7 when a measure is wanted and an empty text when a result is. This
 * keeps an id of one kind from being used as the other.
 */
const idIn = (globalId: unknown, kind: 'measures' | 'results') => {
  const [namedKind, id = ''] = atob(String(globalId)).split(':');
  return namedKind === kind ? id : '';
};

/**
 * The outer id replaces the stored one, and the measure has its own. A missed reading has nothing
 * measured, so its measure is null.
 */
const resultOf = (reading: StoredReading) => {
  const { type, severity } = reading;
  const { id, resultId } = globalIds(reading);
  return {
    ...reading,
    ...surroundings(reading),
    __typename: `${type}Result`,
    id: resultId,
    measure: severity === 'MISSED' ? null : { ...reading, __typename: `${type}Measure`, id },
  };
};

const STORED_NAMES: Record<string, string> = {
  systolic: 'systolic_blood_pressure',
  diastolic: 'diastolic_blood_pressure',
  heartrate: 'heart_rate',
  glucose: 'blood_glucose',
  weight: 'body_weight',
  notes: 'user_notes',
  perfusionIndex: 'perfusion_index',
  bloodOxygen: 'blood_oxygen',
  bodyTemperature: 'body_temperature',
};

/**
 * Names without an entry pass unchanged: { glucose, beforeMeal } becomes { blood_glucose,
 * beforeMeal }.
 */
const storedNames = (args: object) =>
  Object.fromEntries(Object.entries(args).map(([name, value]) => [STORED_NAMES[name] ?? name, value]));

const PERIOD_DAYS: Record<string, number> = {
  THREE_DAY: 3,
  ONE_WEEK: 7,
  TWO_WEEK: 14,
  ONE_MONTH: 31,
  THREE_MONTH: 98,
  TWELVE_MONTH: 366,
};

/** Each series of the trends with the readings that it takes. */
const SERIES: Record<string, (reading: StoredReading) => Value | undefined> = {
  // The two letters before the first underscore must be the reading type, because the trends
  // resolver cuts them off to choose and search a series.
  BP_systolic_blood_pressure: (reading) => reading.systolic_blood_pressure,
  BP_diastolic_blood_pressure: (reading) => reading.diastolic_blood_pressure,
  BG_before_meal: (reading) => (reading.beforeMeal ? reading.blood_glucose : undefined),
  // A blood sugar without the flag counts as after the meal, so each one lands in exactly one of
  // the two series.
  BG_after_meal: (reading) => (reading.beforeMeal ? undefined : reading.blood_glucose),
  HS_body_weight: (reading) => reading.body_weight,
  HS_body_weight_change: (reading) => reading.body_weight_change,
  PO_blood_oxygen: (reading) => reading.blood_oxygen,
  PO_perfusion_index: (reading) => reading.perfusion_index,
  PO_heart_rate: (reading) => reading.heart_rate,
  TM_body_temperature: (reading) => reading.body_temperature,
};

function trend(
  patient: Patient,
  type: string,
  timeRange: unknown,
  read: (reading: StoredReading) => Value | undefined,
) {
  // A range that isn't in the table makes this NaN. Every comparison with it is false, so the
  // trend comes out empty.
  const since = Date.now() - PERIOD_DAYS[String(timeRange)] * DAY;
  // With no order asked for, the search gives the oldest first, as a chart needs.
  return search(patient, { filter: { type } })
    .filter((reading) => reading.date >= since)
    .flatMap((reading) => {
      const value = read(reading);
      // Readings without this value are left out instead of leaving a gap. Nothing is averaged, so
      // each point counts one reading.
      return value ? [{ date: reading.date, value: inMilligrams(value), count: 1 }] : [];
    });
}

const insertions = (patient: Patient): Record<string, Resolver> =>
  Object.fromEntries(
    (Object.keys(MAIN_VALUES) as ReadingType[]).map((type) => [
      `insert${type}`,
      ({ auditInfo, ...args }) => {
        // The audit details were split off above, so they aren't stored with the reading.
        const body = storedNames(args);
        if (!hasValue(body, type)) throw new Error(`Not a reading of ${type}`);
        // Type and date follow the spread, so they win over fields of the same name in the
        // request.
        const stored = readingsOf(patient).add({ ...body, type, date: timeOf(args.date) });
        return { __typename: `${type}Measure`, type, ...globalIds(stored) };
      },
    ]),
  );

const editResolver =
  (patient: Patient, kind: 'measures' | 'results', typeName: string): Resolver =>
  ({ id, ...changes }) => {
    if (!edit(patient, idIn(id, kind), changes)) throw new Error('No such reading');
    // Answers with the changes as they were sent and the id in its encoded form, not with the
    // stored reading.
    return { __typename: typeName, ...changes, id };
  };

export const measurements: Domain = {
  rest(routes, { patientOf }) {
    routes.post('/measurement/search', async (context) => {
      const request = await context.req.json<Search>();
      const page = pageOf(search(patientOf(context), request), request);
      return success(context, { ...page, content: page.content.map(entryOf) });
    });

    for (const path of ['/measurement', '/measurement/insert-from-app']) {
      routes.post(path, async (context) => {
        // The member's id in the body is dropped; the reading goes to the patient whom the request
        // itself identifies.
        const { type, memberId: _, ...reading } = await context.req.json();
        if (!isReadingType(type) || !hasValue(reading, type)) return refusal(context, 400, 'Not a reading');
        const { id } = readingsOf(patientOf(context)).add({ ...reading, type, date: timeOf(reading.date) });
        return success(context, { id: measureIdOf(id), resultId: id });
      });
    }

    routes.put('/measurement/:id', async (context) => {
      // The body's id is split off so that the edit can't overwrite the stored one. The path
      // decides which reading changes, and the body's id is just sent back.
      const { id, ...changes } = await context.req.json();
      const edited = edit(patientOf(context), context.req.param('id'), changes);
      return edited ? success(context, { id }) : refusal(context, 404, 'No such reading');
    });
  },

  graphql: (_services, patient): Record<string, Resolver> => {
    if (!patient) return {};
    return {
      ...insertions(patient),
      resultList: ({ page, count, filters }) => {
        const { type, severity } = filters as { type: string; severity?: string[] };
        const results = readingsOf(patient)
          .newestFirst(type)
          .filter((reading) => !severity || severity.includes(reading.severity));
        const pageInfo = { page: Number(page ?? 1), size: Number(count ?? 100) };
        // Filtering comes before paging, so the totals count the matching results alone.
        const { content, totalSize, totalPage } = pageOf(results, { pageInfo });
        return {
          __typename: 'ResultList',
          data: content.map(resultOf),
          pageInfo: { __typename: 'PageInfo', total: totalSize, lastPage: totalPage },
        };
      },
      editResult: editResolver(patient, 'results', 'EditedResult'),
      editMeasurementNotes: editResolver(patient, 'measures', 'EditedMeasure'),
      editEXERCISE: editResolver(patient, 'measures', 'EditedResult'),
      createDeviceError: (error) => {
        const errors = deviceErrors(patient);
        errors.push(error);
        return { __typename: 'DeviceError', id: `device-error-${errors.length}` };
      },
      userVitalTrendsByTimeRange: ({ timeRange, vitalTypes }) => {
        const types = vitalTypes as string[];
        // Asking for BG gives both the before-meal and the after-meal series.
        const series = Object.entries(SERIES)
          .filter(([name]) => types.includes(name.slice(0, 2)))
          .map(([name, read]) => [name, trend(patient, name.slice(0, 2), timeRange, read)]);
        return { __typename: 'Trends', meta: { aggregation: 'RAW' }, series: Object.fromEntries(series) };
      },
      userExerciseTrendsByTimeRange: ({ timeRange }) => ({
        __typename: 'ExerciseTrends',
        data: trend(patient, 'EXERCISE', timeRange, (reading) => reading.steps),
      }),
    };
  },
};
