import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { Urgent } from '#/components/Urgent';
import { t } from '#/i18n/translator';
import { HappyFace } from './facePictures';
import { StillPicture } from './MovingPicture';
import { TutorialCarousel } from './TutorialCarousel';

/** The height of a card's bar, texts, dots and link. */
const AROUND_PICTURE = 380;

/** On a phone that lies on its side the words keep so much, between the arrows. */
const NARROWEST_SLIDE = 240;

/** Of a card with a carousel. A picture is as wide as its slide, unless that pushes the link off a small screen. */
function useCardSize() {
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const width = window.width;
  const height = window.height - top - bottom;
  const containerWidth = Math.min(width, height) - 40;
  const itemWidth = Math.round(width > height ? Math.max(NARROWEST_SLIDE, containerWidth - 300) : containerWidth);
  return { containerWidth, itemWidth, pictureSize: Math.min(itemWidth, Math.max(160, height - AROUND_PICTURE)) };
}

function useFonts() {
  const { f16, f18, f20 } = useFontStyle();
  return useIsCramped() ? { titleFont: f18, textFont: f16 } : { titleFont: f20, textFont: f18 };
}

export function SlidePicture({ picture }: { picture: (size: number) => ReactNode }) {
  return <View style={styles.picture}>{picture(useCardSize().pictureSize)}</View>;
}

interface HeaderButton {
  icon: string;
  label: string;
  onPress(): void;
}

const CardButton = ({ icon, label, onPress }: HeaderButton) => (
  <TouchableOpacity role="button" accessibilityLabel={label} style={styles.button} onPress={onPress}>
    <Icon name={icon} size={26} color="white" />
  </TouchableOpacity>
);

type CarouselProps = ComponentProps<typeof TutorialCarousel>;

interface AidCardProps extends Omit<CarouselProps, 'itemHeight' | 'itemWeight' | 'containerWidth'> {
  title: string;
  left?: HeaderButton;
  right?: HeaderButton;
}

/** A white card under a blue bar, with slides that can be skipped. */
export function AidCard({ title, left, right, ...carousel }: AidCardProps) {
  const { titleFont } = useFonts();
  const { containerWidth, itemWidth, pictureSize } = useCardSize();
  return (
    <View style={[styles.card, { width: containerWidth }]}>
      <View style={styles.bar}>
        {left && <CardButton {...left} />}
        <Text role="heading" style={[styles.title, titleFont, left && styles.centred]}>
          {title}
        </Text>
        {left && <View style={styles.button} />}
        {right && <CardButton {...right} />}
      </View>
      <TutorialCarousel
        {...carousel}
        itemHeight={pictureSize}
        itemWeight={itemWidth}
        containerWidth={containerWidth}
        hidePaginationOnLastItem
        showSkipAndReadAgain
      />
    </View>
  );
}

interface SlideTextsProps {
  title?: string;
  text: string;
}

export function SlideTexts({ title, text }: SlideTextsProps) {
  const { titleFont, textFont } = useFonts();
  return (
    <View style={styles.texts}>
      {title && <Text style={[styles.heading, titleFont]}>{t(title)}</Text>}
      <Text style={[styles.text, textFont]}>{t(text)}</Text>
    </View>
  );
}

/** On a page that the meter turns: screen readers tell each step as it comes. */
export const NextStep = ({ title, text }: Required<SlideTextsProps>) => (
  <Urgent words={`${t(title)}. ${t(text)}`}>
    <SlideTexts title={title} text={text} />
  </Urgent>
);

/** The last slide of the tips and of the tutorials. */
export function ClosingSlide({ title, text, onStart }: { title: string; text: string; onStart: () => void }) {
  const { f18 } = useFontStyle();
  const { pictureSize } = useCardSize();
  const isCramped = useIsCramped();
  return (
    <View style={styles.closing}>
      {!isCramped && <StillPicture Drawing={HappyFace} size={Math.min(130, 0.4 * pictureSize)} />}
      <SlideTexts title={title} text={text} />
      <Text style={[styles.heading, f18]}>{t('Ready to measure')}</Text>
      <PillButton label={t('RD6_step3_title')} size={isCramped ? 'f16' : 'f20'} onPress={onStart} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { maxHeight: '95%', overflow: 'hidden', borderRadius: 16, backgroundColor: 'white' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    paddingVertical: 4,
    backgroundColor: Colors.mainColor,
  },
  button: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, marginLeft: 16, color: 'white', fontWeight: 'bold' },
  centred: { marginLeft: 0, textAlign: 'center' },
  picture: { alignItems: 'center', backgroundColor: Colors.tint },
  texts: { gap: 6, paddingHorizontal: 20, paddingVertical: 14 },
  heading: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.bodyText, textAlign: 'center' },
  closing: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 12 },
});
