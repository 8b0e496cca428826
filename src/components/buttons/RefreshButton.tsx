import { StyleSheet } from 'react-native';
import { t } from '#/i18n/translator';
import { isBrowser } from '#/platform/os';
import { Icon } from '../icons/Icon';
import { Spinner } from '../loading/Spinner';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

interface RefreshButtonProps {
  refreshing: boolean;
  onRefresh: () => void;
}

/** Browsers have no pull to refresh. */
export function RefreshButton({ refreshing, onRefresh }: RefreshButtonProps) {
  const { f14 } = useFontStyle();
  if (!isBrowser()) return null;
  return (
    <TouchableOpacity role="button" disabled={refreshing} onPress={onRefresh} style={styles.button}>
      {refreshing ? <Spinner size={16} /> : <Icon name="refresh" size={16} color={Colors.mainColor} />}
      <Text style={[styles.label, f14]}>{t('Refresh')}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 6,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  label: { color: Colors.mainText, fontWeight: 'bold' },
});
