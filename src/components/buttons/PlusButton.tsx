import { StyleSheet } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { TouchableOpacity } from '../Text';
import { testTag } from '../testTag';
import { Colors } from '../theme/theme';

interface PlusButtonProps {
  /** The menu is open: the button closes it. */
  selected?: boolean;
  isDischarge?: boolean;
  size?: number;
  onPress: () => void;
}

export function PlusButton({ selected = false, isDischarge = false, size = 50, onPress }: PlusButtonProps) {
  const background = selected ? 'transparent' : isDischarge ? Colors.inactive : Colors.mainColor;
  return (
    <TouchableOpacity
      {...(selected ? testTag('PLUS_CLOSE', t('Close')) : testTag('PLUS', t('Quick actions')))}
      role="button"
      disabled={isDischarge}
      onPress={() => requestAnimationFrame(onPress)}
      style={[styles.disc, { width: size, height: size, borderRadius: size / 2, backgroundColor: background }]}
    >
      <Icon name={selected ? 'close' : 'plus'} size={0.6 * size} color={selected ? 'black' : 'white'} />
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({ disc: { alignItems: 'center', justifyContent: 'center' } });
