import { delay } from '#/lib/utilities';
import { settled, useLocalBackend } from './localBackend';

test('a machine that stalls changes neither the order of timers nor the time', async () => {
  const start = Date.now();
  const order: string[] = [];
  const slow = delay(5).then(() => order.push('slow'));
  await delay(1);
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 30);
  await new Promise((resolve) => setImmediate(resolve));
  await delay(1).then(() => order.push('quick'));
  await slow;
  expect(order).toEqual(['quick', 'slow']);
  expect(new Date()).toEqual(new Date(start + 5));

  jest.useFakeTimers();
  expect(Date.now()).toBe(start + 5);
  jest.useRealTimers();
});

test('settling waits for slow requests and for those that follow them, but not for a held one', async () => {
  const { faults } = useLocalBackend();
  const answered: string[] = [];
  const ask = (name: string) => fetch(`http://localhost/v1/hv/${name}`).then(() => answered.push(name));
  faults.add({ kind: 'delay', path: 'slow', milliseconds: 5000 });
  const release = faults.hold('held');
  void ask('held');
  void ask('slow').then(() => ask('next'));
  await settled();
  expect(answered).toEqual(['slow', 'next']);

  release();
  await settled();
  expect(answered).toEqual(['slow', 'next', 'held']);
});
