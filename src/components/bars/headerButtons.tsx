import { StyleSheet } from 'react-native';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { Icon } from '../icons/Icon';
import { Text, TouchableOpacity } from '../Text';
import { fitLines } from '../theme/fitText';
import type { FontStyle } from '../theme/fontStyles';
import { useFontStyle } from '../theme/useFontStyle';

/** The slot on either side of a header's title is 80 wide, with a margin of 12. */
const LABEL_WIDTH = 67;

interface TextButtonProps {
  label: string;
  size?: Exclude<keyof FontStyle, 'f26'>;
  strong?: boolean;
  /** Under the word. */
  icon?: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A white word in a header's slot, as large as the patient's text size and the slot allow. */
export function HeaderTextButton({ label, size = 'f16', strong, icon, disabled, onPress }: TextButtonProps) {
  const fonts = useFontStyle();
  const text = t(label);
  // Chinese could break anywhere, but these are single words.
  const lines = icon || !text.includes(' ') ? 1 : 2;
  return (
    <TouchableOpacity once role="button" disabled={disabled} hitSlop={10} onPress={onPress} style={styles.button}>
      <Text
        numberOfLines={lines}
        style={[
          styles.label,
          fitLines(text, fonts[size], LABEL_WIDTH, lines),
          strong && styles.strong,
          disabled && styles.inert,
        ]}
      >
        {text}
      </Text>
      {icon && <Icon name={icon} size={20} color="white" />}
    </TouchableOpacity>
  );
}

interface IconButtonProps {
  icon: string;
  label: string;
  size?: number;
  onPress: () => void;
}

export const HeaderIconButton = ({ icon, label, size = 24, onPress }: IconButtonProps) => (
  <TouchableOpacity role="button" aria-label={t(label)} hitSlop={10} onPress={onPress} style={styles.button}>
    <Icon name={icon} size={size} color="white" />
  </TouchableOpacity>
);

export const HeaderArrow = ({ tintColor = 'white', onPress }: { tintColor?: string; onPress: () => void }) => (
  <TouchableOpacity
    role="button"
    once
    aria-label={t('Go back')}
    hitSlop={10}
    onPress={() => onPress()}
    style={styles.arrow}
  >
    <Icon name={isAndroid() ? 'arrow-left' : 'chevron-left'} size={30} color={tintColor} />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', minHeight: 44, paddingLeft: 12 },
  arrow: { alignItems: 'center', justifyContent: 'center', width: 52, height: 44 },
  label: { color: 'white', fontWeight: '400', textAlign: 'center' },
  strong: { fontWeight: '600' },
  inert: { opacity: 0.5 },
});
