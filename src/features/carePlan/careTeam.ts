import type { CareTeam, EnrolledProgram } from '#/api/records/programRecords';

export interface CareTeamMember {
  primary: boolean;
  title?: string | null;
  fullName?: string | null;
  /** The address of the picture. */
  avatarLink?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  id?: string;
}

export const teamOf = (program: EnrolledProgram | undefined): CareTeam | undefined => program?.team?.[0];

/** The primary members come first. */
export const membersOf = (team: CareTeam | undefined): CareTeamMember[] =>
  (team?.members ?? [])
    .map(({ primary, user }) => ({
      primary: Boolean(primary),
      title: user?.profile?.title,
      fullName: user?.profile?.fullName,
      avatarLink: user?.profile?.avatar?.link,
      firstName: user?.profile?.firstName,
      lastName: user?.profile?.lastName,
      id: user?.id,
    }))
    .sort((a, b) => Number(b.primary) - Number(a.primary));

export const contactOf = (team: CareTeam | undefined) =>
  team ? { contactName: team.contactName || team.name, phone: team.phone } : null;
