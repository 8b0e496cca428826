export const DAY = 86_400_000;

/** Times are sent in UTC, without saying so. */
export const utcText = (time: number) => new Date(time).toISOString().slice(0, 19);

/** A received time in milliseconds; a text counts as UTC. */
export const timeOf = (time: unknown) =>
  typeof time === 'number' ? time : Date.parse(String(time).replace(/Z?$/, 'Z'));
