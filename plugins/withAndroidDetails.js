const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** What Android reads in the manifest, and app.json can't say. */
module.exports = (config) =>
  withAndroidManifest(config, (build) => {
    const scan = build.modResults.manifest['uses-permission'].find(
      ({ $ }) => $['android:name'] === 'android.permission.BLUETOOTH_SCAN',
    );
    // Else a scan finds nothing without the permission for the phone's location, which the app never asks for there.
    scan.$['android:usesPermissionFlags'] = 'neverForLocation';

    // On an iPhone the app locks itself; its `orientation` must let films turn.
    AndroidConfig.Manifest.getMainActivityOrThrow(build.modResults).$['android:screenOrientation'] = 'portrait';
    return build;
  });
