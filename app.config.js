// Adds to app.json what the code and the build's settings decide: permissions, push and entitlements.
const { runSource } = require('./scripts/run-source');

const { ANDROID_DECLARED, IOS_USAGE_TEXTS } = runSource('src/platform/permissionKinds.ts');

const entitlements = () => ({
  // Apple grants it only to builds that carry the health platform's code.
  ...(process.env.IOS_READS_HEALTH === '1' && { 'com.apple.developer.healthkit': true }),
  // Without it every iPhone is called "iPhone", and none is known for a loaner.
  ...(process.env.IOS_READS_PHONE_NAME === '1' && {
    'com.apple.developer.device-information.user-assigned-device-name': true,
  }),
});

module.exports = ({ config }) => ({
  ...config,
  ios: { ...config.ios, infoPlist: { ...config.ios.infoPlist, ...IOS_USAGE_TEXTS }, entitlements: entitlements() },
  android: {
    ...config.android,
    permissions: ANDROID_DECLARED,
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
  },
});
