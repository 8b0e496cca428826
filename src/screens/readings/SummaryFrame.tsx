import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface SummaryFrameProps {
  /** The name of an icon, or a picture. */
  icon: ReactNode;
  title: string;
  /** Follows the title, and steps back. */
  note?: string;
  /** There is nothing more to view behind a card without readings. */
  viewMore?: boolean;
  children: ReactNode;
}

/** What all cards of the health tab share: the title row, and a line under it. */
export function SummaryFrame({ icon, title, note, viewMore = true, children }: SummaryFrameProps) {
  const { f12, f18, f20 } = useFontStyle();
  return (
    <View style={styles.card}>
      <View style={[styles.head, { minHeight: 2 * f20.fontSize }]}>
        <View style={styles.icon}>
          {typeof icon === 'string' ? <Icon name={icon} size={20} color={Colors.title} /> : icon}
        </View>
        {note ? (
          <Text style={[styles.title, f18]}>
            {title}
            <Text style={[styles.note, f12]}>{` ${note}`}</Text>
          </Text>
        ) : (
          <FittedText font={f18} style={styles.title}>
            {title}
          </FittedText>
        )}
        {viewMore && (
          <View style={styles.more}>
            <Text style={[styles.moreText, f12]}>{t('View more')}</Text>
            <Icon name="chevron-right" size={16} color="rgb(170,170,170)" />
          </View>
        )}
      </View>
      <View style={styles.line} />
      {children}
    </View>
  );
}

/** The place of the values. */
export const Value = ({ label, value, unit }: { label?: string; value: string; unit?: string }) => {
  const { f14, f18, f30 } = useFontStyle();
  return (
    <Text style={styles.valueLine}>
      {label && <Text style={[styles.label, f18]}>{`${label} `}</Text>}
      <Text style={[styles.value, f30]}>{value}</Text>
      {unit && <Text style={[styles.unit, f14]}>{` ${unit}`}</Text>}
    </Text>
  );
};

const styles = StyleSheet.create({
  card: { paddingHorizontal: 20, paddingBottom: 12, backgroundColor: 'white' },
  head: { flexDirection: 'row', alignItems: 'center', paddingVertical: 4 },
  icon: { width: 30 },
  title: { flex: 1, alignSelf: 'center', marginRight: 6, color: Colors.title, fontWeight: 'bold' },
  note: { fontWeight: '400' },
  more: { flexDirection: 'row', alignItems: 'center', marginRight: -4 },
  moreText: { color: Colors.mainColor, fontWeight: 'bold' },
  line: { height: 1, backgroundColor: Colors.background },
  valueLine: { color: '#333' },
  label: { color: Colors.bodyText },
  value: { color: Colors.text, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText },
});
