import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { isWebAddress } from './filePaths';
import type { WebPageProps } from './webPage';

const ALLOWED = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';
/** The origin that a frame without one of its own is said to have. */
const NO_ORIGIN = 'null';

/** A page of the app's own origin could read all that the app has stored, so it gets none. Nor does a given HTML. */
function originFor(address: string) {
  const origin = isWebAddress(address) && URL.canParse(address) ? new URL(address).origin : NO_ORIGIN;
  return origin === location.origin ? NO_ORIGIN : origin;
}

/** The frame's history is kept here: in the browser's own it would be mixed with the app's. */
function Frame({ address: first = '', html = '', label, onShouldLoad, onMessage, onLoad, onError, ref }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [{ history, visit }, setVisits] = useState({ history: [first], visit: 0 });
  const address = history.at(-1)!;
  const origin = originFor(address);
  const show = (next: string[]) => setVisits({ history: next, visit: visit + 1 });

  useImperativeHandle(ref, () => ({
    goBack: () => history.length > 1 && show(history.slice(0, -1)),
    postMessage: (text) => frame.current?.contentWindow?.postMessage(text, origin === NO_ORIGIN ? '*' : origin),
  }));

  // A frame tells nothing of its links. A page that knows it is framed posts `{ open: address }` instead of leaving.
  const receive = useEffectEvent(({ source, origin: sender, data }: MessageEvent) => {
    if (!source || source !== frame.current?.contentWindow || sender !== origin) return;
    if (typeof data === 'string') return onMessage?.(data, address);
    const next: unknown = data?.open;
    if (typeof next !== 'string' || !/^(https?|mailto|tel):/i.test(next)) return;
    if (onShouldLoad && !onShouldLoad(next, { isFrame: false })) return;
    if (isWebAddress(next)) show([...history, next]);
    else window.open(next, '_blank', 'noopener');
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  // Nor does a frame tell that it failed: ask whether its server can be reached. Later pages may answer once only.
  const watchesErrors = Boolean(onError);
  const fail = useEffectEvent((error: Error) => onError?.(error));
  useEffect(() => {
    if (!watchesErrors || !first) return;
    const asking = new AbortController();
    fetch(first, { method: 'HEAD', mode: 'no-cors', signal: asking.signal }).catch(
      (error) => asking.signal.aborted || fail(error),
    );
    return () => asking.abort();
  }, [first, watchesErrors]);

  return (
    <iframe
      key={visit}
      ref={frame}
      {...(address ? { src: address } : { srcDoc: html })}
      title={label ?? address}
      sandbox={origin === NO_ORIGIN ? ALLOWED : `${ALLOWED} allow-same-origin`}
      allow="fullscreen *"
      onLoad={() => onLoad?.({ address, canGoBack: history.length > 1 })}
      style={{ flex: 1, width: '100%', minHeight: 0, border: 0 }}
    />
  );
}

export const WebPage = (props: WebPageProps) => <Frame key={props.address} {...props} />;
