import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Card } from '#/components/layout/Card';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface ReadingCardProps {
  /** The values, or the fields for them. */
  children: ReactNode;
  /** Draws the bar that judges them, in the length that it is given. */
  bar?: ((length: number) => ReactNode) | false;
  /** A key for the translator. */
  barTitle?: string;
}

export function ReadingCard({ children, bar, barTitle }: ReadingCardProps) {
  const { width } = useWindowDimensions();
  const { f16 } = useFontStyle();
  return (
    <Card style={styles.card}>
      {children}
      {bar && (
        <View style={styles.range}>
          {barTitle && <Text style={[styles.title, f16]}>{t(barTitle)}</Text>}
          {bar((width * 9) / 11)}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, marginHorizontal: 10, marginTop: 16, padding: 0, paddingTop: 24, paddingBottom: 20 },
  range: { gap: 10, paddingTop: 12, borderTopWidth: 1, borderColor: Colors.divider },
  title: { paddingHorizontal: 20, color: Colors.secondaryText },
});
