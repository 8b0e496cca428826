/** How far a call to a video visit has come. */
export type CallStage =
  | 'none'
  /** Its credentials are on their way, then the meeting service gets ready. */
  | 'preparing'
  /** The service was asked to join. Before its first status there is no meeting that could be left. */
  | 'joining'
  | 'open'
  /** Hung up or failed while it was joining, or ended by a sign-out: the meeting is left whenever it shows. */
  | 'abandoned';

export type CallEvent = 'checkIn' | 'join' | 'giveUp' | 'signOut' | 'show' | 'end';

/** What stands nowhere changes nothing. */
const NEXT: Record<CallEvent, Partial<Record<CallStage, CallStage>>> = {
  checkIn: { none: 'preparing', joining: 'preparing', open: 'preparing', abandoned: 'preparing' },
  join: { preparing: 'joining' },
  giveUp: { preparing: 'none', joining: 'abandoned' },
  signOut: { preparing: 'none', joining: 'abandoned', open: 'abandoned' },
  show: { none: 'open', preparing: 'open', joining: 'open' },
  end: { open: 'none', abandoned: 'none' },
};

export const stageAfter = (stage: CallStage, event: CallEvent) => NEXT[event][stage] ?? stage;

/** The patient waits to be let in. */
export const isWaiting = (stage: CallStage) => stage === 'preparing' || stage === 'joining';
