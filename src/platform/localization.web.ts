/** Straight from the browser: the library also looks up each language's figures and units, which takes its time. */
export const preferredLanguages = (): string[] => [...navigator.languages];

/** A browser's dates follow the zone by themselves. */
export const timeZone = () => null;
