import type PubNub from 'pubnub';
import { MESSAGING_URL } from './environments';
import { isAndroid } from './os';

export interface MessagingKeys {
  uuid: string;
  publishKey: string;
  subscribeKey: string;
  authKey: string;
}

export interface MessageEvent<M = unknown> {
  channel: string;
  message: M;
  publisher?: string;
  timetoken: string;
}

export interface MessagingListener<M> {
  message(event: MessageEvent<M>): void;
  /** From now on nothing is missed; what came before must be fetched. */
  connected(): void;
}

/** The service's answer about a phone's pushes. */
interface PushStatus {
  error: boolean;
  statusCode?: number;
  category?: string;
}

export interface MessagingClient<M> {
  subscribe(channels: string[], listener: MessagingListener<M>): void;
  addPushChannels(channels: string[], device: string): Promise<PushStatus>;
  removePushDevice(device: string): Promise<PushStatus>;
  /** The listener hears nothing more. What was asked about pushes still goes out. */
  close(): void;
}

const PAUSE_BETWEEN_FETCHES = 2000;

async function connect({ uuid, ...keys }: MessagingKeys) {
  const { default: Client } = await import('pubnub');
  const [, scheme, origin] = /^(https?):\/\/([^/]+)/.exec(MESSAGING_URL) ?? [];
  const place = origin ? { origin, ssl: scheme === 'https' } : { ssl: true };
  return new Client({ userId: uuid, ...keys, ...place, logLevel: Client.LogLevel.None, presenceTimeout: 120 });
}

/** The client's name for Android's gateway is no longer "gcm". */
const gateway = () => (isAndroid() ? ({ pushGateway: 'fcm' } as const) : ({ pushGateway: 'apns' } as const));

/** A client of the messaging service. Its library loads when it's first asked for something. */
export function createMessagingClient<M>(keys: MessagingKeys): MessagingClient<M> {
  let client: Promise<PubNub> | undefined;
  let asked: Promise<unknown> = Promise.resolve();
  let closed = false;

  function loaded() {
    client ??= connect(keys).catch((error) => {
      // A library that couldn't be fetched, off line perhaps, is asked for again.
      client = undefined;
      throw error;
    });
    return client;
  }

  function ask(question: (client: PubNub) => Promise<unknown>) {
    const answer = loaded()
      .then(question)
      .then(
        (): PushStatus => ({ error: false }),
        ({ status }: { status?: PushStatus }) => ({
          error: true,
          statusCode: status?.statusCode,
          category: status?.category,
        }),
      );
    asked = Promise.all([asked, answer]);
    return answer;
  }

  async function listen(channels: string[], listener: MessagingListener<M>) {
    const pubNub = await loaded();
    if (closed) return;
    pubNub.addListener({
      message: ({ channel, message, publisher, timetoken }) => {
        if (!closed) listener.message({ channel, message: message as M, publisher, timetoken: String(timetoken) });
      },
      status: ({ category }) => {
        if (!closed && /^PN(C|Rec)onnectedCategory$/.test(category)) listener.connected();
      },
    });
    pubNub.subscribe({ channels });
  }

  const warn = (error: unknown) => console.warn('messaging', error);

  function subscribe(channels: string[], listener: MessagingListener<M>) {
    if (closed) return;
    listen(channels, listener).catch((error) => {
      warn(error);
      if (!client) setTimeout(subscribe, PAUSE_BETWEEN_FETCHES, channels, listener);
    });
  }

  return {
    subscribe,
    addPushChannels: (channels, device) => ask(({ push }) => push.addChannels({ channels, device, ...gateway() })),
    removePushDevice: (device) => ask(({ push }) => push.deleteDevice({ device, ...gateway() })),
    close() {
      closed = true;
      asked.then(async () => (await client)?.destroy()).catch(warn);
    },
  };
}
