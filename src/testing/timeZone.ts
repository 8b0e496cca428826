import { runInThisContext } from 'node:vm';

/** The phone's clock shows another zone from now on. Tests have a copy of the process, which can't change it. */
export function moveTo(timeZone: string) {
  (runInThisContext('process') as NodeJS.Process).env.TZ = timeZone;
}
