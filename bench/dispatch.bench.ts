/*
 * Sets the app's test store against a bare Redux store with as many slices, and reports the ratio
 * of their times for the same 2,000 dispatches.
 */
import { combineReducers, legacy_createStore as createStore } from 'redux';
import type { PlainAction } from '#/store/store';
import { createTestApp } from '#/testing/testApp';
import { compare, report } from './report';

const DISPATCHES = 2_000;

test('one dispatch through all slices', async () => {
  const { store } = createTestApp();
  const names = Object.keys(store.getState());
  // Each reducer hands back the state it was given, so this store costs only Redux's own walk over
  // the slices.
  const empty = createStore(combineReducers(Object.fromEntries(names.map((name) => [name, (state = {}) => state]))));
  const action = { type: 'BENCH::NOTHING' } as unknown as PlainAction;
  const repeat = (dispatch: (item: never) => unknown) => () => {
    for (let count = 0; count < DISPATCHES; count += 1) dispatch(action as never);
  };
  report('One dispatch through all slices', await compare(repeat(store.dispatch), repeat(empty.dispatch)), 1);
});
