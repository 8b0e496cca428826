/*
 * Makes up a patient's glucose readings on demand and answers with them as a status, daily
 * averages, or raw values with minutes per band. No reading is stored: samplesOf walks a
 * five-minute grid and computes each value from its time, so two requests for the same moment
 * agree. The state kept here is the wearer's settings and the start of a silence; whether a Dexcom
 * sensor sends at all hangs on the token in customizationOf, which the vendor's callback sets and
 * a move here expires.
 */
import { type Domain, Refused, success } from '../domain.ts';
import { type Patient, perPatient, seededRandom } from '../patients.ts';
import { DAY, timeOf, utcText } from '../times.ts';
import { customizationOf } from './customization.ts';

const FIVE_MINUTES = 300_000;
const WORN_FOR = 14 * DAY;

const WEARERS = ['dana', 'eli'];

/** The patient's continuous glucose monitor. */
export const cgmOf = perPatient(({ username }) => ({
  isCGMEnabled: WEARERS.includes(username),
  cgmBrand: (WEARERS.includes(username) ? 'DEXCOM' : null) as 'DEXCOM' | 'FREESTYLELIBRE' | null,
  /** From then on the sensor has sent nothing. */
  silentSince: null as number | null,
}));

/** A Dexcom sensor's values come only once the patient has allowed that at the vendor's. */
function isSending(patient: Patient) {
  const { isCGMEnabled, cgmBrand } = cgmOf(patient);
  const token = customizationOf(patient).dexcomToken as { tokenStatus: string } | null;
  // A brand other than DEXCOM needs no token. With no token at all the comparison is with
  // undefined, so a Dexcom sensor stays mute until the token is VALID.
  return isCGMEnabled && (cgmBrand !== 'DEXCOM' || token?.tokenStatus === 'VALID');
}

/**
 * Rounds down to the five-minute grid, so 10:07 gives 10:05. A silence freezes this at its start,
 * which leaves the older readings in place and ends the series there.
 */
const lastTick = (patient: Patient) =>
  Math.floor((cgmOf(patient).silentSince ?? Date.now()) / FIVE_MINUTES) * FIVE_MINUTES;

/** Rises and dips of every day: the hour of the peak, its height in mg/dL and its width in hours. */
const WAVES = [
  [3.5, -52, 0.9],
  [8.5, 58, 1],
  [13.5, 66, 1.1],
  [19.5, 112, 1.2],
];

/** In mg/dL. No two days are alike, and every run has the same ones. */
function glucoseAt(time: number) {
  const date = new Date(time);
  const hour = date.getHours() + date.getMinutes() / 60;
  // The generator starts afresh from the date on each call, for 3 March from 3 * 7919 + 2 = 23759.
  // Each time of that day thus gets the same four factors, drawn in the order of WAVES; reordering
  // the waves changes the curves.
  const ofDay = seededRandom(date.getDate() * 7919 + date.getMonth());
  // Each wave is a bell around its peak. By midnight the evening one is 4.5 hours off at a width
  // of 1.2, a factor below a millionth, so the change of seed makes no jump in the curve.
  const waves = WAVES.map(
    ([peak, height, width]) => height * (0.9 + 0.4 * ofDay()) * Math.exp(-(((hour - peak) / width) ** 2)),
  );
  const ripple = 3 * Math.sin(time / 1_300_000) + 1.5 * Math.sin(time / 470_000);
  return Math.round(waves.reduce((sum, wave) => sum + wave, 108 + ripple));
}

/** Twice a day the sensor is out of reach for twenty minutes. */
function isOutOfReach(time: number) {
  const date = new Date(time);
  return (date.getHours() === 6 || date.getHours() === 16) && date.getMinutes() >= 30 && date.getMinutes() < 50;
}

/** By the change of the last quarter of an hour. */
function trendAt(time: number) {
  const change = glucoseAt(time) - glucoseAt(time - 3 * FIVE_MINUTES);
  // Counts the limits reached. A rise of 20 passes 8 and 18, so the strength is 2 and the trend 6;
  // a fall of 20 gives 2, and less than 8 either way gives 4.
  const strength = [8, 18, 30].filter((limit) => Math.abs(change) >= limit).length;
  if (strength === 0) return 4;
  return change > 0 ? 4 + strength : strength;
}

/**
 * Both ends are included where they fall on the grid. A range that lies wholly before the wearing
 * time or after the last tick gives an empty list.
 */
function samplesOf(patient: Patient, from: number, until: number) {
  if (!isSending(patient)) return [];
  const samples = [];
  const end = Math.min(until, lastTick(patient));
  // Rounds up, so that no sample lies before the range: from 10:02 the first one is at 10:05.
  const start = Math.ceil(Math.max(from, Date.now() - WORN_FOR) / FIVE_MINUTES) * FIVE_MINUTES;
  for (let time = start; time <= end; time += FIVE_MINUTES) {
    // A lost reading stays in the list as null, so that the gap keeps its place in time.
    samples.push({ time, value: isOutOfReach(time) ? null : glucoseAt(time) });
  }
  return samples;
}

/**
 * Shifts the time so that the UTC formatter prints the local clock. Five hours west of UTC the
 * offset is 300 minutes, and 15:00 UTC reads 10:00.
 */
const localText = (time: number) => utcText(time - new Date(time).getTimezoneOffset() * 60_000);

/** One value for each day, or for each six hours where the chart has room for them. */
function averagesOf(samples: ReturnType<typeof samplesOf>, interval: string) {
  const groups = new Map<string, { time: number; values: number[] }>();
  for (const { time, value } of samples) {
    // For TWO_WEEK, 13:40 falls in quarter 2, from 12:00 to 18:00. Any other interval puts the
    // whole local day in one group.
    const quarter = interval === 'TWO_WEEK' ? Math.floor(new Date(time).getHours() / 6) : 0;
    const key = `${localText(time).slice(0, 10)} ${quarter}`;
    // Nulls never open a group, which the reduce below relies on: without a first value it throws
    // on an empty list. The time is overwritten with each value, so a group shows that of its last
    // one.
    if (value !== null) groups.set(key, { time, values: [...(groups.get(key)?.values ?? []), value] });
  }
  return [...groups.values()].map(({ time, values }) => ({
    value: values.reduce((sum, value) => sum + value) / values.length,
    user_notes: null,
    displayTime: utcText(time),
  }));
}

/**
 * Must run from the highest bound to the lowest, since metricsOf takes the first band whose bound
 * the value reaches: 200 misses 250 and lands in TAR_LEVEL_1.
 */
const THRESHOLDS = {
  TAR_LEVEL_2: { lowerBound: 250 },
  TAR_LEVEL_1: { lowerBound: 180 },
  TIR: { lowerBound: 70, goalValue: 75 },
  TBR_LEVEL_1: { lowerBound: 54 },
  TBR_LEVEL_2: { lowerBound: 0 },
};

/** Minutes in each band. */
function metricsOf(samples: ReturnType<typeof samplesOf>) {
  const bands = Object.entries(THRESHOLDS);
  const bandOf = (value: number) => bands.find(([, { lowerBound }]) => value >= lowerBound)?.[0];
  // A sample counts for five minutes, so twelve in a band make 60. Lost readings count nowhere,
  // and the bands may add up to less than the range.
  return bands.map(([metricName]) => ({
    metricName,
    values: { value: 5 * samples.filter(({ value }) => value !== null && bandOf(value) === metricName).length },
  }));
}

export const cgm: Domain = {
  rest(routes, { patientOf }) {
    routes.get('/cgm/patients/:memberId/status', (context) => {
      const patient = patientOf(context);
      const { isCGMEnabled, cgmBrand } = cgmOf(patient);
      return success(context, {
        isCGMEnabled,
        cgmBrand,
        lastSeen: isSending(patient) ? utcText(lastTick(patient)) : null,
      });
    });

    routes.get('/cgm/patients/:memberId', (context) => {
      const { startDate = '', endDate = '', interval = 'DAILY' } = context.req.query();
      const samples = samplesOf(patientOf(context), timeOf(startDate), timeOf(endDate));
      return success(context, { data: averagesOf(samples, interval) });
    });

    routes.post('/cgm/reading', async (context) => {
      const patient = patientOf(context);
      const { patientId, startTime, endTime, includeRawData, includeSummary } = await context.req.json();
      if (patientId !== patient.memberId) throw new Refused('Not your readings', 403);
      const samples = samplesOf(patient, timeOf(startTime), timeOf(endTime));
      // The trend comes from the curve itself, not from the neighbouring samples, so a sample
      // whose value is null has one too.
      const rawData = samples.map(({ time, value }) => ({ localTime: localText(time), value, trend: trendAt(time) }));
      return success(context, {
        context: { patientContext: { thresholds: THRESHOLDS } },
        rawData: includeRawData ? rawData : null,
        metrics: includeSummary ? metricsOf(samples) : null,
      });
    });
  },

  moves: {
    'Glucose sensor': [
      {
        name: 'cgm-silent',
        label: 'Silence the sensor',
        field: 'Minutes of silence (0: it sends again)',
        run({ patient, text }) {
          // Text that is no number gives NaN, which isn't above 0, and so ends the silence as 0
          // does.
          cgmOf(patient).silentSince = Number(text) > 0 ? Date.now() - Number(text) * 60_000 : null;
        },
      },
      {
        name: 'cgm-unlink',
        label: 'The link to the vendor expires',
        run({ patient }) {
          customizationOf(patient).dexcomToken = { tokenStatus: 'EXPIRED' };
        },
      },
    ],
  },
};
