import { type Patient, perPatient } from './patients.ts';
import { readingsOf } from './readings.ts';
import { CLINIC, CLINICAL_ASSISTANT, DIETITIAN, DOCTOR } from './staff.ts';

/** The part of a patient's record that changes while the app is used. */
export const profileOf = perPatient(({ gender }) => ({
  updatedAt: '2025-01-10T16:05:00',
  appLanguage: 'EL',
  avatar: null as { fileKey: string; link: string | null } | null,
  pushToken: null as object | null,
  wantsClassNotices: true,
  height: { value: gender === 'M' ? 178 : 165, unit: 'cm' },
  weight: { value: gender === 'M' ? 92 : 78, unit: 'kg' },
  address: {
    type: 'HOME',
    streetNumber: '12',
    streetName: 'Main St',
    floor: null,
    unit: '4B',
    city: 'Springfield',
    state: 'IL',
    postCode: '62701',
    country: { code: 'US', description: 'United States' },
  },
}));

/** "202403" */
export const monthOf = (time: number) => {
  const date = new Date(time);
  return `${date.getFullYear()}${String(date.getMonth() + 1).padStart(2, '0')}`;
};

/** The days of a month with at least one reading. */
export function measurementDays(patient: Patient, month: string) {
  const taken = readingsOf(patient).list.filter(
    ({ type, severity, date }) => type !== 'EXERCISE' && severity !== 'MISSED' && monthOf(date) === month,
  );
  return new Set(taken.map(({ date }) => new Date(date).getDate())).size;
}

/** A patient as the product back end describes them. */
export function patientRecord(patient: Patient) {
  const { updatedAt, appLanguage, avatar, address, height, weight } = profileOf(patient);
  return {
    id: patient.memberId,
    loginId: patient.username,
    createdAt: '2024-03-05T09:30:00',
    updatedAt,
    email: patient.email,
    phone: [{ type: 'MOBILE', countryCode: '1', number: patient.phone }],
    address: [address],
    monthlyMeasurementDays: measurementDays(patient, monthOf(Date.now())),
    profile: {
      firstName: patient.firstName,
      lastName: patient.lastName,
      nickName: null,
      avatar,
      height,
      weight,
      birthday: patient.birthday,
      gender: patient.gender,
      appLanguage: { code: appLanguage },
      languages: [{ code: appLanguage }],
      doctorUser: DOCTOR,
    },
    clinic: CLINIC,
    assignedToCAUser: patient.enrolled ? CLINICAL_ASSISTANT : null,
    assignedToRDUser: patient.enrolled ? DIETITIAN : null,
  };
}
