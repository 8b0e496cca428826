import type { AppServices } from '#/store/services';
import { type MeasurementRecord, READING_GROUPS, type ReadingGroupName } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import { readingsOf } from '../../local-backend/readings';
import { signedInApp } from './signedInApp';

const SAMPLES: Record<ReadingGroupName, Pick<MeasurementRecord, 'vitalGroup' | 'vitals' | 'meta'>> = {
  BG: {
    vitalGroup: VITAL_GROUP_BG,
    vitals: { glucose_before_meal: 110 },
    meta: { bgVital: 'glucose_before_meal', periodOfTheDay: 'BEFORE_LUNCH' },
  },
  BP: { vitalGroup: VITAL_GROUP_BP, vitals: { systolic: 121, diastolic: 79, heart_rate: 64 }, meta: {} },
  HS: { vitalGroup: VITAL_GROUP_HS, vitals: { weight: 80 }, meta: {} },
  PO: { vitalGroup: VITAL_GROUP_PO, vitals: { oxygen_saturation: 97 }, meta: {} },
  TM: { vitalGroup: VITAL_GROUP_TM, vitals: { temperature: 36.6 }, meta: {} },
};

/** A new reading; the second in which it is taken tells it from the others. */
export const reading = (
  group: ReadingGroupName,
  second: number,
  more: Partial<MeasurementRecord> = {},
): MeasurementRecord => ({
  tempId: `${group} ${second}`,
  measuredAt: second * 1000,
  ...SAMPLES[group],
  ...more,
});

export function setOnline({ store }: AppServices, isConnected: boolean, type = isConnected ? 'wifi' : 'none') {
  store.dispatch({
    type: 'NET_INFO::CONNECTION_CHANGE_LISTENER',
    isConnected,
    connectionType: type,
    effectiveTypeConnectionType: type,
  });
}

export const take = ({ store }: AppServices, measurement: MeasurementRecord) =>
  store.dispatch({ type: 'MEASUREMENTS::ADD_OFFLINE_MEASUREMENT', measurement });

type Stored = Parameters<typeof signedInApp>[2];

/** A patient's phone before a back end that holds no readings yet. */
export function phone({ isHV = true, online = true, username = 'maria', stored: kept = {} as Stored } = {}) {
  const { app, backend, patient, api } = signedInApp(isHV, username, {
    ...kept,
    netInfo: { isConnected: online },
  });
  const stored = readingsOf(patient).list;
  stored.length = 0;
  const state = () => app.store.getState().measurements;
  const waiting = () => READING_GROUPS.flatMap((group) => state()[group].offlineMeasurements);
  /** What the back end holds, in the order in which it came: "BP 2". */
  const sent = () => stored.map(({ type, date }) => `${type} ${date / 1000}`);
  return { app, backend, patient, api, stored, sent, state, waiting, dispatch: app.store.dispatch };
}
