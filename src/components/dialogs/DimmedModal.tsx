import { type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Colors } from '../theme/theme';
import { SafeModal } from './SafeModal';

const ignore = () => {};

interface DimmedModalProps {
  visible: boolean;
  /** The back key and Escape. Without it only the pop-up's own buttons close it. */
  onRequestClose?: () => void;
  waitsForPage?: boolean;
  children: ReactNode;
}

/** Keeps the pop-up clear of the phone's own bars and buttons. */
function Ground({ children }: { children: ReactNode }) {
  const insets = use(SafeAreaInsetsContext);
  return <View style={[styles.backdrop, { paddingTop: insets?.top, paddingBottom: insets?.bottom }]}>{children}</View>;
}

/** Shows a pop-up in the middle of the dimmed screen. */
export const DimmedModal = ({ onRequestClose = ignore, children, ...props }: DimmedModalProps) => (
  <SafeModal transparent animationType="fade" onRequestClose={onRequestClose} {...props}>
    <Ground>{children}</Ground>
  </SafeModal>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
});
