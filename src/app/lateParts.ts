declare global {
  /** Set in an export, by `scripts/late-shared-part.js`. */
  var SHARED_PART: { address: string; notNeededBy: string[] } | undefined;
  var __loadBundleAsync: (address: string) => Promise<void>;
}

/** Lets a browser fetch the parts of the bundle that come as files of their own. */
export function allowLateParts() {
  // All of `expo` would bring React along.
  require('expo/src/Expo.fx');
  const { SHARED_PART: shared, __loadBundleAsync: load } = globalThis;
  if (!shared) return;
  globalThis.__loadBundleAsync = async (address) => {
    // One after the other: a part that is run without what it needs stays broken.
    if (!shared.notNeededBy.includes(address)) await load(shared.address);
    await load(address);
  };
}
