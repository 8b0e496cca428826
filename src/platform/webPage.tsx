import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

export interface WebPageHandle {
  goBack(): void;
  postMessage(text: string): void;
}

export interface WebPageProps {
  address?: string;
  /** The page itself, where there is no address. */
  html?: string;
  /** What screen readers call it. */
  label?: string;
  /** Pages without TLS are left to the phone's browser. */
  secureOnly?: boolean;
  /** Who signs in there isn't known the next time: it may be another patient. Browsers go by their own rules. */
  forgetsVisitor?: boolean;
  /** Asked before a link, a redirect or a frame is loaded. Whether it is asked for the first page differs by system. */
  onShouldLoad?(address: string, load: { isFrame: boolean }): boolean;
  onMessage?(text: string, sender: string): void;
  /** After each load, also a failed one. */
  onLoad?(page: { address: string; canGoBack: boolean }): void;
  onError?(error: Error): void;
  ref?: Ref<WebPageHandle>;
}

/** The back end on a developer's machine has no certificate. */
const SECURE = __DEV__ ? ['https://*', 'http://*'] : ['https://*'];

/** A web page that fills its place. Its links open in it, and its text keeps its size whatever the phone's setting. */
export function WebPage(props: WebPageProps) {
  const { address, html = '', label, secureOnly, onShouldLoad, onMessage, onLoad, onError, ref } = props;
  const view = useRef<WebView>(null);
  // A phone short of memory drops the pages of an app that is away, and leaves them white.
  const [life, setLife] = useState(0);
  const revive = () => setLife(life + 1);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    postMessage: (text) => view.current?.postMessage(text),
  }));

  return (
    <WebView
      key={life}
      ref={view}
      source={address ? { uri: address } : { html }}
      accessibilityLabel={label}
      originWhitelist={secureOnly ? SECURE : ['*']}
      incognito={props.forgetsVisitor}
      scalesPageToFit={Boolean(address)}
      textZoom={100}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      bounces={false}
      overScrollMode="never"
      // Else Android opens a link for a new window outside the app, unasked.
      setSupportMultipleWindows={!onShouldLoad}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        onShouldLoad?.(url, { isFrame: isTopFrame === false }) ?? true
      }
      onMessage={onMessage && (({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url))}
      onLoadEnd={({ nativeEvent }) => onLoad?.({ address: nativeEvent.url, canGoBack: nativeEvent.canGoBack })}
      onError={({ nativeEvent }) => onError?.(new Error(nativeEvent.description))}
      onContentProcessDidTerminate={revive}
      onRenderProcessGone={revive}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
