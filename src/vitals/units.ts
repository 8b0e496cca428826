/** A conversion multiplies the value, or works on it; `exact` keeps every decimal. */
type Conversion = number | ((value: number, exact: boolean) => number);

/** Scales show pounds cut after one decimal. */
const truncatedPounds = (kilograms: number) => Math.trunc(kilograms * 22.046) / 10;

/** Added to a scale's kilograms: keeps the weight from falling under its last shown digit when it's converted. */
export const SCALE_MARGIN = 0.00001;

const UNIT_CONVERSIONS: Record<string, Record<string, Conversion>> = {
  'mg/dl': { 'mg/dl': 1, 'mmol/l': (value) => value / 18 },
  'mmol/l': { 'mmol/l': 1, 'mg/dl': 18 },
  mmhg: { mmhg: 1, kpa: (value) => (value * 101.325) / 760 },
  kpa: { kpa: 1, mmhg: (value) => (value * 760) / 101.325 },
  'beats/min': { 'beats/min': 1, bpm: 1 },
  bpm: { bpm: 1, 'beats/min': 1 },
  kg: { kg: 1, lbs: (value, exact) => (exact ? value * 2.20462 : truncatedPounds(value)) },
  lbs: { lbs: 1, kg: (value) => value * 0.453592 },
  c: { c: 1, f: (value) => (value * 9) / 5 + 32 },
  f: { f: 1, c: (value) => ((value - 32) * 5) / 9 },
  '%': { '%': 1 },
};

function conversionBetween(from: string, to: string): Conversion {
  const source = from.toLowerCase();
  const target = to.toLowerCase();
  if (!Object.hasOwn(UNIT_CONVERSIONS, source)) throw new Error(`Unsupported unit: ${source}`);
  if (!Object.hasOwn(UNIT_CONVERSIONS[source], target)) {
    throw new Error(`Unsupported conversion from ${source} to ${target}`);
  }
  return UNIT_CONVERSIONS[source][target];
}

/** For units that come from outside: `convert` throws for those that it doesn't know. */
export const isConvertible = (from: unknown, to: unknown) =>
  typeof from === 'string' &&
  typeof to === 'string' &&
  Boolean(UNIT_CONVERSIONS[from.toLowerCase()]?.[to.toLowerCase()]);

/** `convert(70).from('kg').to('lbs')`. Typed values ask for the exact result, so that they come back as they were typed. */
export function convert(value: number) {
  if (typeof value !== 'number') throw new Error('Input value to be converted must be a number');
  return {
    from: (source: string) => ({
      to(target: string, exact = false): number {
        const conversion = conversionBetween(source, target);
        return typeof conversion === 'number' ? value * conversion : conversion(value, exact);
      },
    }),
  };
}

type WholeNumber = (value: number) => number;

/** Moves the decimal point in the number's text: multiplying would turn the half in 1.005 into a little less. */
function shifted(value: number, places: number) {
  const [mantissa, exponent = '0'] = String(value).split('e');
  return Number(`${mantissa}e${Number(exponent) + places}`);
}

function toDecimals(operation: WholeNumber, value: number, decimals: number): number {
  if (decimals === 0) return operation(value);
  if (typeof value !== 'number' || !Number.isInteger(decimals)) return Number.NaN;
  if (value < 0) return -toDecimals(operation, -value, decimals);
  return shifted(operation(shifted(value, decimals)), -decimals);
}

const ONE_DECIMAL = new Set(['kg', 'mmol/L', 'lbs', 'F', 'C']);

/** `format(5.55).autoUnit('mmol/L').round()` gives the number as it is shown in that unit. */
export function format(value: number) {
  const decimals = (count: number) => ({
    round: () => toDecimals(Math.round, value, count),
    floor: () => toDecimals(Math.floor, value, count),
    ceil: () => toDecimals(Math.ceil, value, count),
  });
  return {
    ...decimals(0),
    decimals,
    auto: () => decimals(value > 19 ? 0 : 1),
    autoUnit: (unit: string) => decimals(ONE_DECIMAL.has(unit) ? 1 : 0),
  };
}
