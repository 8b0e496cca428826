import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '../buttons/CloseButton';
import { ScrollingContent } from '../layout/ScrollingContent';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { Backdrop } from './Backdrop';
import { SafeModal } from './SafeModal';

interface BottomSheetProps {
  visible: boolean;
  /** Already translated. It comes with a cross. */
  title?: string;
  /** The cross, a tap beside the sheet, the back key and Escape. */
  onClose: () => void;
  /** The back key and Escape don't close it. */
  ignoresBackKey?: boolean;
  children: ReactNode;
  /** Stays in reach while the content scrolls. */
  footer?: ReactNode;
}

/** A panel on the lower edge of the dimmed screen. */
export function BottomSheet({ visible, title, onClose, ignoresBackKey, children, footer }: BottomSheetProps) {
  const { f18 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  return (
    <SafeModal transparent animationType="fade" visible={visible} onRequestClose={() => ignoresBackKey || onClose()}>
      <View style={styles.screen}>
        <Backdrop onPress={onClose} />
        <View style={[styles.sheet, { paddingBottom: 12 + bottom }]}>
          {title ? (
            <View style={styles.top}>
              <Text role="heading" style={[styles.title, f18]}>
                {title}
              </Text>
              <CloseButton onPress={onClose} />
            </View>
          ) : null}
          <ScrollingContent>{children}</ScrollingContent>
          {footer && <View style={styles.footer}>{footer}</View>}
        </View>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: Colors.backdrop },
  sheet: {
    maxHeight: '88%',
    paddingTop: 12,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: 'white',
  },
  top: { flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 8 },
  title: { flex: 1, color: Colors.text, fontWeight: 'bold' },
  footer: { gap: 8, paddingHorizontal: 20, paddingTop: 12 },
});
