const RETRY_AFTER = 2000;

/** For a part of the app that a browser fetches as a file of its own: a lost connection only makes it later. */
export async function untilLoaded<T>(load: () => Promise<T>, onFailure?: () => void): Promise<T> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      console.warn('loading', error);
      onFailure?.();
      await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER));
    }
  }
}
