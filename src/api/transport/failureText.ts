import { t } from '#/i18n/translator';
import { NO_ANSWER } from './request';

function parsed(reply: string): unknown {
  try {
    return JSON.parse(reply);
  } catch {
    return null;
  }
}

const SESSION_EXPIRED = 'Session invalid or expired';

/** A refusal because the session is over. The patient is told that once, by an alert of its own. */
export function isSessionOver(error: unknown): boolean {
  if (!error) return false;
  const { networkError, message, msg } = (typeof error === 'object' ? error : { message: String(error) }) as {
    networkError?: { statusCode?: number } | null;
    message?: string;
    msg?: string;
  };
  return networkError?.statusCode === 401 || `${message} ${msg}`.includes(SESSION_EXPIRED);
}

/** What a failed request says to the patient. A refusal is the reply's own text, of which only `msg` is meant for them. */
export function failureText(error: unknown): string {
  const failure = (typeof error === 'string' ? parsed(error) : error) as { message?: unknown; msg?: unknown } | null;
  const text = failure?.message ?? failure?.msg;
  if (text === NO_ANSWER) return t(NO_ANSWER);
  return typeof text === 'string' ? text.replaceAll('GraphQL error:', '').trim() : '';
}
