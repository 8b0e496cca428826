const TIME = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d)(?::(\d\d)(?:[.,](\d+))?)?)?(?:(Z)|([+-]\d\d):?(\d\d))?$/i;

/** A server's time in milliseconds. A text without an offset counts as UTC, an absent value as now. */
export function parseTime(value?: string | number | null): number {
  if (value === undefined) return Date.now();
  if (typeof value === 'number') return value;
  const parts = TIME.exec(String(value).trim());
  if (!parts) return Number.NaN;
  const [, day, time = '00:00', seconds = '00', fraction = '', , hours = '+00', minutes = '00'] = parts;
  return Date.parse(`${day}T${time}:${seconds}.${fraction.padEnd(3, '0').slice(0, 3)}${hours}:${minutes}`);
}
