import { later, stage } from '../playing';

declare module '../playing' {
  interface Scene {
    /** In mg/dL. */
    glucose?: number;
    /** What the patient never gets to, or takes back. Otherwise a strip goes in and blood follows. */
    strip?: 'never inserted' | 'no blood' | 'pulled out';
  }
}

/** How one meter tells of each step. */
interface Meter {
  isUp(): boolean;
  dropLink(): void;
  stripIn(): void;
  stripOut(): void;
  blood(): void;
  result(value: number): void;
  error(code: number): void;
}

/** All in milliseconds. */
const FINDING_A_STRIP = 9000;
const PRICKING = 7000;
const ANALYSING = 5000;

/** The patient's hands and the meter, from a meter that is ready to its result. */
export function playStrip(meter: Meter) {
  const { glucose = 112, strip, errorNumber, linkLostAfter } = stage.scene;
  const after = (milliseconds: number, work: () => void) => later(milliseconds, () => meter.isUp() && work());
  if (linkLostAfter !== undefined) after(linkLostAfter * 1000, meter.dropLink);
  if (strip === 'never inserted') return;
  after(FINDING_A_STRIP, meter.stripIn);
  if (strip === 'no blood') return;
  after(FINDING_A_STRIP + PRICKING, strip === 'pulled out' ? meter.stripOut : meter.blood);
  if (strip === 'pulled out') return;
  after(FINDING_A_STRIP + PRICKING + ANALYSING, () =>
    errorNumber === undefined ? meter.result(glucose) : meter.error(errorNumber),
  );
}
