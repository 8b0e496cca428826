/** What may be done to the next requests. `path` is matched as a part of the address, or of a GraphQL field's name. */
export type Fault =
  | { kind: 'refuse'; path: string; code?: number; msg?: string; times?: number }
  | { kind: 'delay'; path: string; milliseconds: number; times?: number }
  /** The connection is lost: the request fails without an answer. */
  | { kind: 'drop'; path: string; times?: number }
  /** The request is carried out, and then the connection is lost. */
  | { kind: 'lose-answer'; path: string; times?: number }
  /** The request is carried out, but a gateway on the way gives up and answers 504 with a page of its own. */
  | { kind: 'gateway'; path: string; times?: number }
  /** The request is carried out, but its reply can't be read: it is empty, cut in half or replaced by a page. */
  | { kind: 'garble'; path: string; as: 'empty' | 'half' | 'page'; times?: number }
  /** The request is carried out at once, and answered late. */
  | { kind: 'late-answer'; path: string; milliseconds: number; times?: number };

/** Where a request is held: before it is carried out, or after. */
type Stage = 'request' | 'answer';

export class Faults {
  private list: Fault[] = [];
  private holds: { path: string; stage: Stage; released: Promise<void> }[] = [];
  /** How many requests wait to be released. */
  held = 0;

  add(fault: Fault) {
    this.list.push({ ...fault });
  }

  clear() {
    this.list = [];
  }

  /** Holds the next request to this path, or only its answer, until the function that is returned is called. */
  hold(path: string, stage: Stage = 'request') {
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    const hold = { path, stage, released };
    this.holds.push(hold);
    return () => {
      // Else a test of a late answer would pass without one.
      if (this.holds.includes(hold)) throw new Error(`No request to ${path} has come`);
      release();
    };
  }

  /** Takes the hold that is meant for a request as it arrives, and gives the way to wait at each of its stages. */
  takeHold(path: string) {
    const hold = this.holds.find((each) => path.includes(each.path));
    this.holds = this.holds.filter((each) => each !== hold);
    return async (stage: Stage) => {
      if (hold?.stage !== stage) return;
      this.held += 1;
      await hold.released;
      this.held -= 1;
    };
  }

  /** The faults that hit this request; each is used up after its number of times. */
  take(path: string): Fault[] {
    const hit = this.list.filter((fault) => path.includes(fault.path));
    for (const fault of hit) if (fault.times !== undefined) fault.times -= 1;
    this.list = this.list.filter((fault) => fault.times === undefined || fault.times > 0);
    return hit;
  }
}

export const garblingIn = (faults: Fault[]) => faults.find((fault) => fault.kind === 'garble')?.as;
export const refusalIn = (faults: Fault[]) => faults.find((fault) => fault.kind === 'refuse');
export const isHit = (faults: Fault[], kind: Fault['kind']) => faults.some((fault) => fault.kind === kind);
export const delayOf = (faults: Fault[], kind: 'delay' | 'late-answer' = 'delay') =>
  faults.reduce((sum, fault) => sum + (fault.kind === kind ? fault.milliseconds : 0), 0);
