import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeModal } from '../dialogs/SafeModal';
import { Pressable } from '../Text';

interface HintLayerProps {
  visible: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** A hint over a faint veil. The tap that ends it does nothing else. */
export const HintLayer = ({ visible, onClose, children }: HintLayerProps) => (
  <SafeModal transparent visible={visible} animationType="fade" onRequestClose={onClose}>
    <Pressable testID="hint" tabIndex={0} style={styles.veil} onPress={onClose}>
      {children}
    </Pressable>
  </SafeModal>
);

const styles = StyleSheet.create({ veil: { flex: 1, backgroundColor: 'rgba(0,0,0,0.2)' } });
