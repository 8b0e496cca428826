// The tests' clock stands still while work is done, so it stays behind.
const { testEnvironment: _, ...unit } = require('../jest.config');

// Measurements of the app's own modules need the same transforms as its tests.
module.exports = { ...unit, rootDir: '..', testMatch: ['<rootDir>/bench/*.bench.ts'] };
