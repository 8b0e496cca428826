import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebPage, type WebPageProps } from '#/platform/webPage';
import { Waiting } from './overlays';

/** Milliseconds within which a web view may ask twice about one load. */
const SAME_LOAD = 1000;

/** What a web view asks about before it has a page, and for empty frames. */
const isBlank = (address: string) => /^about:(blank|srcdoc)/.test(address);

/**
 * A web page that fills its place, with a spinner until it has loaded. `onShouldLoad` is asked alike on every system:
 * for the first address too, never for a blank page, and only once for a load that it refuses.
 */
export function WebPageView({ onShouldLoad, onLoad, ...props }: WebPageProps) {
  const { address } = props;
  const [verdict, setVerdict] = useState<{ address: string; allowed: boolean }>();
  const [loaded, setLoaded] = useState(false);
  const refusal = useRef({ address: '', at: 0 });

  const ask = (next: string, load: { isFrame: boolean }) => {
    if (!onShouldLoad || isBlank(next)) return true;
    if (next === refusal.current.address && Date.now() - refusal.current.at < SAME_LOAD) return false;
    const allowed = onShouldLoad(next, load);
    if (!allowed) refusal.current = { address: next, at: Date.now() };
    return allowed;
  };

  const judge = useEffectEvent((first: string) => {
    // An owner may refuse a link only to show it as the next address.
    refusal.current.address = '';
    setVerdict({ address: first, allowed: ask(first, { isFrame: false }) });
  });
  useEffect(() => {
    if (address) judge(address);
  }, [address]);

  // Until a new address is judged, the page before it stays.
  const shown = address && onShouldLoad ? verdict : { address, allowed: true };
  return (
    <View style={styles.place}>
      {shown?.allowed && (
        <WebPage
          {...props}
          address={shown.address}
          onShouldLoad={onShouldLoad && ((next, load) => next === shown.address || ask(next, load))}
          onLoad={(page) => {
            setLoaded(true);
            onLoad?.(page);
          }}
        />
      )}
      {shown?.allowed && !loaded && <Waiting />}
    </View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1, alignSelf: 'stretch', backgroundColor: 'white' } });
