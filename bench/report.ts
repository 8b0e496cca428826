import { appendFileSync } from 'node:fs';

/**
 * The median time of `rounds` runs of each contender, taken in turns so that both meet the same machine. A contender
 * that gives a number has measured its milliseconds itself.
 */
export async function compare(ours: () => unknown, theirs: () => unknown, rounds = 31) {
  const times = { ours: [] as number[], theirs: [] as number[] };
  for (let round = 0; round < rounds; round += 1) {
    for (const [name, run] of [
      ['ours', ours],
      ['theirs', theirs],
    ] as const) {
      const start = performance.now();
      const measured = await run();
      times[name].push(typeof measured === 'number' ? measured : performance.now() - start);
    }
  }
  const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
  return { ours: median(times.ours), theirs: median(times.theirs) };
}

/** One line of the bench's result: a ratio, what it should stay under, and the times behind it. */
export function report(title: string, { ours, theirs }: { ours: number; theirs: number }, aim: number) {
  const ratio = (ours / theirs).toFixed(2);
  const line = `${title}: ${ratio} (aim: at most ${aim}; ${ours.toFixed(2)} ms against ${theirs.toFixed(2)} ms)\n`;
  if (process.env.BENCH_REPORT) appendFileSync(process.env.BENCH_REPORT, line);
  else process.stdout.write(line);
}
