// Generates the Android and iOS projects in a scratch folder and checks what the app's code relies on.
import assert from 'node:assert/strict';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { after, before, test } from 'node:test';
import plist from '@expo/plist';
import { ROOT, readSource, runSource } from '../run-source.js';
import { expo, filesIn, productFiles } from './support.mjs';

/** What in the code makes iOS ask for each usage text. iOS ends an app that asks without one. */
const IOS_ASKS = {
  NSCameraUsageDescription: /requestCameraPermissions|launchCameraAsync|<CameraView/,
  NSMicrophoneUsageDescription: /request(Microphone|Recording)Permissions/,
  NSContactsUsageDescription: /from 'expo-contacts/,
  NSPhotoLibraryUsageDescription: /requestMediaLibraryPermissions|launchImageLibraryAsync/,
  NSPhotoLibraryAddUsageDescription: /shareAsync|saveToLibraryAsync/,
  NSBluetoothAlwaysUsageDescription: /CBCentralManager/,
  NSLocationWhenInUseUsageDescription: /from 'expo-location|CLLocationManager/,
  NSCalendarsFullAccessUsageDescription: /from 'expo-calendar/,
  NSFaceIDUsageDescription: /from 'expo-local-authentication|requireAuthentication/,
  NSHealthShareUsageDescription: /HKHealthStore|NativeModule<\w+>\('\w*(Fitness|Health)/,
};

/** Native parts that a build may add. */
const NOT_HERE = ['Fitness', 'ZoomSDK', 'HalvoraCrashReports'];

const scratch = mkdtempSync(path.join(tmpdir(), 'halvora-shells-'));
const code = productFiles().map(readSource).join('\n');
const app = JSON.parse(readSource('app.json')).expo;

const PUSH = { APS_ENVIRONMENT: 'production', GOOGLE_SERVICES_FILE: path.join(scratch, 'services.json') };
const SERVICES = '{"project_info":{"project_id":"checked"}}';

const generated = (file) => readFileSync(path.join(scratch, file), 'utf8');
const manifest = () => generated('android/app/src/main/AndroidManifest.xml');
const iosList = (file) => (plist.default ?? plist).parse(generated(`ios/${app.name}/${file}`));

function generate(platform, settings) {
  const template = path.join(ROOT, 'node_modules/expo/template.tgz');
  const args = ['prebuild', '--no-install', '--platform', platform, '--template', template];
  return expo(args, { EXPO_PUBLIC_ENVIRONMENT: 'production', ...settings }, scratch);
}

before(() => {
  for (const name of ['package.json', 'app.json', 'app.config.js']) {
    cpSync(path.join(ROOT, name), path.join(scratch, name));
  }
  for (const name of ['node_modules', 'plugins', 'scripts', 'src', 'modules']) {
    symlinkSync(path.join(ROOT, name), path.join(scratch, name));
  }
  writeFileSync(PUSH.GOOGLE_SERVICES_FILE, SERVICES);
  const { ok, output } = generate('all', { ...PUSH, IOS_READS_PHONE_NAME: '1' });
  assert.ok(ok, output);
});
after(() => rmSync(scratch, { recursive: true }));

/** Runs the entry, with the framework's own registration, against a registry that only takes notes. */
function registered() {
  const components = new Map();
  const native = {
    AppRegistry: { registerComponent: (name, provide) => components.set(name, provide()) },
    Platform: { OS: 'ios' },
  };
  const { default: registerRootComponent } = runSource('node_modules/expo/src/launch/registerRootComponent.tsx', {
    imports: { '../Expo.fx': {}, 'react-native': native },
    env: { NODE_ENV: 'production' },
  });
  const entry = runSource('src/app/entry.tsx', {
    imports: { expo: { registerRootComponent }, 'react-native': native, './AppRoot': { AppRoot: 'the app' } },
  });
  runSource('index.ts', { imports: { '#/app/entry': entry } });
  return components;
}

test('both shells ask for a component that the app registers', () => {
  const activity = generated(`android/app/src/main/java/${app.android.package.replaceAll('.', '/')}/MainActivity.kt`);
  // On iOS the framework's scene delegate asks.
  const ios = readSource('node_modules/expo/ios/AppDelegates/ExpoReactNativeFactoryProvider.swift');
  const asked = [/getMainComponentName\(\).*"(\w+)"/.exec(activity)[1], /return "(\w+)"/.exec(ios)[1]];
  for (const name of [...asked, 'Tevrin']) assert.equal(registered().get(name), 'the app', name);
});

test('iOS gets its window from a scene, without which no build by Xcode 27 opens', () => {
  const { UISceneConfigurations: scenes } = iosList('Info.plist').UIApplicationSceneManifest;
  assert.ok(scenes.UIWindowSceneSessionRoleApplication[0].UISceneDelegateClassName);
  assert.doesNotMatch(generated(`ios/${app.name}/AppDelegate.swift`), /UIWindow\(frame/);
});

test('Android declares every permission that the code names', () => {
  const inModules = filesIn('modules').filter((file) => file.endsWith('AndroidManifest.xml'));
  const declarations = [manifest(), ...inModules.map(readSource)].join().match(/<uses-permission [^>]+>/g);
  const declared = declarations.filter((line) => !line.includes('"remove"')).join();
  const named = [...code.matchAll(/(?:android\.permission|PermissionsAndroid\.PERMISSIONS)\.([A-Z_]+)/g)];
  assert.ok(named.length > 0);
  const missing = named.map(([, name]) => name).filter((name) => !declared.includes(`"android.permission.${name}"`));
  assert.deepEqual(missing, []);
});

test('our native modules have every function that the code calls', () => {
  const native = filesIn('modules').filter((file) => /\.(kt|swift)$/.test(file));
  const sources = native.map(readSource).join();
  const doors = [...code.matchAll(/requireOptionalNativeModule<(\w+|{[^}]+})>\('(\w+)'\)/g)];
  const own = doors.filter(([, , name]) => !NOT_HERE.includes(name));
  assert.ok(own.length > 0);
  for (const [, type, name] of own) {
    assert.ok(sources.includes(`Name("${name}")`), `no ${name}`);
    const functions = type.startsWith('{') ? type : RegExp(`interface ${type} {([^}]+)}`).exec(code)[1];
    for (const [, called] of functions.matchAll(/(\w+)\(/g))
      assert.match(sources, RegExp(`Function.*\\("${called}"\\)`));
  }
});

test('Android finds devices without knowing where the phone is', () => {
  const scan = /<uses-permission [^>]*"android\.permission\.BLUETOOTH_SCAN"[^>]*>/.exec(manifest())[0];
  assert.match(scan, /android:usesPermissionFlags="neverForLocation"/);
});

test('no web page can start the app, and hand it a notification that nobody sent', () => {
  const activity = /<activity [^>]*"\.MainActivity".*?<\/activity>/s.exec(manifest())[0];
  assert.doesNotMatch(activity, /BROWSABLE/);
});

test('a tapped push leads to its page once, also when Android brings the killed app back', () => {
  const activity = generated(`android/app/src/main/java/${app.android.package.replaceAll('.', '/')}/MainActivity.kt`);
  assert.match(activity, /if \(savedInstanceState != null\) intent\.replaceExtras\(Bundle\(\)\)\s+super\.onCreate/);
});

test('all Android libraries are compiled against the same Android as the app', () => {
  assert.match(
    generated('android/build.gradle'),
    /finalizeDsl { it\.compileSdk = rootProject\.ext\.compileSdkVersion }/,
  );
});

test('a keyboard, the phone’s dark hours and a turned film leave the Android app running', () => {
  const [, handled] = /<activity [^>]*"\.MainActivity"[^>]*android:configChanges="([^"]+)"/.exec(manifest());
  for (const change of ['keyboard', 'keyboardHidden', 'navigation', 'uiMode', 'orientation', 'screenSize'])
    assert.ok(handled.split('|').includes(change), change);
});

test('pages stay upright, and films may turn', () => {
  assert.match(manifest(), /<activity [^>]*"\.MainActivity"[^>]*android:screenOrientation="portrait"/);
  assert.ok(iosList('Info.plist').UISupportedInterfaceOrientations.includes('UIInterfaceOrientationLandscapeLeft'));
});

test('both shells bring the regular and the bold letters of the app', () => {
  const [, family] = /FONT_FAMILY = '(.+)'/.exec(code);
  const application = generated(
    `android/app/src/main/java/${app.android.package.replaceAll('.', '/')}/MainApplication.kt`,
  );
  const [, resource] = RegExp(`addCustomFont\\(this, "${family}", R\\.font\\.(\\w+)\\)`).exec(application);
  const weights = generated(`android/app/src/main/res/font/${resource}.xml`).match(/(?<=fontWeight=")\d+/g);
  assert.deepEqual(weights, ['400', '700']);
  assert.deepEqual(iosList('Info.plist').UIAppFonts, ['NotoSans_400Regular.ttf', 'NotoSans_700Bold.ttf']);
});

test('the system draws its own dialogues light, as the app is', () => {
  assert.match(generated('android/app/src/main/res/values/strings.xml'), /user_interface_style"[^>]*>light</);
  assert.equal(iosList('Info.plist').UIUserInterfaceStyle, 'Light');
});

test('iOS has a usage text of our own for all that the code asks for', () => {
  const info = iosList('Info.plist');
  const asked = Object.keys(IOS_ASKS).filter((key) => IOS_ASKS[key].test(code));
  assert.ok(asked.length > 0);
  // The framework fills in texts that name the product by this variable.
  const missing = asked.filter((key) => !info[key] || info[key].includes('$(PRODUCT_NAME)'));
  assert.deepEqual(missing, []);
});

test('pushes reach both systems, also in the background', () => {
  assert.ok(iosList('Info.plist').UIBackgroundModes.includes('remote-notification'));
  assert.equal(iosList(`${app.name}.entitlements`)['aps-environment'], 'production');
  assert.equal(generated('android/app/google-services.json'), SERVICES);
  assert.match(generated('android/app/build.gradle'), /com\.google\.gms\.google-services/);
  assert.match(manifest(), /default_notification_channel_id" android:value="default"/);
});

test('iOS compiles SDWebImage: the App Store wants a privacy manifest with it, and the ready-made one has none', () => {
  const { dependencies, expo: settings } = JSON.parse(readSource('package.json'));
  const hasReadyMade = (name) => existsSync(path.join(ROOT, `node_modules/${name}/prebuilds/spm-deps/SDWebImage`));
  assert.deepEqual(settings.autolinking.ios.buildFromSource, Object.keys(dependencies).filter(hasReadyMade));
});

test('a video visit can be heard while its iPhone is locked', () => {
  assert.ok(iosList('Info.plist').UIBackgroundModes.includes('audio'));
});

test('an iOS build asks only for the entitlements that its settings name', () => {
  const entitlements = iosList(`${app.name}.entitlements`);
  assert.equal(entitlements['com.apple.developer.device-information.user-assigned-device-name'], true);
  assert.equal(entitlements['com.apple.developer.healthkit'], undefined);
});

test('Android copies nothing of the app, neither to a backup nor to a new phone', () => {
  assert.match(manifest(), /android:allowBackup="false"/);
  const [, file] = /android:dataExtractionRules="@xml\/(\w+)"/.exec(manifest());
  const rules = generated(`android/app/src/main/res/xml/${file}.xml`);
  for (const way of ['cloud-backup', 'device-transfer']) {
    const section = rules.split(way)[1];
    for (const domain of ['file', 'database', 'sharedpref'])
      assert.match(section, RegExp(`exclude domain="${domain}"`));
  }
});

test('both shells have the icon and the splash screen of the app', () => {
  const files = [...filesIn(path.join(scratch, 'android/app/src/main/res')), ...filesIn(path.join(scratch, 'ios'))];
  for (const picture of [
    /mipmap-xxxhdpi\/ic_launcher_monochrome/,
    /drawable-xxxhdpi\/notification_icon/,
    /AppIcon\.appiconset\/.*1024.*\.png/,
    /SplashScreenLogo\.imageset\/.*\.png/,
  ]) {
    assert.ok(
      files.some((file) => picture.test(file)),
      `no ${picture}`,
    );
  }
});

// Last, since they leave half-made projects behind.
for (const [platform, setting] of [
  ['android', 'GOOGLE_SERVICES_FILE'],
  ['ios', 'APS_ENVIRONMENT'],
]) {
  test(`no store shell for ${platform} is made without ${setting}`, () => {
    const { ok, output } = generate(platform, { ...PUSH, [setting]: undefined });
    assert.equal(ok, false);
    assert.match(output, RegExp(`needs ${setting}`));
  });
}
