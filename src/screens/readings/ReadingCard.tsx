import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Card } from '#/components/layout/Card';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { RANGE_BAR_HEIGHT } from './RangeBar';

interface ReadingCardProps {
  /** The values, or the fields for them. */
  children: ReactNode;
  /** Draws the bar that judges them, in the length that it is given. */
  bar?: ((length: number) => ReactNode) | false;
  /** For values that are still typed: what lies under the card must not move when the bar comes. */
  keepsRoom?: boolean;
  /** A key for the translator. */
  barTitle?: string;
}

export function ReadingCard({ children, bar, keepsRoom, barTitle }: ReadingCardProps) {
  const { width } = useWindowDimensions();
  const { f16 } = useFontStyle();
  return (
    <Card style={styles.card}>
      {children}
      {(bar || keepsRoom) && (
        <View style={[styles.range, !bar && styles.toCome]}>
          {barTitle && <Text style={[styles.title, f16]}>{bar ? t(barTitle) : ' '}</Text>}
          {bar ? bar((width * 9) / 11) : <View style={styles.room} />}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, marginHorizontal: 10, marginTop: 16, padding: 0, paddingTop: 24, paddingBottom: 20 },
  range: { gap: 10, paddingTop: 12, borderTopWidth: 1, borderColor: Colors.divider },
  toCome: { borderColor: 'transparent' },
  room: { height: RANGE_BAR_HEIGHT },
  title: { paddingHorizontal: 20, color: Colors.secondaryText },
});
