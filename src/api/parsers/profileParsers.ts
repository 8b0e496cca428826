/** A quantity as the back ends keep it, such as a height. */
export interface Quantity {
  value?: number | string | null;
  unit?: string | null;
}

export interface PhoneEntry {
  type?: string | null;
  countryCode?: string | null;
  areaCode?: string | null;
  number?: string | null;
}

export interface AddressRecord {
  type?: string | null;
  streetName?: string | null;
  streetNumber?: string | null;
  floor?: string | null;
  unit?: string | null;
  city?: string | null;
  state?: string | null;
  postCode?: string | null;
  country?: { code?: string | null; description?: string | null } | null;
}

interface ProfileOrganization {
  id?: string;
  name?: string | null;
  brandedName?: string | null;
  description?: string | null;
  logo?: string | null;
  operationModel?: string | null;
  orgPermissions?: { keepOwnDevices?: boolean | null } | null;
  excludeBilling?: boolean | null;
  phone?: PhoneEntry | null;
}

/** The patient as every screen knows them, whichever back end answered. */
export interface PatientProfile {
  registeredAt?: string | number | null;
  createdAt?: string | number | null;
  updatedAt?: string | number | null;
  email?: string | null;
  phone?: PhoneEntry[] | null;
  /** One line of text, or what the product back end keeps. */
  address?: string | AddressRecord | AddressRecord[] | null;
  addressObj?: AddressRecord | null;
  monthlyMeasurementDays?: number | null;
  firstName?: string | null;
  lastName?: string | null;
  nickname?: string | null;
  avatar?: { link?: string | null } | null;
  height?: Quantity | null;
  weight?: Quantity | null;
  birthday?: string | null;
  gender?: string | null;
  language?: { code?: string | null } | null;
  appLanguage?: { code?: string | null } | null;
  languages?: unknown;
  doctor?: { id?: string; profile?: { fullName?: string | null } | null } | null;
  selectedRole?: { organization?: ProfileOrganization | null } | null;
  allRoles?: { category?: string; refId?: string; organization?: ProfileOrganization | null }[] | null;
  deviceRecords?: Record<string, string | null> | null;
  extendDevices?: unknown;
}

interface StaffUser {
  id?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  avatar?: { fileKey?: string | null } | null;
  roles?: unknown;
}

/** A patient as the product back end keeps them; any part may be missing. */
export interface PatientRecord
  extends Pick<PatientProfile, 'createdAt' | 'updatedAt' | 'email' | 'phone' | 'address' | 'monthlyMeasurementDays'> {
  id?: string | null;
  loginId?: string | null;
  profile?:
    | (Pick<
        PatientProfile,
        'firstName' | 'lastName' | 'avatar' | 'height' | 'weight' | 'birthday' | 'gender' | 'languages'
      > & {
        nickName?: string | null;
        doctorUser?: StaffUser | null;
        /** The code alone, or in a record. */
        appLanguage?: string | PatientProfile['appLanguage'];
      })
    | null;
  clinic?: { id?: string | null; businessName?: string | null; nickName?: string | null } | null;
  assignedToCAUser?: StaffUser | null;
  assignedToRDUser?: StaffUser | null;
}

interface Answer<T> {
  data?: T | null;
}

export interface SignInAnswer {
  sessionToken?: string;
  userInfo?: PatientRecord | null;
  chatInfo?: { authKey?: string; publishKey?: string; subscribeKey?: string } | null;
}

const globalId = (kind: 'accounts' | 'organizations', id: string | null | undefined) =>
  id ? btoa(`${kind}:${id}`) : '';

function profileOf(record: PatientRecord): PatientProfile {
  const { createdAt, updatedAt, email, phone, address, monthlyMeasurementDays, profile, clinic } = record;
  const doctor = profile?.doctorUser;
  const appLanguage = profile?.appLanguage;
  return {
    registeredAt: createdAt,
    createdAt,
    updatedAt,
    email,
    phone,
    address,
    monthlyMeasurementDays,
    addressObj: null,
    firstName: profile?.firstName,
    lastName: profile?.lastName,
    nickname: profile?.nickName,
    avatar: profile?.avatar,
    height: profile?.height,
    weight: profile?.weight,
    birthday: profile?.birthday,
    gender: profile?.gender,
    language: { code: 'EL' },
    appLanguage: typeof appLanguage === 'string' ? { code: appLanguage } : appLanguage,
    languages: profile?.languages,
    doctor: {
      id: globalId('accounts', doctor?.id),
      profile: { fullName: [doctor?.firstName, doctor?.lastName].filter(Boolean).join(' ') },
    },
    allRoles: [
      {
        category: 'MEMBER',
        organization: {
          id: globalId('organizations', clinic?.id),
          name: clinic?.businessName,
          brandedName: clinic?.businessName,
          description: clinic?.nickName,
          logo: null,
          operationModel: null,
          orgPermissions: null,
        },
      },
    ],
  };
}

/** What a sign-in starts with: user, credentials, profile and the keys of the chat. */
export function parseAuthInfo(answer: Answer<SignInAnswer>) {
  const { sessionToken, userInfo, chatInfo } = answer.data ?? {};
  return {
    user: { id: globalId('accounts', userInfo?.id), username: userInfo?.loginId ?? undefined },
    sessionCredentials: { sessionToken },
    userProfile: profileOf(userInfo ?? {}),
    chatInfo: {
      uuid: userInfo?.id ?? undefined,
      authKey: chatInfo?.authKey,
      publishKey: chatInfo?.publishKey,
      subscribeKey: chatInfo?.subscribeKey,
    },
  };
}

export const parseUserProfile = (answer: Answer<PatientRecord>) => ({ userProfile: profileOf(answer.data ?? {}) });

export interface PatientAssignee {
  role: string;
  /** Empty when nobody is assigned, like the other texts. */
  id: string;
  /** The file key of the picture. */
  avatar: string;
  firstName: string;
  lastName: string;
}

const assigneeOf = (role: string, user: StaffUser | null | undefined): PatientAssignee => ({
  role,
  id: user?.id ?? '',
  avatar: user?.avatar?.fileKey ?? '',
  firstName: user?.firstName ?? '',
  lastName: user?.lastName ?? '',
});

function dietitianRole(roles: unknown = []) {
  if (!Array.isArray(roles)) return 'Unknown';
  return ['RD', 'HC'].find((role) => roles.includes(role)) ?? 'Unknown';
}

/** The care team by its slots. One person in two slots is shown once. */
export function parseUserAssignees(answer: Answer<PatientRecord>): { userAssignees: Record<string, PatientAssignee> } {
  const { profile, assignedToCAUser, assignedToRDUser } = answer.data ?? {};
  const Provider = assigneeOf('Provider', profile?.doctorUser);
  const CA = assigneeOf('CA', assignedToCAUser);
  const RD = assigneeOf(dietitianRole(assignedToRDUser?.roles), assignedToRDUser);
  return { userAssignees: CA.id === RD.id ? { Provider, RD } : { Provider, CA, RD } };
}
