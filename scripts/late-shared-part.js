const { createHash } = require('node:crypto');

const addressOf = ({ filename }) => `/${filename}`;
const isData = ({ metadata }) => metadata.isAsync && metadata.modulePaths.every((file) => file.endsWith('.json'));

/**
 * What several late parts of the browser's bundle have in common lies in one file, which Expo makes the page wait for.
 * It holds nearly all that draws, and the start needs none of it. So the page gets a note in its place, and the app
 * fetches it (`src/app/lateParts.ts`).
 */
function deferSharedPart(artifacts) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const shared = scripts.find(({ filename }) => filename.includes('/__common-'));
  if (!shared) return;
  const facts = { address: addressOf(shared), notNeededBy: scripts.filter(isData).map(addressOf) };
  const source = `globalThis.SHARED_PART=${JSON.stringify(facts)};`;
  const filename = shared.filename.replace(/__common-\w+/, `note-${createHash('md5').update(source).digest('hex')}`);
  artifacts.push({ ...shared, filename, source });
  shared.metadata = { ...shared.metadata, isAsync: true };
  for (const { metadata } of scripts) {
    metadata.requires &&= metadata.requires.map((name) => (name === shared.filename ? filename : name));
  }
}

exports.withLateSharedPart = (serializer) =>
  // Expo knows its own serializer by marks on the function.
  Object.assign(async (...request) => {
    const bundle = await serializer(...request);
    if (bundle.artifacts) deferSharedPart(bundle.artifacts);
    return bundle;
  }, serializer);
