import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';

interface SectionProps {
  /** Already translated, like `text`. */
  title: string;
  beside?: ReactNode;
  /** Between the rule and the text. */
  figure?: ReactNode;
  text: string;
  children?: ReactNode;
}

/** A white card of the exercise pages: a title over a thin rule. */
export function Section({ title, beside, figure, text, children }: SectionProps) {
  const { f16, f18 } = useFontStyle();
  return (
    <View style={sectionStyles.card}>
      <View style={styles.head}>
        <Text role="heading" style={[styles.title, f18]}>
          {title}
        </Text>
        {beside}
      </View>
      {figure}
      <Text style={[styles.text, f16]}>{text}</Text>
      {children}
    </View>
  );
}

export function Link({ text, onPress }: { text: string; onPress: () => void }) {
  const { f16 } = useFontStyle();
  return (
    <TouchableOpacity role="button" once hitSlop={12} onPress={onPress}>
      <Text style={[styles.link, f16]}>{text}</Text>
    </TouchableOpacity>
  );
}

export const sectionStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  column: { gap: 10, paddingBottom: 24 },
  card: { gap: 12, paddingHorizontal: 20, paddingVertical: 16, backgroundColor: 'white' },
});

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: 10,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
  },
  title: { flex: 1, color: Colors.title, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
  link: { color: Colors.mainColor, fontWeight: 'bold' },
});
