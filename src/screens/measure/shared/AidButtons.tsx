import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** The top row of a measure page that has tips and a tutorial. */
export function AidButtons({ onTips, onTutorial }: { onTips: () => void; onTutorial: () => void }) {
  const { f16 } = useFontStyle();
  const button = (icon: string, label: string, onPress: () => void) => (
    <TouchableOpacity role="button" style={styles.button} onPress={onPress}>
      <Icon name={icon} size={24} color={Colors.mainColor} />
      <Text style={[styles.label, f16]}>{label}</Text>
    </TouchableOpacity>
  );
  return (
    <View style={styles.row}>
      {button('iconawareness', t('Tips'), onTips)}
      {button('play-circle-outline', t('Tutorial'), onTutorial)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 16, paddingHorizontal: 16, paddingTop: 12 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    borderRadius: 100,
    backgroundColor: 'white',
  },
  label: { color: Colors.mainColor, fontWeight: 'bold' },
});
