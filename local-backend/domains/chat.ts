import type { Domain } from '../domain.ts';

/** The patient's identity at the messaging service, and the channel shared with the care team. */
export const chat: Domain = {
  graphql: (_services, patient) => ({
    getUserChatInfo: () =>
      patient && {
        __typename: 'UserChatInfo',
        userChatId: `patient-${patient.memberId}`,
        publishKey: 'local-publish-key',
        subscribeKey: 'local-subscribe-key',
        authKey: `auth-${patient.memberId}`,
        cipherKey: null,
        channels: [
          {
            __typename: 'ChatChannel',
            teamId: 'team-1',
            name: `care-team-${patient.memberId}`,
            description: 'Pelbrook Family Clinic',
          },
        ],
      },
  }),
};
