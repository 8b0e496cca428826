import { callSdk, sdkConstant } from '#/platform/deviceSdk';

type Word<Line extends string> = Line extends `${infer First} ${infer Rest}` ? First | Word<Rest> : Line;

const wordsIn = (lines: readonly string[]) => lines.flatMap((line) => line.split(' '));

/** The constants of one native module, read once. Several names stand on a line. */
export const constants = <const L extends readonly string[]>(module: string, ...lines: L) =>
  Object.fromEntries(wordsIn(lines).map((name) => [name, sdkConstant(module, name)])) as {
    readonly [N in Word<L[number]>]: string;
  };

type Value = string | number | boolean | object;

/** By the number of values that a method takes. */
type Values = [
  [],
  [Value],
  [Value, Value],
  [Value, Value, Value],
  [Value, Value, Value, Value],
  [Value, Value, Value, Value, Value],
  [Value, Value, Value, Value, Value, Value],
  [Value, Value, Value, Value, Value, Value, Value],
  [Value, Value, Value, Value, Value, Value, Value, Value],
  [Value, Value, Value, Value, Value, Value, Value, Value, Value],
  [Value, Value, Value, Value, Value, Value, Value, Value, Value, Value],
];

/** How many values each method takes, the device's address among them. */
type Methods = Record<string, 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10>;

export type Commands<M extends Methods> = { readonly [K in keyof M]: (...values: Values[M[K]]) => void };

/** Methods that take nothing but the device's address. */
export const addressed = <const L extends readonly string[]>(...lines: L) =>
  Object.fromEntries(wordsIn(lines).map((name) => [name, 1])) as { readonly [N in Word<L[number]>]: 1 };

/** Hands on exactly the values that a method takes. `nativeNames` tells the methods that the SDK calls otherwise. */
export function methods<const M extends Methods>(
  module: string,
  taken: M,
  nativeNames: { [K in keyof M]?: string } = {},
): Commands<M> {
  const forward =
    (name: string, count: number) =>
    (...values: unknown[]) =>
      callSdk(module, nativeNames[name] ?? name, ...Array.from({ length: count }, (_, index) => values[index]));
  return Object.fromEntries(
    Object.entries(taken).map(([name, count]) => [name, forward(name, count)]),
  ) as unknown as Commands<M>;
}

/** A model's commands, with the name of the stream on which the device answers and reports. */
export const commandModule = <const M extends Methods>(
  module: string,
  taken: M,
  nativeNames?: { [K in keyof M]?: string },
) => ({ Event_Notify: sdkConstant(module, 'Event_Notify'), ...methods(module, taken, nativeNames) });
