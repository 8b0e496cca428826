const { mkdirSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const DOMAINS = ['root', 'file', 'database', 'sharedpref', 'external'];
const NOTHING = DOMAINS.map((domain) => `    <exclude domain="${domain}" path="." />`).join('\n');
const RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${NOTHING}
  </cloud-backup>
  <device-transfer>
${NOTHING}
  </device-transfer>
</data-extraction-rules>
`;

const withRulesFile = (config) =>
  withDangerousMod(config, [
    'android',
    (build) => {
      const folder = path.join(build.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      writeFileSync(path.join(folder, 'no_backup.xml'), RULES);
      return build;
    },
  ]);

/** From Android 12 on, `allowBackup` no longer keeps an app's data from being copied to a new phone: these rules do. */
module.exports = (config) =>
  withAndroidManifest(withRulesFile(config), (build) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(build.modResults);
    application.$['android:dataExtractionRules'] = '@xml/no_backup';
    return build;
  });
