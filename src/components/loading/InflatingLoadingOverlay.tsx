import { StyleSheet, View } from 'react-native';
import { Spinner } from './Spinner';

export const InflatingLoadingOverlay = () => (
  <View style={styles.layer}>
    <Spinner size="large" color="white" />
  </View>
);

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.7)' },
});
