import { createActions, createStoreOf, type PlainAction, type Reducer, type Thunk } from './store';

const action = (type: string, fields: object = {}) => ({ type, ...fields }) as unknown as PlainAction;

test('action tables hold the listed names only, and cannot change', () => {
  const table = createActions(['LOAD', 'CLEAR'], 'FAQS');
  expect(table).toEqual({ LOAD: 'FAQS::LOAD', CLEAR: 'FAQS::CLEAR' });
  expect(Object.isFrozen(table)).toBe(true);
  expect(createActions(['LOAD'])).toEqual({ LOAD: 'LOAD' });
});

describe('follow-up work', () => {
  /** Logs every action with the state that it finds, and queues what the test gives. */
  function start(followUps: Record<string, (asyncDispatch: (work: never) => void) => void>) {
    const seen: string[] = [];
    const log: Reducer<string[]> = (state = [], { type, asyncDispatch }) => {
      if (type.startsWith('@@')) return state;
      seen.push(type);
      followUps[type]?.(asyncDispatch as never);
      return [...state, type];
    };
    return { store: createStoreOf({ log }), seen };
  }

  test('runs after the pass, in order, each item whole before the next', () => {
    const states: unknown[] = [];
    const look: Thunk = (_dispatch, getState) => states.push((getState() as unknown as { log: string[] }).log.at(-1));
    const { store, seen } = start({
      FIRST: (queue) => {
        queue([action('A'), action('B')] as never);
        queue(look as never);
      },
      A: (queue) => queue(action('A1') as never),
    });
    store.dispatch(action('FIRST'));
    expect(seen).toEqual(['FIRST', 'A', 'A1', 'B']);
    expect(states).toEqual(['B']);
  });

  test('dispatches at once when called later', () => {
    let later = (_work: never) => {};
    const { store, seen } = start({
      FIRST: (queue) => {
        later = queue;
      },
    });
    store.dispatch(action('FIRST'));
    later(action('LATE') as never);
    expect(seen).toEqual(['FIRST', 'LATE']);
  });

  test('is dropped when a reducer throws', () => {
    const { store, seen } = start({
      FIRST: (queue) => {
        queue(action('A') as never);
        throw new Error('broken');
      },
    });
    expect(() => store.dispatch(action('FIRST'))).toThrow('broken');
    expect(seen).toEqual(['FIRST']);
  });
});

test('a reducer reads other slices as they were before the action', () => {
  const read: number[] = [];
  const count: Reducer<number> = (state = 0, { type }) => (type === ('UP' as string) ? state + 1 : state);
  const reader: Reducer<null> = (state = null, { type }) => {
    if (type === ('UP' as string)) read.push(store.getState().count);
    return state;
  };
  const store = createStoreOf({ count, reader });
  store.dispatch(action('UP'));
  store.dispatch(action('UP'));
  expect(read).toEqual([0, 1]);
  expect(store.getState().count).toBe(2);
});

test('a thunk gives its result back', async () => {
  const store = createStoreOf({});
  expect(await store.dispatch(async () => 42)).toBe(42);
});

describe('the restore', () => {
  const plain: Reducer<{ kept: number; stored: number }> = (state = { kept: 1, stored: 1 }) => state;
  const own: Reducer<{ value: number }> = (state = { value: 1 }, each) =>
    each.type === 'persist/REHYDRATE' ? { value: 99 } : state;
  const broken: Reducer<{ value: number }> = (state = { value: 1 }, each) => {
    if (each.type === 'persist/REHYDRATE') throw new Error('damaged');
    return state;
  };
  const text: Reducer<string> = (state = 'start') => state;

  test.each([
    ['lays the stored fields over a slice', { plain: { stored: 7 } }, { plain: { kept: 1, stored: 7 } }],
    ['leaves a slice alone that restored itself', { own: { value: 3 } }, { own: { value: 99 } }],
    ['keeps the present state for an empty record', { plain: null }, { plain: { kept: 1, stored: 1 } }],
    ['keeps the present state for a damaged record', { plain: 'rubbish' }, { plain: { kept: 1, stored: 1 } }],
    ['replaces a value that is no record', { text: 'stored' }, { text: 'stored' }],
    ['ignores a key that the state lacks', { gone: { value: 1 } }, {}],
    ['goes on when one slice fails', { broken: { value: 5 }, text: 'x' }, { broken: { value: 1 }, text: 'x' }],
  ])('%s', (_, payload, expected) => {
    const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
    const store = createStoreOf({ plain, own, broken, text });
    store.dispatch(action('persist/REHYDRATE', { payload }));
    expect(store.getState()).toMatchObject(expected);
    expect(store.getState()).not.toHaveProperty('gone');
    warn.mockRestore();
  });
});
