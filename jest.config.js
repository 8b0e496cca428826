const fs = require('node:fs');
const path = require('node:path');
const { transformIgnorePatterns } = require('jest-expo/ios/jest-preset');

// Every module in src/platform/doubles stands in for its namesake in src/platform, in all unit tests.
const doubles = path.join(__dirname, 'src/platform/doubles');
const names = fs.existsSync(doubles) ? fs.readdirSync(doubles).map((file) => file.replace(/\.tsx?$/, '')) : [];

// A zone away from UTC with a clock change: code that takes one time for the other fails here as it would on a phone.
process.env.TZ = 'America/Los_Angeles';

module.exports = {
  preset: 'jest-expo/ios',
  testEnvironment: '<rootDir>/scripts/jest-environment.js',
  setupFiles: ['<rootDir>/scripts/jest-setup.ts'],
  // The one limit in the machine's own time, there only to end a test that hangs. The first test of a file also loads
  // what the app loads late, which takes long on a busy machine.
  testTimeout: 300_000,
  // Each file leaves some 20 MB in its worker. One with much more than this takes so long to end that Jest takes it for
  // hung: "a worker process has failed to exit gracefully".
  workerIdleMemoryLimit: '500MB',
  testMatch: ['<rootDir>/src/**/*.test.ts?(x)', '<rootDir>/local-backend/**/*.test.ts'],
  // These are published in a form that Node can't load.
  transformIgnorePatterns: transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(mixpanel-react-native|uuid|'),
  ),
  moduleNameMapper: {
    ...(names.length ? { [`^#/platform/(${names.join('|')})$`]: '<rootDir>/src/platform/doubles/$1' } : {}),
    // Its build for React Native isn't one that Node can load.
    '^react-redux$': '<rootDir>/node_modules/react-redux/dist/cjs/index.js',
    '^#/(.*)$': '<rootDir>/src/$1',
  },
};
