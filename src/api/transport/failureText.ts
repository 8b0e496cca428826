function parsed(reply: string): unknown {
  try {
    return JSON.parse(reply);
  } catch {
    return null;
  }
}

/** What a failed request says to the patient. A refusal is the reply's own text, of which only `msg` is meant for them. */
export function failureText(error: unknown): string {
  const failure = (typeof error === 'string' ? parsed(error) : error) as { message?: unknown; msg?: unknown } | null;
  const text = failure?.message ?? failure?.msg;
  return typeof text === 'string' ? text.replaceAll('GraphQL error:', '').trim() : '';
}
