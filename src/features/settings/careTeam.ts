/*
 * Looks up people who care for the patient and adds a link to each one's picture, for the care
 * team and for staff in the chat. Both loaders first fetch the people, then the links side by
 * side, and hand the result to the user profile by an action. A picture that fails is reported to
 * analytics and costs nobody their entry.
 */
import { trackWithProperties } from '#/analytics/client';
import {
  DOWNLOAD_EMPLOYEE_AVATAR_URL_FAILED,
  FETCH_EMPLOYEE_AVATAR_FAILED,
  GET_PATIENT_ASSIGNEES_FAILED,
} from '#/analytics/events';
import { type Employee, getEmployeeInfo, getFileManagerDownloadUrl } from '#/api/employeeApi';
import { load } from '#/api/load';
import { type PatientAssignee, parseUserAssignees } from '#/api/parsers/profileParsers';
import { getUser } from '#/api/userApi';
import type { AppState } from '#/store/store';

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

/**
 * avatarUrl tells the cases apart: null means that there is no picture, while after a failed
 * lookup the field is missing.
 */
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
export const getPatientAssignees = () =>
  load({
    ungated: true,
    async request(state) {
      const assignees = Object.values(parseUserAssignees(await getUser(state)).userAssignees);
      // Failed links are caught in withPicture, so one of them can't reject the whole team. The
      // order of the assignees is kept.
      return Promise.all(assignees.map((assignee) => withPicture(state, assignee)));
    },
    resolve: (userAssignees) => ({ type: 'USER_PROFILE::DO_GET_ASSIGNEES', userAssignees }),
    failureEvent: GET_PATIENT_ASSIGNEES_FAILED,
    failureProperties: (error) => ({ error }),
  });

/**
 * Gives an id and member pair, ready for Object.fromEntries. The avatar starts as null and stays
 * so if the link fails, so the name still gets through.
 */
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
export const fetchEmployeeAvatars = (ids: string[]) =>
  load({
    ungated: true,
    async request(state) {
      const { data } = await getEmployeeInfo(state, ids);
      // Turns an answer without a list into a failure, where an empty list is a valid result.
      if (!data?.content) throw new Error('A staff search without a list');
      return Promise.all(data.content.map((employee) => staffMember(state, employee)));
    },
    resolve: (members) => ({ type: 'USER_PROFILE::SET_EMPLOYEE_AVATARS', payload: Object.fromEntries(members) }),
    failureEvent: FETCH_EMPLOYEE_AVATAR_FAILED,
    failureProperties: (error) => ({ error }),
  });
