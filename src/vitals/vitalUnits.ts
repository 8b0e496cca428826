/** The units in which the app stores and uploads readings. */
export const SERVER_UNITS = {
  glucose_before_meal: 'mg/dL',
  glucose_after_meal: 'mg/dL',
  blood_glucose: 'mg/dL',
  systolic: 'mmHg',
  diastolic: 'mmHg',
  heart_rate: 'bpm',
  temperature: 'C',
  weight: 'kg',
  oxygen_saturation: '%',
  perfusion_index: '%',
};

export type UnitVital = keyof typeof SERVER_UNITS;

export type VitalUnits = Record<UnitVital, string>;
