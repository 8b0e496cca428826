import { logout } from '#/auth/authSlice';
import { pressAlertButton, shownAlerts } from '#/platform/doubles/alert';
import type { Fault } from '../../../local-backend/faults';
import { chanceOf } from './chance';
import { World } from './world';

export interface Move {
  name: string;
  /** Against those of the other moves that are possible at that moment. */
  weight: number;
  isPossible?(): boolean;
  /** What it gives goes into the history's log. */
  play(): unknown;
}

/** One kind of unsent work in the histories: what patients do with it, and what must hold. */
export type Strand = (world: World) => {
  moves: Move[];
  /** Parts of the addresses, or GraphQL fields, of its requests: the network's faults aim at them. */
  paths: string[];
  /** Parts of the storage keys that it lies under: the storage's faults aim at them. */
  keys: string[];
  /** What is wrong right now; asked after every move. */
  watch?(): string[];
  /** What is wrong in the end, when everything has worked again for a while for each patient. */
  check(): string[];
};

const FOR_GOOD = Number.POSITIVE_INFINITY;
const [MINUTE, HOUR] = [60_000, 3_600_000];
/** Before the true time. */
const CLOCKS = [0, 0, 5 * MINUTE, 2 * HOUR, -5 * MINUTE, -2 * HOUR, -24 * HOUR];
const ZONES = ['Pacific/Honolulu', 'America/Los_Angeles', 'Europe/Berlin', 'Asia/Kolkata', 'Australia/Sydney'];
const PAUSES = [0, 0, 0, 1, 3, 10, 50, 400, 2000, 5000, 20_000];

function foreground({ dispatch }: World) {
  for (const appState of ['background', 'active'] as const) dispatch({ type: 'APP_STATE::APP_STATE_CHANGE', appState });
}

function answerAlert() {
  const [{ buttons }] = shownAlerts;
  if (buttons?.[0]?.text) pressAlertButton(buttons[0].text);
  else shownAlerts.shift();
}

/** What happens to every patient, whatever they are doing. */
function fate(world: World, paths: string[], keys: string[]): Move[] {
  const { chance, backend } = world;
  const isSignedOut = () => !world.state.auth.isLoggedIn && !world.isSigningIn;
  const trouble = (fault: Fault) => {
    backend.faults.add({ times: chance.between(1, 2), ...fault });
    return `${fault.kind} ${fault.path}`;
  };
  // Without its programmes a sign-in is undone.
  const path = () => chance.pick([...paths, ...paths, 'auth/logout', 'rograms', 'rograms', 'rograms']);
  const storageFault = (times: number[]) => ({
    key: chance.pick([...keys, 'auth', 'session', 'halvora']),
    times: chance.pick(times),
  });
  const told = ({ key, times }: { key: string; times: number }) => `${key} × ${times}`;
  return [
    {
      name: 'sign in',
      weight: 60,
      isPossible: () => isSignedOut() && world.isOnline,
      play() {
        const patient = chance.pick(world.patients);
        void world.signIn(patient);
        return patient.username;
      },
    },
    {
      name: 'sign out',
      weight: 6,
      isPossible: () => Boolean(world.patient),
      play: () => void world.dispatch(logout()),
    },
    { name: 'answer the alert', weight: 60, isPossible: () => shownAlerts.length > 0, play: answerAlert },
    { name: 'sessions expire', weight: 2, play: () => backend.expireSessions() },
    { name: 'off line', weight: 4, isPossible: () => world.isOnline, play: () => world.setOnline(false) },
    { name: 'on line', weight: 14, isPossible: () => !world.isOnline, play: () => world.setOnline(true) },
    { name: 'away and back', weight: 3, play: () => foreground(world) },
    { name: 'kill', weight: 3, play: () => world.kill() },
    {
      name: 'kill at a write',
      weight: 6,
      play: () => world.killAtWrite(chance.pick([1, 2, 3, 4, chance.between(5, 30)])),
    },
    {
      name: 'network',
      weight: 10,
      play: () =>
        trouble({
          kind: chance.pick(['lose-answer', 'lose-answer', 'gateway', 'gateway', 'drop', 'refuse']),
          path: path(),
        }),
    },
    {
      name: 'network',
      weight: 5,
      play: () =>
        trouble({ kind: 'late-answer', path: path(), milliseconds: chance.pick([300, 8000, 20_000, 70_000]) }),
    },
    {
      name: 'network',
      weight: 3,
      play: () => trouble({ kind: 'garble', as: chance.pick(['empty', 'half', 'page']), path: path() }),
    },
    // Shorter than the app waits: a request that arrives after it has been given up and looked for can't be known.
    {
      name: 'network',
      weight: 2,
      play: () => trouble({ kind: 'delay', path: path(), milliseconds: chance.pick([20, 1500]) }),
    },
    {
      name: 'writes fail',
      weight: 3,
      play() {
        const fault = storageFault([1, 3, FOR_GOOD]);
        world.failWrites(fault);
        return told(fault);
      },
    },
    { name: 'the phone is full', weight: 4, play: () => world.failWrites({ key: '', times: FOR_GOOD }) },
    {
      name: 'killed, and there is room again',
      weight: 4,
      play() {
        world.failWrites(null);
        world.kill();
      },
    },
    { name: 'writes work', weight: 4, play: () => world.failWrites(null) },
    {
      name: 'reads will fail',
      weight: 3,
      play() {
        world.readFault = storageFault([1, 2, FOR_GOOD]);
        return told(world.readFault);
      },
    },
    {
      name: 'take the other phone',
      weight: 2,
      play: () => world.takePhone(world.phone === 'first phone' ? 'second phone' : 'first phone'),
    },
    { name: 'fly', weight: 2, play: () => world.fly(chance.pick(ZONES), chance.between(2, 15) * HOUR) },
    {
      name: 'set the phone’s clock',
      weight: 2,
      play() {
        world.clock.ahead = chance.pick(CLOCKS);
        return `${world.clock.ahead / MINUTE} minutes ahead`;
      },
    },
    {
      name: 'killed, and the session’s record is damaged',
      weight: 0.5,
      play: () => world.killAndDamage('halvora:auth'),
    },
  ];
}

/** Each patient uses the phone for a while. Whoever had it last begins: another's sign-in ends what some queues hold. */
async function takeTurns(world: World) {
  const use = async () => {
    await world.pass(100);
    foreground(world);
    await world.pass(3000);
    while (shownAlerts.length > 0) answerAlert();
    await world.pass(100);
  };
  // The open session may turn out to have expired.
  await use();
  const last = world.patients.find(({ username }) => username === world.state.auth.user.username);
  for (const patient of [last ?? world.patients[0], ...world.patients]) {
    if (!world.state.auth.isLoggedIn) void world.signIn(patient);
    await use();
    void world.dispatch(logout());
    await world.pass(100);
  }
}

/** Nothing fails any more, on either phone. `watch` sees how what was under way has ended. */
async function calmDown(world: World, watch: () => void) {
  world.note('all is well again');
  world.backend.faults.clear();
  world.killAtWrite(0);
  world.readFault = null;
  world.clock.ahead = 0;
  world.flyHome();
  for (const phone of [world.phone, ...[...world.usedPhones].filter((each) => each !== world.phone)]) {
    if (phone !== world.phone) {
      world.note(world.takePhone(phone));
      await world.start();
    }
    world.failWrites(null);
    world.setOnline(true);
    await world.pass(75_000);
    if (world.hasUnreadStorage) await world.start();
    watch();
    await takeTurns(world);
  }
}

/** Plays one history, under fake timers, and tells what went wrong in it. Odd seeds use the GraphQL back end. */
export async function playHistory(seed: number, strands: Strand[]) {
  const chance = chanceOf(seed);
  const world = new World(chance, seed % 2 === 0);
  const parts = strands.map((strand) => strand(world));
  const moves = [
    ...fate(
      world,
      parts.flatMap(({ paths }) => paths),
      parts.flatMap(({ keys }) => keys),
    ),
    ...parts.flatMap((part) => part.moves),
  ];
  world.onExchange(({ request, answer }) => {
    const path = parts.flatMap(({ paths }) => paths).findLast((each) => request.includes(each));
    if (path) world.note(answer === undefined ? `  → ${path}` : `  ← ${path} ${answer.slice(0, 70)}`);
  });
  const faults: string[] = [];
  try {
    await world.start();
    for (let left = chance.between(20, 60); left > 0 && faults.length === 0; left -= 1) {
      const move = chance.weighted(moves.filter(({ isPossible }) => isPossible?.() ?? true));
      world.note(`${move.name} ${move.play() ?? ''}`);
      world.count(`moves: ${move.name}`);
      if (world.isAlive) await world.pass(chance.pick(PAUSES));
      while (!world.isAlive) await world.start();
      faults.push(...parts.flatMap(({ watch }) => watch?.() ?? []));
    }
    await calmDown(world, () => faults.push(...parts.flatMap(({ watch }) => watch?.() ?? [])));
    faults.push(...parts.flatMap(({ check }) => check()));
    return { faults, log: [...world.log], counts: { ...world.counts } };
  } finally {
    await world.end();
  }
}
