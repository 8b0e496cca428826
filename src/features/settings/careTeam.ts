import { trackWithProperties } from '#/analytics/client';
import {
  DOWNLOAD_EMPLOYEE_AVATAR_URL_FAILED,
  FETCH_EMPLOYEE_AVATAR_FAILED,
  GET_PATIENT_ASSIGNEES_FAILED,
} from '#/analytics/events';
import { type Employee, getEmployeeInfo, getFileManagerDownloadUrl } from '#/api/employeeApi';
import { type PatientAssignee, parseUserAssignees } from '#/api/parsers/profileParsers';
import { samePatient } from '#/api/transport/openRequests';
import { getUser } from '#/api/userApi';
import type { AppState, Thunk } from '#/store/store';

/** One of the patient's care team, with an address of the picture; null for one without a picture. */
export interface CareTeamAssignee extends PatientAssignee {
  avatarUrl?: string | null;
}

/** A member of the staff as the chat shows them. */
export interface StaffMember {
  firstName: string;
  lastName: string;
  avatar: string | null;
}

const pictureLink = async (state: AppState, fileKey: string) =>
  (await getFileManagerDownloadUrl(state, { fileKey })).data?.url;

async function withPicture(state: AppState, assignee: PatientAssignee): Promise<CareTeamAssignee> {
  if (!assignee.avatar) {
    console.warn('No picture of', assignee.role, assignee.firstName, assignee.lastName);
    return { ...assignee, avatarUrl: null };
  }
  try {
    return { ...assignee, avatarUrl: await pictureLink(state, assignee.avatar) };
  } catch (error) {
    trackWithProperties(DOWNLOAD_EMPLOYEE_AVATAR_URL_FAILED, { error });
    return assignee;
  }
}

/** Loads the care team. */
export const getPatientAssignees = (): Thunk<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const isSamePatient = samePatient();
  try {
    const assignees = Object.values(parseUserAssignees(await getUser(state)).userAssignees);
    const userAssignees = await Promise.all(assignees.map((assignee) => withPicture(state, assignee)));
    // A missing picture fails nothing, so the requests alone don't tell that the patient has left meanwhile.
    if (!isSamePatient()) return;
    dispatch({ type: 'USER_PROFILE::DO_GET_ASSIGNEES', userAssignees });
  } catch (error) {
    trackWithProperties(GET_PATIENT_ASSIGNEES_FAILED, { error });
  }
};

async function staffMember(state: AppState, { id, employeeProfile }: Employee): Promise<[string, StaffMember]> {
  const { firstName, lastName, avatar } = employeeProfile ?? {};
  const member: StaffMember = { firstName: firstName ?? 'Unknown', lastName: lastName ?? 'Unknown', avatar: null };
  try {
    if (avatar?.fileKey) member.avatar = (await pictureLink(state, avatar.fileKey)) ?? null;
  } catch (error) {
    trackWithProperties(FETCH_EMPLOYEE_AVATAR_FAILED, { error });
  }
  return [id, member];
}

/** Looks up the names and pictures of staff for the chat. */
export const fetchEmployeeAvatars =
  (ids: string[]): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const isSamePatient = samePatient();
    try {
      const { data } = await getEmployeeInfo(state, ids);
      if (!data?.content) throw new Error('A staff search without a list');
      const members = await Promise.all(data.content.map((employee) => staffMember(state, employee)));
      if (!isSamePatient()) return;
      dispatch({ type: 'USER_PROFILE::SET_EMPLOYEE_AVATARS', payload: Object.fromEntries(members) });
    } catch (error) {
      trackWithProperties(FETCH_EMPLOYEE_AVATAR_FAILED, { error });
    }
  };
