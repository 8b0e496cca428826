/** Work that ends without a timer: the next turns of the event loop, and what the system was asked to read or write. */
const isBusy = () => process.getActiveResourcesInfo().some((kind) => /Immediate|Req/.test(kind));

/**
 * A clock on which work takes no time. It stands while anything is running, then jumps to the next timer, so timers fire
 * in the same order and at the same times on every machine, however slow or busy it is.
 */
class Clock {
  #timers = new Map();
  #lastId = 0;
  #turn = null;
  #isStopped = false;

  constructor(now) {
    this.now = now;
  }

  installDate(global) {
    global.Date.now = () => this.now;
    global.Date = new Proxy(global.Date, {
      construct: (date, parts, kind) => Reflect.construct(date, parts.length > 0 ? parts : [this.now], kind),
    });
  }

  installTimers(global) {
    const clear = (timer) => void this.#timers.delete(Number(timer));
    Object.assign(global, {
      setTimeout: (work, milliseconds, ...values) => this.#set(() => work(...values), milliseconds, false),
      setInterval: (work, milliseconds, ...values) => this.#set(() => work(...values), milliseconds, true),
      clearTimeout: clear,
      clearInterval: clear,
    });
  }

  dropTimers() {
    this.#timers.clear();
  }

  stop() {
    this.#isStopped = true;
    this.dropTimers();
  }

  #set(work, milliseconds, repeats) {
    const id = ++this.#lastId;
    const pause = milliseconds >= 1 ? Math.trunc(milliseconds) : 1;
    if (!this.#isStopped) this.#timers.set(id, { id, work, pause, repeats, due: this.now + pause });
    this.#wake();
    const timer = { ref: () => timer, unref: () => timer, [Symbol.toPrimitive]: () => id };
    return timer;
  }

  #wake() {
    this.#turn ??= setImmediate(() => this.#tick());
  }

  #tick() {
    this.#turn = null;
    if (this.#timers.size === 0) return;
    const mustWait = isBusy();
    this.#wake();
    if (mustWait) return;

    const next = [...this.#timers.values()].reduce((first, timer) => (timer.due < first.due ? timer : first));
    this.now = next.due;
    if (next.repeats) next.due += next.pause;
    else this.#timers.delete(next.id);
    next.work();
  }
}

module.exports = { Clock };
