import { ActivityIndicator, StyleSheet, View } from 'react-native';

export const InflatingLoadingOverlay = () => (
  <View style={styles.layer}>
    <ActivityIndicator size="large" color="white" />
  </View>
);

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.7)' },
});
