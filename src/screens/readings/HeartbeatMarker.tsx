import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { ArrhythmiaIconComponent } from './ArrhythmiaIconComponent';

interface HeartbeatMarkerProps {
  arrhythmia?: boolean;
  onExplain: () => void;
}

/** Beside a pulse: a heart, or the sign of an irregular heartbeat with its explanation. */
export const HeartbeatMarker = ({ arrhythmia, onExplain }: HeartbeatMarkerProps) =>
  arrhythmia ? (
    <View style={styles.irregular}>
      <TouchableOpacity role="button" aria-label={t('Information')} hitSlop={12} onPress={onExplain}>
        <Icon name="iconAbout" size={22} color={Colors.secondaryText} />
      </TouchableOpacity>
      <ArrhythmiaIconComponent style={DefaultStyles.arrhythmiaMedium} />
    </View>
  ) : (
    <Icon name="normal-hr-icon" size={22} color="rgb(255,100,100)" />
  );

const styles = StyleSheet.create({ irregular: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
