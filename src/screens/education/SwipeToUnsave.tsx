/*
 * Puts the content and an Unsave button side by side in a sideways scroller. The content is as
 * wide as the window, which leaves the button just outside it. Touch, steps and drops all settle
 * on the same two offsets, and the scroll position is the only record of whether the row is open.
 */
import { type ReactNode, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { useMouseAndKeys } from '#/platform/mouseAndKeys';

/**
 * Serves as both the button's width and the open offset, so the open row shows exactly the whole
 * button.
 */
const BUTTON_WIDTH = 100;

/** A row that uncovers its button when it is pushed to the left. */
export function SwipeToUnsave({ onUnsave, children }: { onUnsave: () => void; children: ReactNode }) {
  const { f16 } = useFontStyle();
  const { width } = useWindowDimensions();
  const row = useRef<ScrollView>(null);
  const uncover = (open: boolean) => row.current?.scrollTo({ x: open ? BUTTON_WIDTH : 0, animated: true });
  useMouseAndKeys(row, {
    onStep: (step) => uncover(step > 0),
    onDrag: () => {},
    // A move of -30 opens the row; 30 or 0 closes it.
    onDrop: (moved) => uncover(moved < 0),
  });
  return (
    <ScrollView ref={row} horizontal bounces={false} snapToOffsets={[0, BUTTON_WIDTH]} decelerationRate="fast">
      <View style={{ width }}>{children}</View>
      <TouchableOpacity role="button" once onPress={onUnsave} style={styles.button}>
        <Text style={[styles.label, f16]}>{t('Unsave')}</Text>
      </TouchableOpacity>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  button: { justifyContent: 'center', width: BUTTON_WIDTH, padding: 4, backgroundColor: Colors.danger },
  label: { color: 'white', fontWeight: 'bold', textAlign: 'center' },
});
