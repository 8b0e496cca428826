import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

/** A web page that fills its place. Its links open in it, and its text keeps its size whatever the phone's setting. */
export const WebPage = ({ address }: { address: string }) => (
  <WebView source={{ uri: address }} originWhitelist={['*']} scalesPageToFit textZoom={100} style={styles.page} />
);

const styles = StyleSheet.create({ page: { flex: 1 } });
