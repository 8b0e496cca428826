/*
 * Drives the request hooks of `BackendClient` through rendered views, with `fetch` replaced by a
 * queue that the tests answer by hand. Rendering `App` puts a `Note` in a session; its requests
 * land in `sent`, and a test settles each one through that entry's `answer`, in the order it
 * needs. Time is fake, so the 50 ms debounce and the 2000 ms between repeats pass only when a test
 * calls `pass`.
 */
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { HVApiProvider } from '#/app/HVApiProvider';
import { AuthContext } from '#/auth/AuthContext';
import { BackendClient } from '../BackendClient';
import type { RequestOptions } from './requestHandle';

const { useCareNoteGet, useCareNoteInsert } = BackendClient;

type Handle = ReturnType<typeof useCareNoteGet>;
/**
 * Each draw of `Note` replaces this object, and an older one keeps its old `error` and `dataObj`:
 * read it after the change under test.
 */
let handle: Handle;

interface NoteProps {
  id?: number;
  options?: RequestOptions;
}

/** Shows one care note as a screen would. */
function Note({ id = 5, options }: NoteProps) {
  handle = useCareNoteGet({ params: { id }, options });
  const { isLoading, error, dataObj } = handle;
  // Loading is asked first because a repeat starts with the former failure still in the state.
  return <Text testID="note">{isLoading ? 'loading' : error ? 'error' : dataObj?.data?.content}</Text>;
}

const App = ({ token = 't1', ...note }: NoteProps & { token?: string }) => (
  <AuthContext.Provider value={{ token, isLoggedIn: true, updateToken: () => {} }}>
    <HVApiProvider>
      <Note {...note} />
    </HVApiProvider>
  </AuthContext.Provider>
);

type Answer = { status?: number; code?: number; content?: string };
const sent: { url: string; token: string; answer: (answer: Answer) => Promise<void> }[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  sent.length = 0;
  globalThis.fetch = jest.fn(
    (url, { headers }) =>
      new Promise((resolve) => {
        // `act` lets the promise chain behind the answer and the redraw finish before the next
        // assertion.
        const answer = ({ status = 200, code = 200, content }: Answer) =>
          act(async () =>
            resolve({
              ok: status === 200,
              status,
              text: async () => JSON.stringify({ code, data: { content } }),
            } as Response),
          );
        // Keeps only what follows the path of the notes: an address ending in `care-note/5`
        // becomes `/5`.
        sent.push({ url: String(url).replace(/.*care-note/, ''), token: headers['x-session-token'], answer });
      }),
  ) as never;
});
afterEach(() => jest.useRealTimers());

/**
 * The async variant also runs promise callbacks between timers, which the wait between repeats
 * depends on.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const shown = () => screen.getByTestId('note').props.children;
const urls = () => sent.map(({ url }) => url);

test('a view loads by itself, and again when its parameters become others', async () => {
  render(<App />);
  await pass(49);
  expect(sent).toHaveLength(0);
  await pass(1);
  expect(shown()).toBe('loading');
  await sent[0].answer({ content: 'five' });
  expect(shown()).toBe('five');
  expect(handle).toMatchObject({ status: 200, isLoading: false, data: { code: 200 } });

  // This draw makes a new `params` object with the same id. The handle compares JSON text, so
  // nothing is sent.
  screen.rerender(<App />);
  await pass(100);
  expect(urls()).toEqual(['/5']);
  screen.rerender(<App id={6} />);
  // Stays within the debounce: the timer for 6 is cleared at 30 ms, so only 7 goes out, 50 ms
  // after its own draw.
  await pass(30);
  screen.rerender(<App id={7} />);
  await pass(50);
  expect(urls()).toEqual(['/5', '/7']);
});

test('a failure is repeated three times, two seconds apart, and reaches who sent it', async () => {
  render(<App options={{ sendOnMount: false }} />);
  await pass(100);
  let outcome: unknown;
  // The catch is attached at once, and `act` gets no promise to wait for: the send settles only
  // after the answers below.
  act(() => void handle.send().catch((error) => (outcome = error)));
  // One first attempt and the default three repeats. Each fails with its own status, 500 to 503,
  // so the 503 below proves that the last failure is the one handed on.
  for (const attempt of [0, 1, 2, 3]) {
    expect(sent).toHaveLength(attempt + 1);
    expect(shown()).toBe('loading');
    await sent[attempt].answer({ status: 500 + attempt });
    expect(shown()).toBe('error');
    await pass(1999);
    expect(sent).toHaveLength(attempt + 1);
    await pass(1);
  }
  expect(sent).toHaveLength(4);
  expect(outcome).toMatchObject({ status: 503 });
  expect(handle.error).toBe(outcome);
});

test('only the latest send shows, whatever comes last', async () => {
  render(<App />);
  await pass(50);
  screen.rerender(<App id={6} />);
  await pass(50);
  await sent[1].answer({ content: 'six' });
  await sent[0].answer({ content: 'five' });
  expect(shown()).toBe('six');
  // Without arguments a send takes the parameters of the latest one, here id 6, and skips the
  // debounce.
  act(() => void handle.send());
  expect(urls()).toEqual(['/5', '/6', '/6']);
});

test('an equal request is answered from the cache, but never from a refusal or another session', async () => {
  const options = { cache: true, retry: 0 };
  render(<App options={options} />);
  await pass(50);
  // A refusal under HTTP status 200: the view shows it, but it isn't saved, so the next send
  // reaches the network.
  await sent[0].answer({ code: 403 });
  expect(handle.dataObj?.code).toBe(403);

  const send = () => act(() => void handle.send());
  send();
  await sent[1].answer({ content: 'mine' });
  await act(async () => expect(await handle.send()).toMatchObject({ data: { content: 'mine' } }));
  expect(sent).toHaveLength(2);
  // Would be answered from the cache like the send before it, had `refetch` not turned the cache
  // off.
  act(() => void handle.refetch());
  expect(sent).toHaveLength(3);

  // This answer comes when the next patient has signed in.
  screen.rerender(<App id={9} options={options} />);
  await pass(50);
  screen.rerender(<App id={9} options={options} token="t2" />);
  // Goes to the handle of `t1`, which the new token has replaced, so the view stays empty.
  await sent[3].answer({ content: 'mine too' });
  expect(shown()).toBeUndefined();
  // No time has passed since the token changed, so the fifth request comes from this call and not
  // from the debounce. That it is sent at all shows that the answer for `t1` wasn't found under
  // `t2`.
  send();
  expect(sent[4]).toMatchObject({ url: '/9', token: 't2' });
});

test('logs hold the answer and the failure, not the session', async () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  const logError = jest.spyOn(console, 'error').mockImplementation();
  render(<App options={{ log: true, logError: true, retry: 0 }} />);
  await pass(50);
  await sent[0].answer({ content: 'five' });
  expect(log).toHaveBeenCalledWith('useCareNoteGet', expect.objectContaining({ status: 200 }));
  act(() => void handle.refetch().catch(() => {}));
  await sent[1].answer({ status: 500 });
  expect(logError).toHaveBeenCalledWith('useCareNoteGet', expect.objectContaining({ status: 500 }));
  expect(JSON.stringify([log.mock.calls, logError.mock.calls])).not.toContain('t1');
  log.mockRestore();
  logError.mockRestore();
});

test('a write waits until it is sent, with the headers of the caller over those of the session', async () => {
  // Header names are lowercased when merged, so this one arrives as `x-session-token`, the key the
  // fake `fetch` reads.
  const { result } = renderHook(() => useCareNoteInsert({ headers: { 'X-Session-Token': 'other' } }), {
    wrapper: HVApiProvider,
  });
  await pass(100);
  expect(sent).toHaveLength(0);
  act(() => void result.current.send({ params: { document: { content: 'new' } } }));
  expect(sent[0].token).toBe('other');
});

test('outside the request context a view fails at once', () => {
  // React reports an error thrown while rendering on the console; this keeps the expected one out
  // of the test output.
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => render(<Note />)).toThrow('Context is missing values!');
  jest.restoreAllMocks();
});
