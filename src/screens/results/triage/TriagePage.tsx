import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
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
export const TriagePage = ({ children, foot, pinsFoot }: TriagePageProps) => (
  <ScrollingPage
    contentContainerStyle={[styles.grows, !pinsFoot && styles.end]}
    foot={pinsFoot && <View style={[styles.foot, styles.end]}>{foot}</View>}
  >
    <View style={[styles.grows, styles.content]}>{children}</View>
    {!pinsFoot && <View style={styles.foot}>{foot}</View>}
  </ScrollingPage>
);

const styles = StyleSheet.create({
  grows: { flexGrow: 1 },
  content: { padding: 20, paddingBottom: 4 },
  foot: { paddingHorizontal: 20, paddingTop: 12 },
  end: { paddingBottom: 20 },
});
