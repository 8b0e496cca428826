import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeModal } from './SafeModal';

const ignore = () => {};

/** A pop-up that only its own buttons close. */
export const DimmedModal = ({ visible, children }: { visible: boolean; children: ReactNode }) => (
  <SafeModal transparent animationType="fade" visible={visible} onRequestClose={ignore}>
    <View style={styles.backdrop}>{children}</View>
  </SafeModal>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.6)' },
});
