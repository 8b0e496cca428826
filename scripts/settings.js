// Which settings a build needs and holds. Their one list is the code of src/platform/environments.ts.
const { getOriginalEnv } = require('@expo/env');
const { readSource, runSource } = require('./run-source');

const SOURCE = 'src/platform/environments.ts';
const ENVIRONMENT = 'EXPO_PUBLIC_ENVIRONMENT';

const isSetting = (name) => name.startsWith('EXPO_PUBLIC_');
const namesIn = (pattern) => [...new Set([...readSource(SOURCE).matchAll(pattern)].map(([, name]) => name))];

/** Those of all environments. */
const allSettings = () => namesIn(/process\.env\.(EXPO_PUBLIC_\w+)/g);

/** Those that the app reads when it is built for this environment. */
function settingsOf(environment) {
  const read = new Set();
  const get = (_, name) => {
    read.add(name);
    return name === ENVIRONMENT ? environment : '';
  };
  for (const android of [true, false]) {
    const { ENVIRONMENTS } = runSource(SOURCE, {
      imports: { './os': { isAndroid: () => android } },
      env: new Proxy({}, { get }),
    });
    const known = Object.keys(ENVIRONMENTS);
    if (!known.includes(environment)) throw new Error(`${ENVIRONMENT} must be one of ${known.join(', ')}.`);
  }
  return [...read];
}

/** The build's environment as it was before `.env` and its like were loaded into it. */
const namedByBuild = (env = process.env) => getOriginalEnv(env);

const isDevelopment = (env = process.env) => env[ENVIRONMENT] === 'development';

/**
 * Leaves in `env` the settings of its own environment and no others, and gives them. Only a development build takes
 * any from a file; every other build stops when one is missing.
 */
function keepOwnSettings(env = process.env) {
  const own = settingsOf(env[ENVIRONMENT]);
  const given = isDevelopment(env) ? env : namedByBuild(env);
  const optional = namesIn(/optional\(\s*process\.env\.(\w+)/g);
  const missing = own.filter((name) => !given[name]?.trim() && !optional.includes(name));
  if (missing.length > 0 && !isDevelopment(env)) {
    throw new Error(`A ${env[ENVIRONMENT]} build needs these settings in its environment:\n  ${missing.join('\n  ')}`);
  }
  const kept = Object.fromEntries(own.filter((name) => given[name]).map((name) => [name, given[name]]));
  // A development server also serves the files' later changes, under names that it doesn't know yet.
  const candidates = isDevelopment(env) ? allSettings() : Object.keys(env).filter(isSetting);
  for (const name of candidates) if (!(name in kept)) delete env[name];
  return kept;
}

/** A release that fell back to `.env` would reach the stores as a development build, simulators and all. */
function requireNamedEnvironment(env = process.env) {
  if (!namedByBuild(env)[ENVIRONMENT]) throw new Error(`A release for phones needs ${ENVIRONMENT} in its environment.`);
}

module.exports = { SOURCE, allSettings, isDevelopment, keepOwnSettings, requireNamedEnvironment, settingsOf };
