import { ActivityIndicator, StyleSheet } from 'react-native';
import { Colors } from '#/app/theme';
import { Icon } from '#/components/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/useFontStyle';
import { t } from '#/i18n/translator';
import { isBrowser } from '#/platform/os';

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
      {refreshing ? (
        <ActivityIndicator size={16} color={Colors.mainColor} />
      ) : (
        <Icon name="refresh" size={16} color={Colors.mainColor} />
      )}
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
  label: { color: Colors.mainColor, fontWeight: 'bold' },
});
