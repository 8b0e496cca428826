/** What may be done to the next requests. `path` is matched as a part of the address, or of a GraphQL field's name. */
export type Fault =
  | { kind: 'refuse'; path: string; code?: number; msg?: string; times?: number }
  | { kind: 'delay'; path: string; milliseconds: number; times?: number }
  /** The connection is lost: the request fails without an answer. */
  | { kind: 'drop'; path: string; times?: number }
  /** The request is carried out, and then the connection is lost. */
  | { kind: 'lose-answer'; path: string; times?: number }
  /** The request is carried out at once, and answered late. */
  | { kind: 'late-answer'; path: string; milliseconds: number; times?: number };

export class Faults {
  private list: Fault[] = [];

  add(fault: Fault) {
    this.list.push({ ...fault });
  }

  clear() {
    this.list = [];
  }

  /** The faults that hit this request; each is used up after its number of times. */
  take(path: string): Fault[] {
    const hit = this.list.filter((fault) => path.includes(fault.path));
    for (const fault of hit) if (fault.times !== undefined) fault.times -= 1;
    this.list = this.list.filter((fault) => fault.times === undefined || fault.times > 0);
    return hit;
  }
}

export const refusalIn = (faults: Fault[]) => faults.find((fault) => fault.kind === 'refuse');
export const isDropped = (faults: Fault[], kind: 'drop' | 'lose-answer' = 'drop') =>
  faults.some((fault) => fault.kind === kind);
export const delayOf = (faults: Fault[], kind: 'delay' | 'late-answer' = 'delay') =>
  faults.reduce((sum, fault) => sum + (fault.kind === kind ? fault.milliseconds : 0), 0);
