import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** The margins, the icon and the round ends of one button. */
const AROUND_LABEL = 64;

/** The top row of a measure page that has tips and a tutorial. */
export function AidButtons({ onTips, onTutorial }: { onTips: () => void; onTutorial: () => void }) {
  const { f16 } = useFontStyle();
  const labels = [t('Tips'), t('Tutorial')];
  const font = fitText(labels, f16, useWindowDimensions().width / 2 - AROUND_LABEL);
  const button = (icon: string, label: string, onPress: () => void) => (
    <TouchableOpacity role="button" style={styles.button} onPress={onPress}>
      <Icon name={icon} size={24} color={Colors.mainColor} />
      <Text style={[styles.label, font]}>{label}</Text>
    </TouchableOpacity>
  );
  return (
    <View style={styles.row}>
      {button('iconawareness', labels[0], onTips)}
      {button('play-circle-outline', labels[1], onTutorial)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 12, paddingTop: 12 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 10,
    borderRadius: 100,
    backgroundColor: 'white',
  },
  label: { color: Colors.mainColor, fontWeight: 'bold' },
});
