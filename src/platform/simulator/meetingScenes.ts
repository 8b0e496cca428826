import type { Scene } from './playing';

declare module './playing' {
  interface Scene {
    /** How many seconds the meeting service takes to get ready, and again to answer a request to join. */
    meetingDelay?: number;
    /** What goes wrong with a video visit. */
    meetingFault?: 'not ready' | 'not admitted' | 'dropped';
  }
}

export const MEETING_SCENES = {
  'meeting answers late': { meetingDelay: 8 },
  'meeting service fails': { meetingFault: 'not ready' },
  'meeting refuses the patient': { meetingFault: 'not admitted' },
  'meeting drops': { meetingFault: 'dropped' },
} satisfies Record<string, Partial<Scene>>;
