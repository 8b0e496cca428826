const { withAndroidManifest } = require('expo/config-plugins');

/** Android tells whether an address can be opened only for the schemes that the app declares. */
module.exports = (config, schemes) =>
  withAndroidManifest(config, (build) => {
    const { manifest } = build.modResults;
    manifest.queries = [
      ...(manifest.queries ?? []),
      {
        intent: schemes.map((scheme) => ({
          action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
          data: [{ $: { 'android:scheme': scheme } }],
        })),
      },
    ];
    return build;
  });
