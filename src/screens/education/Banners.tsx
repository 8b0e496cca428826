/*
 * Shows the banner cards in a carousel and reports swipes and presses to analytics. Both reports
 * find their card by its index in the current list. A press is reported first and then takes one
 * of two ways: a card that is not external goes to the parent's onOpen, an external one to the
 * platform's address opener.
 */
import { Image, StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { Carousel } from '#/components/media/Carousel';
import { TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { BannerCard } from '#/features/education/educationSelectors';
import { t } from '#/i18n/translator';
import { isWebOrStoreAddress } from '#/lib/addresses';
import { openAddress } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import { propertiesOf } from './articleEvents';

const AUTO_PLAY = 6000;

/** The editors' choice, on top of the education tab. */
export function Banners({ banners, onOpen }: { banners: BannerCard[]; onOpen: (banner: BannerCard) => void }) {
  if (banners.length === 0) return null;
  // An index without a banner falls back to an empty object, so the event still goes out with its
  // index. The extra properties are spread last and win over the others.
  const report = (event: string, index: number, more?: object) =>
    trackWithProperties(event, {
      ...propertiesOf(banners[index] ?? {}),
      [events.PROPERTIES_ARTICLE_INDEX]: index,
      ...more,
    });

  const press = (banner: BannerCard, index: number) => {
    report(events.CLICK_ARTICLE_ITEM_ON_APP_BANNER, index, { [events.PROPERTIES_EXTERNAL]: Boolean(banner.external) });
    // The press has been reported by now, so a card without an address is counted but opens
    // nothing.
    if (!banner.linkUrl) return;
    // An external address that fails the check is dropped without a message; a failed opening is
    // only logged.
    if (!banner.external) onOpen(banner);
    else if (isWebOrStoreAddress(banner.linkUrl))
      openAddress(banner.linkUrl).catch((error) => console.log('banner', error));
  };

  return (
    <Carousel
      label={t('Education')}
      autoPlay={isAndroid() ? undefined : AUTO_PLAY}
      loop={!isAndroid()}
      sideOpacity={0.5}
      dots={{ color: 'white', size: 6, otherStyle: styles.otherDot, style: styles.dots }}
      onSwipe={(direction, from) =>
        report(direction === 'left' ? events.SWIPE_LEFT_ON_APP_BANNER : events.SWIPE_RIGHT_ON_APP_BANNER, from)
      }
    >
      {banners.map((banner, index) => (
        <TouchableOpacity
          key={banner.id}
          role="link"
          once
          aria-label={banner.title}
          activeOpacity={0.8}
          onPress={() => press(banner, index)}
        >
          <Image source={{ uri: banner.imageUrl }} resizeMode="cover" style={styles.picture} />
        </TouchableOpacity>
      ))}
    </Carousel>
  );
}

/**
 * The dots lie over the picture and ignore touches, so a press there still reaches the banner.
 */
const styles = StyleSheet.create({
  picture: { height: 210, backgroundColor: Colors.tint },
  dots: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  otherDot: { opacity: 0.5 },
});
