import { Dimensions, StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** The back end has the reading. The points are those it earns, if any. */
export function SubmittedCard({ points }: { points: number | null }) {
  const { f20, f24 } = useFontStyle();
  return (
    <View style={styles.card}>
      <Icon name="check-circle" size={40} color="#3377CB" />
      <Text style={[styles.text, f20]}>{t('Result has been submitted')}</Text>
      {points !== null && <Text style={[DefaultStyles.textPoints, f24]}>{`+${points} ${t('points')}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 12,
    width: Dimensions.get('window').width - 40,
    padding: 24,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  text: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
});
