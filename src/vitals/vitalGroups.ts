import type { VitalGroup, VitalGroupName, VitalName } from './measurementRecord';

export const GLUCOSE: VitalName[] = ['glucose_before_meal', 'glucose_after_meal'];

export const PRESSURE: VitalName[] = ['systolic', 'diastolic', 'heart_rate'];

export const OXYGEN: VitalName[] = ['oxygen_saturation', 'heart_rate', 'perfusion_index'];

const group = <N extends VitalGroupName>(name: N, description: string, vitals: VitalName[]): VitalGroup<N> => ({
  name,
  description,
  vitals,
});

export const VITAL_GROUP_CGM = group('CGM', 'CGM', ['blood_glucose']);

export const VITAL_GROUP_BG = group('BG', 'Blood Sugar', GLUCOSE);

export const VITAL_GROUP_BP = group('BP', 'Blood Pressure', PRESSURE);

export const VITAL_GROUP_HS = group('HS', 'Weight', ['weight']);

export const VITAL_GROUP_PO = group('PO', 'Blood Oxygen', OXYGEN);

export const VITAL_GROUP_TM = group('TM', 'Temperature', ['temperature']);

export const VITAL_GROUP_AM = group('AM', 'Activity', ['steps', 'sleep', 'heart_rate']);
