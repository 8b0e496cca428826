import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { useFontStyle } from '#/components/theme/useFontStyle';

/** Whether the window holds twenty lines of a title. Where it doesn't, the words go before white space. */
export const useIsRoomy = () => useWindowDimensions().height >= 20 * useFontStyle().f24.lineHeight;

/** Content that scrolls, over buttons that are always in reach. */
export function TriagePage({ children, foot }: { children: ReactNode; foot?: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <ScrollingContent style={styles.page} contentContainerStyle={styles.content}>
        {children}
      </ScrollingContent>
      {foot && <View style={[styles.foot, { paddingBottom: 20 + bottom }]}>{foot}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, padding: 20 },
  foot: { paddingHorizontal: 20, paddingTop: 12 },
});
