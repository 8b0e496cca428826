import { AsyncLocalStorage } from 'node:async_hooks';

/** One for all histories: every further one would slow down all promises. */
const clinic = new AsyncLocalStorage<true>();

/** The phone's clock, which may be wrong, beside the clinic's, which never is. Jest's fake timers move both. */
export class PhoneClock {
  /** Milliseconds before the true time; negative when it is slow. */
  ahead = 0;
  private readonly TrueDate = Date;

  constructor() {
    const now = () => this.trueTime() + (clinic.getStore() ? 0 : this.ahead);
    globalThis.Date = new Proxy(Date, {
      get: (date, name) => (name === 'now' ? now : Reflect.get(date, name)),
      construct: (date, parts, kind) => Reflect.construct(date, parts.length > 0 ? parts : [now()], kind),
    });
  }

  trueTime() {
    return this.TrueDate.now();
  }

  skip(milliseconds: number) {
    jest.setSystemTime(this.trueTime() + milliseconds);
  }

  /** Runs the back end's work, to its end, by the true time. */
  atTheClinic<T>(work: () => T) {
    return clinic.run(true, work);
  }

  end() {
    globalThis.Date = this.TrueDate;
  }
}
