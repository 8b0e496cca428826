import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '../theme/theme';
import { SafeModal } from './SafeModal';

const ignore = () => {};

interface DimmedModalProps {
  visible: boolean;
  /** The back key and Escape. Without it only the pop-up's own buttons close it. */
  onRequestClose?: () => void;
  children: ReactNode;
}

/** Shows a pop-up in the middle of the dimmed screen. */
export const DimmedModal = ({ visible, onRequestClose = ignore, children }: DimmedModalProps) => (
  <SafeModal transparent animationType="fade" visible={visible} onRequestClose={onRequestClose}>
    <View style={styles.backdrop}>{children}</View>
  </SafeModal>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
});
