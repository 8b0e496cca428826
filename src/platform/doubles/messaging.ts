import type { MessagingClient, MessagingKeys, MessagingListener } from '../messaging';

interface Made {
  keys: MessagingKeys;
  channels: string[];
  listener?: MessagingListener<unknown>;
  closed: boolean;
}

/** Every client that was made, the latest last. None of them reaches a network. */
export const messagingClients: Made[] = [];

/** The channels that each phone gets pushes for. */
export const pushChannels = new Map<string, string[]>();

export function createMessagingClient(keys: MessagingKeys): MessagingClient<unknown> {
  const made: Made = { keys, channels: [], closed: false };
  messagingClients.push(made);
  return {
    subscribe: (channels, listener) => void Object.assign(made, { channels, listener }),
    async addPushChannels(channels, device) {
      pushChannels.set(device, channels);
      return { error: false };
    },
    async removePushDevice(device) {
      pushChannels.delete(device);
      return { error: false };
    },
    close: () => void Object.assign(made, { closed: true, listener: undefined }),
  };
}
