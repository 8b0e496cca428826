import { registerSuperProperties, set } from '#/analytics/client';
import {
  PROPERTIES_BRANDED_NAME,
  PROPERTIES_DOCTOR_ID,
  PROPERTIES_DOCTOR_NAME,
  PROPERTIES_MONTHLY_MEASUREMENT_DAYS,
  PROPERTIES_PHONE_NAME,
} from '#/analytics/events';
import { parseTime } from '#/api/parsers/parseTime';
import type { PatientProfile, Quantity } from '#/api/parsers/profileParsers';
import { dayjs } from '#/i18n/dates';
import { setLogoName } from '#/platform/splashScreen';
import { LogoDownload } from './clinicLogo';

const textOf = ({ value, unit }: Quantity = {}) => `${value ?? ''} ${unit ?? ''}`;

/** Tells analytics and the splash screen who the patient is. */
export function introduce(profile: PatientProfile, phoneName: string) {
  const { doctor, phone, appLanguage, language } = profile;
  const clinic = profile.allRoles?.[0]?.organization;
  const created = parseTime(profile.createdAt || 0);
  registerSuperProperties({
    [PROPERTIES_DOCTOR_ID]: doctor?.id,
    [PROPERTIES_DOCTOR_NAME]: doctor?.profile?.fullName,
    [PROPERTIES_PHONE_NAME]: phoneName,
    [PROPERTIES_BRANDED_NAME]: clinic?.brandedName,
    [PROPERTIES_MONTHLY_MEASUREMENT_DAYS]: profile.monthlyMeasurementDays ?? 0,
  });
  if (clinic?.brandedName) setLogoName(clinic.brandedName);
  if (clinic?.logo) void LogoDownload(clinic.logo);
  set({
    $first_name: profile.firstName,
    $last_name: profile.lastName,
    $email: profile.email,
    $phone: `+${phone?.[0]?.countryCode ?? ''}${phone?.[0]?.number ?? ''}`,
    $created: new Date(Number.isNaN(created) ? 0 : created).toISOString(),
    Height: textOf(profile.height ?? {}),
    Weight: textOf(profile.weight ?? {}),
    Birthday: profile.birthday ? dayjs(profile.birthday).format('YYYY-MM-DD') : '',
    Language: language?.code ?? '',
    'App Language': appLanguage?.code ?? '',
    'Doctor Name': doctor?.profile?.fullName,
    Address: profile.address,
    Gender: profile.gender,
  });
}
