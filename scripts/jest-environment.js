const { testEnvironment } = require('jest-expo/ios/jest-preset');
const { Clock } = require('./jest-clock');

const PhoneEnvironment = require(testEnvironment);

/** Every file begins at this moment, in the tests' time zone. A test about another day or hour sets it itself. */
const START = process.env.UNIT_START ?? '2026-06-17T10:20:30';

/** The same numbers in every run. */
function seededRandom(seed = 20_260_617) {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/** The stack navigator causes it by being loaded. */
const KNOWN_WARNING = /^InteractionManager has been deprecated/;

/** Gives every run of a test the same time and the same luck, and shows the app's log only where a test has failed. */
module.exports = class SteadyEnvironment extends PhoneEnvironment {
  #clock = new Clock(new Date(START).getTime());
  #lines = [];
  #console;

  constructor(config, context) {
    super(config, context);
    // A file that is run alone shows all of its log.
    this.#console = config.globalConfig.verbose ? null : context.console;
    this.#clock.installDate(this.global);
    this.global.Math.random = seededRandom();

    const { fakeTimersModern: fakeTimers } = this;
    const useFakeTimers = fakeTimers.useFakeTimers.bind(fakeTimers);
    fakeTimers.useFakeTimers = (options) => useFakeTimers({ now: this.#clock.now, ...options });
  }

  handleTestEvent({ name, test }) {
    if (name === 'setup') {
      // No earlier: by now Jest has taken the machine's timers for its own time limits.
      this.#clock.installTimers(this.global);
      this.#holdLog();
    }
    if (name === 'test_done') {
      // Slices keep their app in a module's variable: a timer that is left over would act on the next test's.
      this.#clock.dropTimers();
      const lines = this.#lines.splice(0);
      if (test.errors.length > 0) for (const show of lines) show();
    }
  }

  /** Warnings and errors are not held. */
  #holdLog() {
    if (!this.#console) return;
    const warn = this.#console.warn.bind(this.#console);
    this.#console.warn = (...line) => void (KNOWN_WARNING.test(String(line[0])) || warn(...line));
    for (const level of ['log', 'info', 'debug']) {
      const show = this.#console[level].bind(this.#console);
      this.#console[level] = (...line) => void this.#lines.push(() => show(...line));
    }
  }

  teardown() {
    this.#clock.stop();
    return super.teardown();
  }
};
