const { AndroidConfig, withAndroidManifest, withMainActivity, withProjectBuildGradle } = require('expo/config-plugins');

const CREATION = 'super.onCreate(null)';
const FORGETTING = 'if (savedInstanceState != null) intent.replaceExtras(Bundle())';

/** Android starts a killed app with what has once started it: a tapped push would lead to its page again each time. */
const withEachTapOnce = (config) =>
  withMainActivity(config, (build) => {
    const file = build.modResults;
    if (!file.contents.includes(FORGETTING)) {
      file.contents = file.contents.replace(CREATION, `${FORGETTING}\n    ${CREATION}`);
    }
    return build;
  });

const ONE_ANDROID = `
subprojects {
  plugins.withId('com.android.library') {
    androidComponents.finalizeDsl { it.compileSdk = rootProject.ext.compileSdkVersion }
  }
}
`;

/** A library that names an older Android itself stops the build: React Native's own parts ask for a newer one. */
const withOneAndroid = (config) =>
  withProjectBuildGradle(config, ({ modResults: file, ...build }) => {
    const contents = file.contents.includes(ONE_ANDROID) ? file.contents : file.contents + ONE_ANDROID;
    return { ...build, modResults: { ...file, contents } };
  });

/** What Android reads in the manifest, and app.json can't say. */
module.exports = (config) =>
  withAndroidManifest(withOneAndroid(withEachTapOnce(config)), (build) => {
    const scan = build.modResults.manifest['uses-permission'].find(
      ({ $ }) => $['android:name'] === 'android.permission.BLUETOOTH_SCAN',
    );
    // Else a scan finds nothing without the permission for the phone's location, which the app never asks for there.
    scan.$['android:usesPermissionFlags'] = 'neverForLocation';

    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(build.modResults);
    // On an iPhone the app locks itself; its `orientation` must let films turn.
    activity['android:screenOrientation'] = 'portrait';
    // Else the app starts anew whenever a keyboard with arrow keys connects, or falls asleep.
    const handled = new Set([...activity['android:configChanges'].split('|'), 'navigation']);
    activity['android:configChanges'] = [...handled].join('|');
    return build;
  });
