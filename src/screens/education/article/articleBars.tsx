/*
 * Draws the two bars that float over an open page: a header with the back button and a footer for
 * saving, sharing and text size. Both are positioned absolutely and take no room in the layout, so
 * the screen under them has to leave space itself. Neither keeps state: props decide what is
 * shown, and presses go out through callbacks.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity, type TouchableProps } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';

/**
 * Also the width of the back button and the right margin of the title, which centres the title on
 * the screen. The article page pads its content by it when there is no picture.
 */
export const HEADER_HEIGHT = 60;

interface ArticleHeaderProps {
  /** With a title the header is solid; without one only its button floats over the page. */
  title?: string;
  onBack: () => void;
}

export function ArticleHeader({ title, onBack }: ArticleHeaderProps) {
  const { f16 } = useFontStyle();
  const { top } = useSafeAreaInsets();
  // Focus is asked for at the moment of the press, not at render, so a header still mounted under
  // another screen passes nothing on.
  const navigation = useNavigation();
  // A busy phone may hear it once a critical reading has taken the article's place: its first page stays.
  const pressBack = () => navigation.isFocused() && onBack();
  // An empty title counts as none. The same test makes the header solid and takes the shadow and
  // translucency off the button, so the two looks never mix.
  return (
    <View style={[styles.header, { paddingTop: top }, Boolean(title) && styles.solid]}>
      <TouchableOpacity role="button" once aria-label={t('Go back')} onPress={pressBack} style={styles.back}>
        <View style={[styles.disc, !title && styles.floating]}>
          <Icon name={isAndroid() ? 'arrow-left' : 'chevron-left'} size={26} color={Colors.text} />
        </View>
      </TouchableOpacity>
      {title ? (
        <Text role="heading" numberOfLines={isAndroid() ? 2 : 1} style={[styles.title, f16]}>
          {title}
        </Text>
      ) : null}
    </View>
  );
}

/** What the footer's margins take of its width, and what its icons take when they stand beside their labels. */
const MARGINS = 64;
/**
 * In a window 390 wide the labels have 326 when stacked and 242 beside their icons.
 */
const ICONS = 84;

function FooterButton({
  icon,
  label,
  color,
  ...touchable
}: TouchableProps & { icon: string; label: string; color?: string }) {
  const { f14 } = useFontStyle();
  const room = useWindowDimensions().width - MARGINS;
  // The three labels share one row, so they are measured as a single string. 'Saved' is used even
  // while the button reads 'Save', so toggling does not change the text size.
  const allLabels = [t('Saved') + t('Share') + t('Font Size')];
  // If the text would have to shrink to fit beside the icons, the icons move above the labels, and
  // the size is then worked out again for the full room. Each button measures the same string, so
  // they all stack together and share one size.
  const isStacked = fitText(allLabels, f14, room - ICONS).fontSize < f14.fontSize;
  // The style comes after the spread props, so a style handed in by a caller has no effect.
  return (
    <TouchableOpacity role="button" {...touchable} style={[styles.action, isStacked ? styles.stacked : styles.inLine]}>
      <Icon name={icon} size={22} color={color ?? Colors.text} />
      <Text style={[styles.actionLabel, fitText(allLabels, f14, room)]}>{label}</Text>
    </TouchableOpacity>
  );
}

export type Direction = 'SMALLER' | 'BIGGER';

interface ArticleFooterProps {
  /**
   * Undefined is drawn as not saved.
   */
  saved?: boolean;
  showAdjustFont: boolean;
  onSave: () => void;
  onShare: () => void;
  onFontSize: () => void;
  onResize: (direction: Direction) => void;
}

export function ArticleFooter({ saved, showAdjustFont, onSave, onShare, onFontSize, onResize }: ArticleFooterProps) {
  const { bottom } = useSafeAreaInsets();
  // Builds one half of the size panel. The sign is only drawn; the label is what a screen reader
  // is given.
  const half = (direction: Direction, label: string, sign: string, fontSize: number) => (
    <TouchableOpacity role="button" aria-label={label} onPress={() => onResize(direction)} style={styles.half}>
      <Text style={[styles.letter, { fontSize }]}>{sign}</Text>
    </TouchableOpacity>
  );
  // The panel stands above the bar in the normal flow, so opening it does not move the buttons.
  // The flexible gap pushes the size button to the right end, under the panel's pointer. The
  // bottom inset is padding inside the bar, so its background reaches the screen's edge.
  return (
    <View style={styles.foot}>
      {showAdjustFont && (
        <View style={styles.sizes}>
          <View style={styles.pointer} />
          {half('SMALLER', t('Smaller text'), 'A-', 18)}
          <View style={styles.split} />
          {half('BIGGER', t('Larger text'), 'A+', 26)}
        </View>
      )}
      <View style={[styles.footer, { paddingBottom: bottom }]}>
        {saved ? (
          <FooterButton once icon="icon_saved" color={Colors.mainColor} label={t('Saved')} onPress={onSave} />
        ) : (
          <FooterButton once icon="icon_save" label={t('Save')} onPress={onSave} />
        )}
        <FooterButton once icon="icon_share" label={t('Share')} onPress={onShare} />
        <View style={styles.gap} />
        <FooterButton icon="icon_aa" label={t('Font Size')} aria-expanded={showAdjustFont} onPress={onFontSize} />
      </View>
    </View>
  );
}

/**
 * With 'box-none' the outer boxes let touches beside their children through to the page; a solid
 * header switches back to 'auto' and holds them. The pointer is a square turned by 45 degrees and
 * set half its height below the panel, so only its lower corner shows as an arrow.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  solid: { backgroundColor: 'white', boxShadow: '0 1px 4px rgba(0,0,0,0.12)', pointerEvents: 'auto' },
  back: { alignItems: 'center', justifyContent: 'center', width: HEADER_HEIGHT, height: HEADER_HEIGHT },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'white',
  },
  floating: { opacity: 0.88, boxShadow: '0 1px 4px rgba(0,0,0,0.2)' },
  title: { flex: 1, marginRight: HEADER_HEIGHT, color: 'black', fontWeight: 'bold', textAlign: 'center' },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  footer: {
    flexDirection: 'row',
    paddingHorizontal: 8,
    backgroundColor: '#F0F1F2',
    boxShadow: '0 -1px 4px rgba(0,0,0,0.1)',
  },
  gap: { flex: 1 },
  action: { flexShrink: 1, alignItems: 'center', minHeight: 52, paddingHorizontal: 8 },
  inLine: { flexDirection: 'row', gap: 6 },
  stacked: { paddingVertical: 5 },
  actionLabel: { flexShrink: 1, color: Colors.text, fontWeight: '500' },
  sizes: {
    alignSelf: 'flex-end',
    flexDirection: 'row',
    width: 180,
    height: 48,
    marginRight: 15,
    marginBottom: 12,
    borderRadius: 8,
    backgroundColor: 'white',
    boxShadow: '0 1px 8px rgba(0,0,0,0.3)',
  },
  pointer: {
    position: 'absolute',
    right: 36,
    bottom: -6,
    width: 12,
    height: 12,
    backgroundColor: 'white',
    transform: [{ rotate: '45deg' }],
  },
  half: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  split: { width: 1, marginVertical: 8, backgroundColor: Colors.divider },
  letter: { color: Colors.mainColor, fontWeight: 'bold' },
});
