import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { Text } from 'react-native';
import type { WebPageProps } from '../webPage';

interface ShownPage {
  address: string;
  html?: string;
  /** What the app has posted to the page. */
  received: string[];
  /** The page is about to load a link or a redirect. Tells whether it may. */
  follow(address: string, load?: { isFrame: boolean }): boolean;
  /** The page posts to the app. */
  send(text: string): void;
  /** A load breaks off. */
  fail(): void;
}

let shown: ShownPage | null = null;

export const shownPage = () => shown;

function Page({ address: first = '', html, onShouldLoad, onMessage, onLoad, onError, ref }: WebPageProps) {
  const [history, setHistory] = useState([first]);
  const [received] = useState<string[]>([]);
  const address = history.at(-1)!;

  useImperativeHandle(ref, () => ({
    goBack: () => history.length > 1 && setHistory(history.slice(0, -1)),
    postMessage: (text) => void received.push(text),
  }));
  const loaded = useEffectEvent((pages: string[]) => onLoad?.({ address, canGoBack: pages.length > 1 }));
  useEffect(() => loaded(history), [history]);
  useEffect(() => {
    const follow: ShownPage['follow'] = (next, load = { isFrame: false }) => {
      const allowed = onShouldLoad?.(next, load) ?? true;
      if (allowed && !load.isFrame) setHistory([...history, next]);
      return allowed;
    };
    const fail = () => onError?.(new Error('net::ERR_INTERNET_DISCONNECTED'));
    shown = { address, html, received, follow, fail, send: (text) => onMessage?.(text, address) };
    return () => {
      shown = null;
    };
  });

  return <Text>{address || html}</Text>;
}

/** The address, or the given HTML, in place of the page. Every page loads at once. */
export const WebPage = (props: WebPageProps) => <Page key={props.address} {...props} />;
