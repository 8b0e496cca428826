const { withAndroidManifest, withEntitlementsPlist } = require('expo/config-plugins');
const { isDevelopment } = require('../scripts/settings');

function requireSetting(name) {
  if (!process.env[name] && !isDevelopment()) throw new Error(`This build needs ${name} to receive pushes.`);
}

/** Each shell asks for its own system's setting only, and only when it is generated. */
module.exports = (config) => {
  const withService = withAndroidManifest(config, (build) => {
    requireSetting('GOOGLE_SERVICES_FILE');
    return build;
  });
  return withEntitlementsPlist(withService, (build) => {
    requireSetting('APS_ENVIRONMENT');
    build.modResults['aps-environment'] = process.env.APS_ENVIRONMENT || 'development';
    return build;
  });
};
