const { createHash } = require('node:crypto');
const { getDefaultConfig } = require('expo/metro-config');
const { withLateSharedPart } = require('./scripts/late-shared-part');
const { keepOwnSettings, requireNamedEnvironment } = require('./scripts/settings');

const config = getDefaultConfig(__dirname);

// Settings are written into the code as it is bundled, so what was cached with other values is of no use.
const settings = createHash('sha256').update(JSON.stringify(keepOwnSettings())).digest('hex');
config.cacheVersion = `${config.cacheVersion}-${settings}`;

const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = (entries, options, ...rest) => {
  if (!options.dev && options.platform !== 'web') requireNamedEnvironment();
  return getTransformOptions(entries, options, ...rest);
};

config.serializer.customSerializer = withLateSharedPart(config.serializer.customSerializer);

module.exports = config;
