import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScrollView } from '#/components/ScrollView';

/** Content that scrolls, over buttons that are always in reach. */
export function TriagePage({ children, foot }: { children: ReactNode; foot?: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      {foot && <View style={[styles.foot, { paddingBottom: 20 + bottom }]}>{foot}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, padding: 20 },
  foot: { paddingHorizontal: 20, paddingTop: 12 },
});
