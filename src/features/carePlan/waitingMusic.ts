import { playSound } from '#/platform/sound';

const VOLUME = 0.3;

let endMusic: (() => void) | undefined;

export function stopWaitingMusic() {
  endMusic?.();
  endMusic = undefined;
}

/** Plays from the check-in until the meeting opens or the call ends. */
export function startWaitingMusic() {
  stopWaitingMusic();
  endMusic = playSound(require('#/assets/sounds/inspirational_medicine.mp3'), VOLUME, { loop: true });
}
