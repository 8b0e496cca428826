import { type Domain, globalId, originOf, refusal, success } from '../domain.ts';
import type { Resolver } from '../graphql.ts';
import { measurementDays, monthOf, patientRecord, profileOf } from '../patientRecord.ts';
import type { Patient } from '../patients.ts';
import { CLINIC, DOCTOR, fullName, portraitOf, STAFF } from '../staff.ts';
import { timeOf, utcText } from '../times.ts';
import { linkTo, storeFile } from './files.ts';

interface Changes {
  email?: string;
  profile?: { appLanguage?: string; avatar?: { fileKey: string } };
}

const userOf = (patient: Patient) => {
  const { appLanguage, avatar, address, height, weight } = profileOf(patient);
  const { firstName, lastName, birthday, gender } = patient;
  const organization = {
    name: CLINIC.businessName,
    brandedName: CLINIC.businessName,
    description: CLINIC.nickName,
    phone: { countryCode: '1', type: 'WORK', number: '8005550142' },
    operationModel: patient.username === 'petra' ? 'ONLINE_OFFLINE' : null,
    customizedFunctions: [],
  };
  return {
    __typename: 'User',
    id: globalId(patient.memberId),
    username: patient.username,
    createdAt: timeOf('2024-03-05T09:30:00'),
    updatedAt: timeOf(profileOf(patient).updatedAt),
    registeredAt: timeOf('2024-03-05T09:30:00'),
    allRoles: [{ refId: patient.memberId, category: 'MEMBER', organization }],
    selectedRole: { organization },
    email: [{ address: patient.email }],
    phone: [{ type: 'MOBILE', countryCode: '1', areaCode: null, number: patient.phone }],
    address: [address],
    monthlyMeasurementDays: measurementDays(patient, monthOf(Date.now())),
    profile: {
      __typename: 'MemberProfile',
      firstName,
      lastName,
      fullName: fullName(patient),
      avatar,
      gender,
      height,
      weight,
      birthday,
      language: { code: 'EL' },
      appLanguage: { code: appLanguage },
      doctor: { id: globalId(DOCTOR.id), profile: { fullName: fullName(DOCTOR) } },
      deviceRecords: { Thermometer: 'APP_SYNC', Oximeter: 'APP_SYNC' },
      extendDevices: patient.username === 'grace' ? ['BP7250'] : [],
    },
  };
};

const touch = (patient: Patient) => {
  profileOf(patient).updatedAt = utcText(Date.now());
};

export const profile: Domain = {
  rest(routes, services) {
    for (const employee of STAFF) {
      const picture = new TextEncoder().encode(portraitOf(employee));
      storeFile(services, employee.avatar.fileKey, picture.buffer, 'image/svg+xml');
    }

    routes.get('/patient/:memberId', (context) => success(context, patientRecord(services.patientOf(context))));

    routes.put('/patient/:memberId', async (context) => {
      const patient = services.patientOf(context);
      const { email, profile: changes = {} } = await context.req.json<Changes>();
      const { fileKey } = changes.avatar ?? {};
      const link = linkTo(services, originOf(context), fileKey);
      if (fileKey && !link) return refusal(context, 404, 'File not found');
      if (email) patient.email = email;
      if (changes.appLanguage) profileOf(patient).appLanguage = changes.appLanguage;
      if (fileKey) profileOf(patient).avatar = { fileKey, link };
      touch(patient);
      return success(context, patientRecord(patient));
    });

    routes.put('/push-notification/upsert-device-token', async (context) => {
      profileOf(services.patientOf(context)).pushToken = await context.req.json();
      return success(context);
    });

    routes.post('/employees/search', async (context) => {
      const { filter } = await context.req.json<{ filter: { idIn: { in: string[] } } }>();
      const found = STAFF.filter(({ id }) => filter.idIn.in.includes(id));
      const content = found.map(({ id, ...employeeProfile }) => ({ id, employeeProfile }));
      return success(context, { content, totalSize: content.length, page: 1 });
    });

    routes.post('/billable-monthly-time/search', async (context) => {
      const { filter } = await context.req.json<{ filter: { monthOfYear: string } }>();
      const days = measurementDays(services.patientOf(context), String(filter.monthOfYear));
      return success(context, { content: days ? [{ measurementDays: days }] : [], totalSize: days ? 1 : 0, page: 1 });
    });
  },

  graphql(services, patient, origin): Record<string, Resolver> {
    if (!patient) return {};
    return {
      user: () => userOf(patient),

      editUser: ({ email, memberProfile, commonProfile }) => {
        const { appLanguage } = (memberProfile ?? {}) as { appLanguage?: string };
        const { fileKey } = (commonProfile as Changes['profile'])?.avatar ?? {};
        if (fileKey) profileOf(patient).avatar = { fileKey, link: linkTo(services, origin, fileKey) };
        if (email) patient.email = String(email);
        if (appLanguage) profileOf(patient).appLanguage = appLanguage;
        touch(patient);
        return userOf(patient);
      },

      upsertDeviceToken: (token) => {
        profileOf(patient).pushToken = token;
        return token;
      },

      upsertUserPreference: ({ sendOnlineClassNotice }) => {
        profileOf(patient).wantsClassNotices = (sendOnlineClassNotice as { value: string }).value === 'YES';
        return { sendOnlineClassNotice };
      },
    };
  },
};
