import type { AppState } from '#/store/store';
import type { ClassSession } from './records/chatRecords';
import { unlessAbandoned } from './transport/openRequests';
import { memberId } from './transport/productBackend';
import { type Envelope, jsonHeaders, reach, textOf } from './transport/request';

/** Not every reply of this service has a code: then its HTTP status tells. */
const callClassService = <T>({ auth, serverConfig }: AppState, path: string, body: object) =>
  unlessAbandoned(async () => {
    const reply = await reach(`${serverConfig.currentServer.restUrl}/class${path}`, {
      method: 'POST',
      headers: jsonHeaders(auth.sessionCredentials.sessionToken),
      body: JSON.stringify(body),
    });
    const envelope: Partial<Envelope<T>> | null = JSON.parse(await textOf(reply));
    const accepted = envelope?.code === undefined ? reply.ok : envelope.code === 200;
    if (!accepted) throw new Error(JSON.stringify(envelope));
    return envelope?.data ?? null;
  });

export async function getSessionList(subjectId: string, state: AppState) {
  const subject = await callClassService<{ sessions?: ClassSession[]; title?: string }>(state, '/get', { subjectId });
  return { sessions: subject?.sessions ?? [], title: subject?.title ?? '' };
}

export const getEnrollSession = (subjectId: string, state: AppState) =>
  callClassService<ClassSession>(state, '/is/enrolled', { subjectId, patientId: memberId(state) });

export const enrollSession = (sessionId: string, state: AppState) =>
  callClassService(state, '/enroll', { sessionId, patientId: memberId(state) });

export const setClassReceive = (receive: boolean, state: AppState) =>
  callClassService(state, '/receive/setup', { patientId: memberId(state), receive });
