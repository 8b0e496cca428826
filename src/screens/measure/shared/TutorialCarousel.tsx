import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextLink } from '#/components/buttons/TextLink';
import { Icon } from '#/components/icons/Icon';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Carousel, type CarouselHandle as Pager } from '#/components/media/Carousel';
import { PageDots } from '#/components/media/PageDots';
import { TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface Slide {
  render: () => ReactNode;
}

export interface CarouselHandle {
  setScrollToIndex(index: number): void;
}

interface TutorialCarouselProps {
  data: Slide[];
  itemHeight: number;
  /** How wide a slide is. */
  itemWeight: number;
  containerWidth: number;
  hidePaginationOnLastItem?: boolean;
  showSkipAndReadAgain?: boolean;
  skipTitle?: string;
  onClose?: () => void;
  /** Called whenever a slide has come to rest. */
  onChangeSlide?: (index: number) => void;
  autoScroll?: boolean;
  /** In milliseconds. */
  autoScrollInterval?: number;
  ref?: Ref<CarouselHandle>;
}

const DEFAULT_INTERVAL = 6000;

/** Slides to swipe through, which can also advance by themselves up to the last one. */
export function TutorialCarousel(props: TutorialCarouselProps) {
  const { data, containerWidth, autoScroll, autoScrollInterval, onChangeSlide, ref } = props;
  const pager = useRef<Pager>(null);
  const [index, setIndex] = useState(0);
  // Beside so small a picture the arrows would lie on the words.
  const isLow = props.itemHeight < 8 * useFontStyle().f18.lineHeight;
  const isLast = index === data.length - 1;

  const goTo = (next: number) => pager.current?.goTo(next);
  useImperativeHandle(ref, () => ({ setScrollToIndex: goTo }));

  const rest = (reached: number) => {
    setIndex(reached);
    onChangeSlide?.(reached);
  };

  const arrow = (name: 'chevron-left' | 'chevron-right', label: string, step: number) => (
    <TouchableOpacity
      role="button"
      accessibilityLabel={label}
      onPress={() => goTo(index + step)}
      style={[styles.arrow, !isLow && { top: (props.itemHeight * 2) / 3 }, step < 0 ? styles.left : styles.right]}
    >
      <Icon name={name} size={28} color={Colors.mainColor} />
    </TouchableOpacity>
  );

  const arrows = (
    <>
      {index > 0 && arrow('chevron-left', t('Previous'), -1)}
      {!isLast && arrow('chevron-right', t('Next'), 1)}
    </>
  );

  return (
    <View style={[styles.frame, { width: containerWidth }]}>
      <View style={styles.frame}>
        <Carousel
          ref={pager}
          width={containerWidth}
          autoPlay={autoScroll ? autoScrollInterval || DEFAULT_INTERVAL : undefined}
          dots={false}
          onRest={rest}
          style={styles.frame}
        >
          {data.map(({ render }, slide) => (
            <ScrollingContent
              key={slide}
              style={styles.page}
              contentContainerStyle={[styles.slide, { width: props.itemWeight }]}
            >
              {render()}
            </ScrollingContent>
          ))}
        </Carousel>
        {!isLow && arrows}
      </View>
      <View style={isLow && styles.betweenArrows}>
        <PageDots count={isLast && props.hidePaginationOnLastItem ? 0 : data.length} index={index} size={8} />
        {isLow && arrows}
      </View>
      {props.showSkipAndReadAgain && (
        <TextLink
          underlined
          label={isLast ? t('Read again') : (props.skipTitle ?? '')}
          style={styles.link}
          onPress={isLast ? () => goTo(0) : props.onClose}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  page: { flexGrow: 1 },
  betweenArrows: { justifyContent: 'center', height: 40 },
  slide: { flexGrow: 1, alignSelf: 'center' },
  arrow: {
    position: 'absolute',
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(255,255,255,0.85)',
  },
  left: { left: 4 },
  right: { right: 4 },
  link: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
});
