import { storage } from '#/platform/storage';

const KEY = 'halvora-older-back-end';

/** The choice outlasts a restart, and holds from the next sign-in on. */
export async function chooseOlderBackEnd(on = true) {
  await (on ? storage.setItem(KEY, 'true') : storage.removeItem(KEY));
  console.log(`From the next sign-in on, the app talks to the ${on ? 'older (GraphQL)' : 'product'} back end.`);
}

export const isOlderBackEndChosen = async () => (await storage.getItem(KEY).catch(() => null)) === 'true';
