import { loginWithUsernamePassWord } from '#/api/authApi';
import { parseAuthInfo } from '#/api/parsers/profileParsers';
import { samePatient } from '#/api/transport/openRequests';
import { onAppDidMount, onInitializeApp } from '#/app/startUp';
import { shownAlerts } from '#/platform/doubles/alert';
import { swapFiles } from '#/platform/doubles/files';
import { reportNetwork } from '#/platform/doubles/network';
import { resetSecureStorage, secureStorage } from '#/platform/doubles/secureStorage';
import { resetStorage, storage } from '#/platform/doubles/storage';
import type { AppServices } from '#/store/services';
import { createLocalBackend } from '../../../local-backend/app';
import { DEMO_PASSWORD, type Patient } from '../../../local-backend/patients';
import { moveTo } from '../timeZone';
import type { Chance } from './chance';
import { PhoneClock } from './phoneClock';

const PLAIN = { ...storage };
const SECURE = { ...secureStorage };

const never = () => new Promise<never>(() => {});
const after = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Longer than the app takes to store something, a failed write before it included. */
const TIME_TO_STORE = 4000;

/** Something that the app has accepted from a patient. It's owed, unless a kill came before it could be stored. */
export interface Pledge {
  isOwed: boolean;
}

/** Fails for the keys that hold `key`, so many times. */
interface StorageFault {
  key: string;
  times: number;
}

export interface Exchange {
  /** The address and the body. */
  request: string;
  /** Absent as the request leaves. */
  answer?: string;
}

const HOME = 'America/Los_Angeles';

/** Two phones: their patients use one at a time, and the app on the other is closed meanwhile. */
export type Phone = 'first phone' | 'second phone';

/** The real app on a phone or two, their two patients and a local back end, under Jest's fake timers. */
export class World {
  readonly clock = new PhoneClock();
  readonly backend = createLocalBackend();
  readonly patients = this.backend.services.patients.filter(({ username }) => ['maria', 'james'].includes(username));
  /** What happened, for the report of a history that fails. */
  readonly log: string[] = [];
  /** How often this and that came about, for the report of a long run. */
  readonly counts: Record<string, number> = {};
  app!: AppServices;
  isOnline = true;
  isSigningIn = false;
  /** The next start's reads. */
  readFault: StorageFault | null = null;
  /** This run of the app has given up on reading something. */
  hasUnreadStorage = false;
  /** Writes have failed: a kill may have made a phone forget what it has done. */
  mayHaveForgotten = false;
  phone: Phone = 'first phone';
  readonly usedPhones = new Set<Phone>([this.phone]);

  private run = { isAlive: false };
  private writeFault: StorageFault | null = null;
  private lastFailedWrite = 0;
  private writesUntilKill = 0;
  private unstored: { pledge: Pledge; marker: string; since: number }[] = [];
  private readonly listeners: ((exchange: Exchange) => void)[] = [];
  private readonly begun = this.clock.trueTime();
  private readonly clearingsOf = { 'first phone': 0, 'second phone': 0 };
  private isSamePatient = samePatient();
  /** Those of the phones on which no app runs. */
  private readonly filesOf: Partial<Record<Phone, ReturnType<typeof swapFiles>>> = {};

  constructor(
    readonly chance: Chance,
    readonly isHV: boolean,
  ) {
    resetStorage();
    resetSecureStorage();
  }

  get state() {
    return this.app.store.getState();
  }

  get dispatch() {
    return this.app.store.dispatch;
  }

  get isAlive() {
    return this.run.isAlive;
  }

  /** Who is signed in and can use the app. */
  get patient(): Patient | undefined {
    const { isLoggedIn, user } = this.state.auth;
    return isLoggedIn && shownAlerts.length === 0
      ? this.patients.find((each) => each.username === user.username)
      : undefined;
  }

  /** Gives another number once a patient's data has left this phone's slices. */
  clearings() {
    if (!this.isSamePatient()) {
      this.clearingsOf[this.phone] += 1;
      this.isSamePatient = samePatient();
    }
    return this.clearingsOf[this.phone];
  }

  note(text: string) {
    this.log.push(`${this.clock.trueTime() - this.begun} ms: ${text}`);
  }

  count(what: string, times = 1) {
    this.counts[what] = (this.counts[what] ?? 0) + times;
  }

  onExchange(listener: (exchange: Exchange) => void) {
    this.listeners.push(listener);
  }

  /** `marker` is a text that shows in storage once the thing is stored. */
  pledge(marker: string): Pledge {
    const pledge = { isOwed: true };
    this.unstored.push({ pledge, marker, since: this.clock.trueTime() });
    return pledge;
  }

  pass(milliseconds: number) {
    return jest.advanceTimersByTimeAsync(milliseconds);
  }

  /** Lets time go by in which no timer runs, so that it gives the app no time to store anything. */
  skip(milliseconds: number) {
    this.clock.skip(milliseconds);
    for (const each of this.unstored) each.since += milliseconds;
    this.lastFailedWrite += milliseconds;
  }

  fly(timeZone: string, milliseconds: number) {
    moveTo(timeZone);
    this.skip(milliseconds);
    return timeZone;
  }

  /** Each day that any zone has seen is over there. */
  flyHome() {
    this.fly(HOME, 2 * 86_400_000);
  }

  setOnline(isOnline: boolean) {
    this.isOnline = isOnline;
    reportNetwork(isOnline);
  }

  failWrites(fault: StorageFault | null) {
    this.writeFault = fault;
    this.mayHaveForgotten ||= fault !== null;
  }

  /** The app dies at that write from now on, just before or just after it. */
  killAtWrite(number: number) {
    this.writesUntilKill = number;
  }

  kill() {
    if (!this.run.isAlive) return;
    this.run.isAlive = false;
    this.note('killed');
    this.count('kills');
    this.clearings();
    this.filesOf[this.phone] = swapFiles(new Map());
    const couldStore = (since: number) =>
      !this.hasUnreadStorage && this.clock.trueTime() - Math.max(since, this.lastFailedWrite) > TIME_TO_STORE;
    for (const { pledge, since } of this.unstored) pledge.isOwed = couldStore(since);
    this.unstored = [];
  }

  killAndDamage(key: string) {
    this.kill();
    void PLAIN.setItem(`${this.phone} ${key}`, '{"cut sh');
  }

  /** The app that was in use is closed, and the next one starts on what the other phone has stored. */
  takePhone(phone: Phone) {
    this.kill();
    this.phone = phone;
    this.usedPhones.add(phone);
    this.isOnline = true;
    this.writeFault = null;
    return phone;
  }

  /** Starts the app on what lies in its storage, and waits until it's ready. */
  async start() {
    await this.bury();
    this.run = { isAlive: true };
    // Whatever the dead app still did has changed nothing.
    this.isSamePatient = samePatient();
    swapFiles(this.filesOf[this.phone] ?? new Map());
    this.hasUnreadStorage = false;
    this.wire(this.run);
    this.app = onInitializeApp();
    void onAppDidMount(this.app);
    reportNetwork(this.isOnline);
    for (let waited = 0; !this.app.api; waited += 50) {
      if (waited > 10_000) throw new Error('The app doesn’t start');
      await this.pass(50);
    }
    this.readFault = null;
  }

  async signIn({ username }: Patient) {
    const { run, dispatch } = this;
    this.isSigningIn = true;
    const answer = await loginWithUsernamePassWord(this.state, username, DEMO_PASSWORD).catch(() => null);
    if (!run.isAlive) return;
    this.isSigningIn = false;
    if (answer) dispatch({ type: 'FUNCTIONALITY::SET_SERVER_TYPE', ...parseAuthInfo(answer), isHV: this.isHV });
  }

  async end() {
    await this.bury();
    this.clock.end();
    moveTo(HOME);
    Object.assign(storage, PLAIN);
    Object.assign(secureStorage, SECURE);
  }

  /** A dead app hears nothing any more, and its timers are gone. */
  private async bury() {
    this.kill();
    this.app?.store.dispatch({ type: 'APP::UNMOUNT' });
    await this.pass(1);
    // Clearing the timers sets the clock back too.
    const now = this.clock.trueTime();
    jest.clearAllTimers();
    jest.setSystemTime(now);
    shownAlerts.length = 0;
    this.isSigningIn = false;
    this.writesUntilKill = 0;
  }

  /** Puts the faults between one run of the app and its storage and network. */
  private wire(run: World['run']) {
    const { phone } = this;
    const hits = (fault: StorageFault | null, key: string) => {
      if (!fault || fault.times === 0 || !key.includes(fault.key)) return false;
      fault.times -= 1;
      return true;
    };
    const read = async (from: typeof storage, key: string) => {
      if (!hits(this.readFault, key)) return from.getItem(`${phone} ${key}`);
      this.hasUnreadStorage ||= this.readFault?.times === Number.POSITIVE_INFINITY;
      throw new Error('Storage can’t be read');
    };
    const write = async (key: string, value: string, work: () => Promise<void>) => {
      if (!run.isAlive) return;
      if (hits(this.writeFault, key)) {
        this.lastFailedWrite = this.clock.trueTime();
        throw new Error('Storage is full');
      }
      this.writesUntilKill -= 1;
      const isLast = this.writesUntilKill === 0;
      if (!isLast || this.chance.happens(0.5)) {
        void work();
        this.unstored = this.unstored.filter(({ marker }) => !value.includes(marker));
      }
      if (isLast) this.kill();
    };
    for (const [door, real] of [
      [storage, PLAIN],
      [secureStorage, SECURE],
    ]) {
      door.getItem = (key) => read(real, key);
      door.removeItem = (key) => write(key, '', () => real.removeItem(`${phone} ${key}`));
      door.setItem = async (key, value) => {
        // A reading's many actions and the answers to requests fall between the writes of one pass.
        if (key === 'halvora:measurements' || key === 'halvora:auth') await after(2);
        await write(key, value, () => real.setItem(`${phone} ${key}`, value));
      };
    }

    globalThis.fetch = (async (input: RequestInfo | URL, init?: RequestInit) => {
      if (!run.isAlive) return never();
      if (!this.isOnline) throw new TypeError('Network request failed');
      const request = `${input} ${typeof init?.body === 'string' ? init.body : ''}`;
      for (const listener of this.listeners) listener({ request });
      try {
        const sent = new Request(input, { ...init, signal: null });
        const response = await this.clock.atTheClinic(() => this.backend.fetch(sent));
        const answer = await response.clone().text();
        if (run.isAlive) for (const listener of this.listeners) listener({ request, answer });
        return response;
      } finally {
        if (!run.isAlive) await never();
      }
    }) as typeof fetch;
  }
}
