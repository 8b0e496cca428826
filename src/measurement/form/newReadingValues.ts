import type { Action, AppState } from '#/store/store';
import type { BgVital, MeasurementMeta, ReadingGroupName, Vitals } from '#/vitals/measurementRecord';
import { convert, SCALE_MARGIN } from '#/vitals/units';
import { bodyMassIndex, makeLatestMeasurementWithConvertedUnitSelector } from '../readings/selectors';
import { heightInMetres } from './selectors';
import type { ManualInput } from './state';

export type DeviceResult = Extract<Action, { type: `MEASURE_WITH_${string}::MEASUREMENT_RESULT` }>;

const GROUPS: Record<DeviceResult['type'], ReadingGroupName> = {
  'MEASURE_WITH_QA7::MEASUREMENT_RESULT': 'BG',
  'MEASURE_WITH_QC6::MEASUREMENT_RESULT': 'BG',
  'MEASURE_WITH_RD6::MEASUREMENT_RESULT': 'BP',
  'MEASURE_WITH_WL4::MEASUREMENT_RESULT': 'HS',
  'MEASURE_WITH_XP7::MEASUREMENT_RESULT': 'PO',
  'MEASURE_WITH_YT9C::MEASUREMENT_RESULT': 'TM',
};

export const isDeviceResult = (action: Action): action is DeviceResult => Object.hasOwn(GROUPS, action.type);

export const groupOfResult = ({ type }: DeviceResult) => GROUPS[type];

interface Values {
  vitals: Vitals;
  meta?: MeasurementMeta;
}

const whole = (value: number | string) => Math.trunc(Number(value));

const latestReading = makeLatestMeasurementWithConvertedUnitSelector();

function weightValues(weight: number, state: AppState): Values {
  const height = heightInMetres(state);
  const last = latestReading(state, { vitalGroupName: 'HS', measuredAt: Date.now(), height })?.vitals.weight;
  const { weight: unit, serverUnits } = state.unitSelection;
  const weight_change = last === undefined ? 0 : weight - convert(last).from(unit).to(serverUnits.weight);
  return { vitals: { weight }, meta: { BMI: bodyMassIndex(weight, height), weight_change } };
}

/** A device's values in server units. */
export function measuredValues(action: DeviceResult, bgVital: BgVital, state: AppState): Values {
  const { serverUnits } = state.unitSelection;
  switch (action.type) {
    case 'MEASURE_WITH_QA7::MEASUREMENT_RESULT':
    case 'MEASURE_WITH_QC6::MEASUREMENT_RESULT':
      return { vitals: { [bgVital]: convert(Number(action.value)).from(action.unit).to(serverUnits[bgVital]) } };
    case 'MEASURE_WITH_RD6::MEASUREMENT_RESULT': {
      const { systolic, diastolic, heart_rate, arrhythmia, wavelet } = action.value;
      return {
        vitals: { systolic: whole(systolic), diastolic: whole(diastolic), heart_rate: whole(heart_rate) },
        meta: { arrhythmia: Boolean(arrhythmia), wavelet },
      };
    }
    case 'MEASURE_WITH_WL4::MEASUREMENT_RESULT':
      return weightValues(Number(action.value.weight) + SCALE_MARGIN, state);
    case 'MEASURE_WITH_XP7::MEASUREMENT_RESULT': {
      const { oxygen_saturation, heart_rate, perfusion_index } = action.value;
      return {
        vitals: { oxygen_saturation: whole(oxygen_saturation), heart_rate: whole(heart_rate), perfusion_index },
      };
    }
    case 'MEASURE_WITH_YT9C::MEASUREMENT_RESULT': {
      const temperature = convert(Number(action.value.temperature)).from(action.unit).to(serverUnits.temperature);
      return { vitals: { temperature } };
    }
  }
}

/** The typed values as the entry page gives them. */
export function typedValues(input: ManualInput, bgVital: BgVital): Values {
  switch (input.vitalName) {
    case 'BG':
      return { vitals: { [bgVital]: input.value } };
    case 'BP': {
      const { systolic, diastolic, heart_rate } = input;
      return { vitals: { systolic, diastolic, heart_rate } };
    }
    case 'HS': {
      const { value, BMI, weight_change } = input;
      return { vitals: { weight: value }, meta: { BMI, weight_change } };
    }
    case 'PO': {
      const { oxygen_saturation, heart_rate, perfusion_index } = input;
      return { vitals: { oxygen_saturation, heart_rate, perfusion_index } };
    }
    case 'TM':
      return { vitals: { temperature: input.value } };
  }
}
