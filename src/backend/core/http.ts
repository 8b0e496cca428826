/*
 * Sends one request with the platform's fetch and reads the whole answer, as parsed JSON where
 * possible and else as text. An answer outside 200 to 299 becomes an HttpError with the same
 * status and data members as a normal response.
 */
import type { MethodTypeEnum } from './method';

export interface HttpRequest {
  readonly verb: MethodTypeEnum;
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  /** A form goes as it is, anything else as JSON. */
  readonly body?: unknown;
}

export interface HttpResponse {
  readonly status: number;
  readonly data: unknown;
}

/** An answer outside 200 to 299. */
export class HttpError extends Error implements HttpResponse {
  constructor(
    readonly status: number,
    readonly data: unknown,
  ) {
    super(`Request failed with status ${status}`);
    this.name = 'HttpError';
  }
}

export async function sendHttp({ verb, url, headers, body }: HttpRequest): Promise<HttpResponse> {
  const isJson = body !== undefined && !(body instanceof FormData);
  const response = await fetch(url, {
    method: verb,
    headers: isJson ? { 'content-type': 'application/json', ...headers } : headers,
    body: isJson ? JSON.stringify(body) : body,
  });
  // Read as text first, because a body can be read only once and may not be JSON.
  const data = parse(await response.text());
  if (!response.ok) throw new HttpError(response.status, data);
  return { status: response.status, data };
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
