import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { SafeModal } from '../dialogs/SafeModal';

interface HintLayerProps {
  visible: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** A hint over a faint veil. The tap that ends it does nothing else. */
export const HintLayer = ({ visible, onClose, children }: HintLayerProps) => (
  <SafeModal transparent visible={visible} animationType="fade" onRequestClose={onClose}>
    <Pressable testID="hint" style={styles.veil} onPress={onClose}>
      {children}
    </Pressable>
  </SafeModal>
);

const styles = StyleSheet.create({ veil: { flex: 1, backgroundColor: 'rgba(0,0,0,0.2)' } });
