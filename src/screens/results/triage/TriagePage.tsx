import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { useFontStyle } from '#/components/theme/useFontStyle';

/** Whether the window holds twenty lines of a title. Where it doesn't, the words go before white space. */
export const useIsRoomy = () => useWindowDimensions().height >= 20 * useFontStyle().f24.lineHeight;

interface TriagePageProps {
  children: ReactNode;
  foot: ReactNode;
  /** The foot stays in view while a long list scrolls. */
  pinsFoot?: boolean;
}

/** Where the window is too small for both, the foot follows the content: no button hides a reading or an advice. */
export function TriagePage({ children, foot, pinsFoot }: TriagePageProps) {
  const { bottom } = useSafeAreaInsets();
  const underFoot = { paddingBottom: 20 + bottom };
  return (
    <View style={styles.page}>
      <ScrollingContent
        style={[styles.page, !pinsFoot && { marginBottom: bottom }]}
        contentContainerStyle={[styles.grows, !pinsFoot && styles.end]}
      >
        <View style={[styles.grows, styles.content]}>{children}</View>
        {!pinsFoot && <View style={styles.foot}>{foot}</View>}
      </ScrollingContent>
      {pinsFoot && <View style={[styles.foot, underFoot]}>{foot}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  end: { paddingBottom: 20 },
  grows: { flexGrow: 1 },
  content: { padding: 20, paddingBottom: 4 },
  foot: { paddingHorizontal: 20, paddingTop: 12 },
});
