import { getRandomBytes, randomUUID } from './random';

export const uuidV4 = () => randomUUID();

const hex = (value: bigint, digits: number) => value.toString(16).padStart(digits, '0');

/** Time between the start of the Gregorian calendar and 1970, in units of 100 ns. */
const GREGORIAN_OFFSET = 0x01b21dd213814000n;
const node = getRandomBytes(8);
let lastTime = 0n;

/** A time-based id (version 1) with a random node, as a phone doesn't tell its network address. */
export function uuidV1() {
  const now = BigInt(Date.now()) * 10_000n + GREGORIAN_OFFSET;
  lastTime = now > lastTime ? now : lastTime + 1n;
  const clock = ((node[0] & 0x3f) | 0x80).toString(16) + node[1].toString(16).padStart(2, '0');
  const address = [node[2] | 1, ...node.slice(3)].map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return [
    hex(lastTime & 0xffffffffn, 8),
    hex((lastTime >> 32n) & 0xffffn, 4),
    `1${hex((lastTime >> 48n) & 0xfffn, 3)}`,
    clock,
    address,
  ].join('-');
}
