import { dayjs } from '#/i18n/dates';
import { isAndroid } from '#/platform/os';
import type { AppState } from '#/store/store';
import {
  type AddressRecord,
  type PatientProfile,
  type PatientRecord,
  parseUserProfile,
} from './parsers/profileParsers';
import { type GraphQLClient, gql } from './transport/graphql';
import type { StateReader } from './transport/productBackend';
import { callProduct, memberId, path } from './transport/productBackend';

const USER_PROFILE = gql`
  query getUserProfile($id: EID) {
    user(id: $id) {
      id username createdAt updatedAt registeredAt
      allRoles {
        refId category
        organization {
          name description
          phone { countryCode type number }
          brandedName logo operationModel
          orgPermissions { keepOwnDevices }
          excludeBilling
          customizedFunctions { name isValid }
        }
      }
      selectedRole { organization { name phone { countryCode type number } } }
      email { address }
      phone { type countryCode areaCode number }
      address { type streetName streetNumber floor unit city state postCode country { code description } }
      profile {
        title firstName lastName fullName nickname avatar { link } gender
        ... on MemberProfile {
          height weight birthday gender
          language { code }
          appLanguage { code }
          doctor { id profile { fullName } }
          deviceRecords { Thermometer Oximeter Osmi Veyra Nara QC6 }
          extendDevices
        }
      }
      monthlyMeasurementDays
    }
  }
`;

const EDIT_LANGUAGE = gql`
  mutation editUser($id: EID!, $memberProfile: InputMemberProfile) {
    editUser(id: $id, memberProfile: $memberProfile) {
      id
      profile { ... on MemberProfile { appLanguage { code description } } }
    }
  }
`;

const EDIT_EMAIL = gql`
  mutation editUser($id: EID!, $email: [EmailAddress]) {
    editUser(id: $id, email: $email) {
      id
      email { address }
    }
  }
`;

const UPSERT_DEVICE_TOKEN = gql`
  mutation upsertDeviceToken($memberId: EID!, $token: String!, $platform: PushNotificationPlatformEnum!) {
    upsertDeviceToken(memberId: $memberId, token: $token, platform: $platform) { token platform }
  }
`;

const UPSERT_PREFERENCE = gql`
  mutation upsertUserPreference($memberId: EID!, $sendOnlineClassNotice: UserPreferenceInput) {
    upsertUserPreference(memberId: $memberId, sendOnlineClassNotice: $sendOnlineClassNotice) {
      sendOnlineClassNotice { value }
    }
  }
`;

/** The server's codes for English, Spanish, simplified and traditional Chinese, and Vietnamese. */
export type AppLanguageCode = 'EL' | 'SP' | 'MN' | 'CT' | 'VN';

export type UserChange =
  { email: string } | { profile: { appLanguage: AppLanguageCode } } | { profile: { avatar: { fileKey: string } } };

const pushPlatform = () => (isAndroid() ? 'GCM' : 'APNS');

export const updateDeviceToken = (state: AppState) => {
  const token = state.notifications.registrationToken;
  return callProduct(state, 'PUT', '/push-notification/upsert-device-token', {
    memberId: memberId(state),
    token,
    platform: pushPlatform(),
    ...(isAndroid() && { tokenV2: token }),
  });
};

export const getUser = (state: AppState) => callProduct<PatientRecord>(state, 'GET', path`/patient/${memberId(state)}`);

export const editUser = (state: AppState, change: UserChange) =>
  callProduct(state, 'PUT', path`/patient/${memberId(state)}`, change);

/** The days with readings in a month, "202403". */
export async function getMonthlyMeasurementDays(state: AppState, monthOfYear: string): Promise<number> {
  const filter = { memberId: memberId(state), monthOfYear };
  const { data } = await callProduct<{ content?: { measurementDays?: number | null }[] | null }>(
    state,
    'POST',
    '/billable-monthly-time/search',
    { filter },
  );
  return data?.content?.[0]?.measurementDays ?? 0;
}

type OneOrMany<T> = T | T[] | null;

interface GraphQLUser
  extends Pick<
    PatientProfile,
    'phone' | 'createdAt' | 'updatedAt' | 'registeredAt' | 'selectedRole' | 'allRoles' | 'monthlyMeasurementDays'
  > {
  id: string;
  email?: OneOrMany<{ address?: string | null }>;
  address?: OneOrMany<AddressRecord>;
  profile: Omit<PatientProfile, 'phone' | 'email' | 'address'>;
}

const firstOf = <T>(records: OneOrMany<T> | undefined): T | null =>
  (Array.isArray(records) ? records[0] : records) ?? null;

const joined = (texts: (string | null | undefined)[], separator: string) => texts.filter(Boolean).join(separator);

/** "12 Main St 4B, Springfield, IL" */
function addressLine(address: AddressRecord | null) {
  if (!address) return null;
  const { streetNumber, streetName, unit, city, state, postCode } = address;
  return joined([joined([streetNumber, streetName, unit], ' '), joined([city, state, postCode], ', ')], ', ');
}

/** A day of the calendar. As a moment it would be another day in the next zone, and go back to the clinic as that. */
function birthdayOf(text: string | null | undefined) {
  const day = text?.slice(0, 10);
  return day && dayjs(day, 'YYYY-MM-DD', true).isValid() ? day : null;
}

function profileOf(user: GraphQLUser): PatientProfile {
  const { profile } = user;
  const address = firstOf(user.address);
  return {
    firstName: profile.firstName,
    lastName: profile.lastName,
    height: profile.height,
    weight: profile.weight,
    email: firstOf(user.email)?.address ?? null,
    phone: user.phone,
    address: addressLine(address),
    addressObj: address,
    birthday: birthdayOf(profile.birthday),
    gender: profile.gender,
    language: profile.language,
    appLanguage: profile.appLanguage,
    doctor: profile.doctor,
    createdAt: user.createdAt,
    updatedAt: user.updatedAt,
    registeredAt: user.registeredAt,
    selectedRole: user.selectedRole,
    allRoles: user.allRoles,
    nickname: profile.nickname,
    deviceRecords: profile.deviceRecords,
    extendDevices: profile.extendDevices,
    avatar: profile.avatar,
    monthlyMeasurementDays: user.monthlyMeasurementDays,
  };
}

export const initializeUserAPI = (client: GraphQLClient, getState: StateReader) => {
  const userId = () => getState().auth.user.id;

  const edit = async (mutation: typeof EDIT_EMAIL, variables: Record<string, unknown>) => {
    const data = await client.mutate<{ editUser: { id: string } }>(mutation, { id: userId(), ...variables });
    return { id: data.editUser.id };
  };

  return {
    async getUserProfile(): Promise<PatientProfile> {
      const state = getState();
      if (state.functionality.isHV) return parseUserProfile(await getUser(state)).userProfile;
      try {
        const { user } = await client.query<{ user: GraphQLUser }>(USER_PROFILE, { id: userId() }, 'network-only');
        return profileOf(user);
      } catch (error) {
        console.log('[getUserProfile] ERROR:', error);
        throw error;
      }
    },

    async editUserLanguagePreference(appLanguage: AppLanguageCode): Promise<unknown> {
      const state = getState();
      if (state.functionality.isHV) return editUser(state, { profile: { appLanguage } });
      // This back end takes a profile only together with the birthday.
      const { birthday } = state.userProfile;
      return edit(EDIT_LANGUAGE, {
        memberProfile: { ...(birthday && { birthday: dayjs(birthday).format('YYYY-MM-DD') }), appLanguage },
      });
    },

    async upsertDeviceToken(): Promise<unknown> {
      const state = getState();
      if (state.functionality.isHV) return updateDeviceToken(state);
      const data = await client.mutate<{ upsertDeviceToken: { token: string; platform: string } }>(
        UPSERT_DEVICE_TOKEN,
        { memberId: userId(), token: state.notifications.registrationToken, platform: pushPlatform() },
      );
      return data.upsertDeviceToken;
    },

    async editUserEmail(email: string): Promise<unknown> {
      const state = getState();
      return state.functionality.isHV ? editUser(state, { email }) : edit(EDIT_EMAIL, { email });
    },

    async upsertUserPreferenceSendOnlineClassNotice(send: boolean) {
      if (getState().functionality.isHV) throw null;
      const data = await client.mutate<{ upsertUserPreference: { sendOnlineClassNotice: { value: 'YES' | 'NO' } } }>(
        UPSERT_PREFERENCE,
        { memberId: userId(), sendOnlineClassNotice: { value: send ? 'YES' : 'NO' } },
      );
      return data.upsertUserPreference;
    },
  };
};
