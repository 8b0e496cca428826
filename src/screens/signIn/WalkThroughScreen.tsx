import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { CLICK_LOGIN_BUTTON_ON_WALK_THROUGH_PAGE } from '#/analytics/events';
import { AuthHookComponents } from '#/auth/AuthContext';
import { navToLogin } from '#/auth/loginFormSlice';
import { PillButton } from '#/components/buttons/PillButton';
import { Illustration } from '#/components/illustrations/Illustration';
import { Carousel, type CarouselHandle } from '#/components/media/Carousel';
import { PageDots } from '#/components/media/PageDots';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch } from '#/store/useStore';

const PAGES = [
  { picture: 'take_measurement.jpg', title: 'wt_1_title', text: 'wt_1_context' },
  { picture: 'visit.jpg', title: 'wt_2_title', text: 'wt_2_context' },
  { picture: 'smart_data.jpg', title: 'wt_3_title', text: 'wt_3_context' },
  { picture: 'review_results.jpg', title: 'wt_4_title', text: 'wt_4_context' },
];

const PAGE_TIME = 3000;

const pictureSize = (width: number, height: number) =>
  width > height ? { width: 252, height: 270 } : { width, height: width / 1.08 };

export function WalkThroughScreen() {
  const window = useWindowDimensions();
  const [index, setIndex] = useState(0);
  const body = useRef<ScrollView>(null);
  const carousel = useRef<CarouselHandle>(null);
  const dispatch = useAppDispatch();
  const { f16, f18, f20 } = useFontStyle();

  const showNextPage = useEffectEvent(() => carousel.current?.goTo(index + 1));
  useEffect(() => {
    const timer = setInterval(() => showNextPage(), PAGE_TIME);
    return () => clearInterval(timer);
  }, []);
  // On a small phone the words count more than the top of the picture.
  useEffect(() => {
    const timer = setTimeout(() => body.current?.scrollToEnd({ animated: false }), 100);
    return () => clearTimeout(timer);
  }, []);
  // Back doesn't leave the app from here.
  useEffect(() => onHardwareBack(() => true), []);

  const pressLogin = () => {
    track(CLICK_LOGIN_BUTTON_ON_WALK_THROUGH_PAGE);
    dispatch(navToLogin());
  };

  return (
    <SafeAreaView style={styles.screen}>
      <AuthHookComponents sessionToken="" />
      <ScrollView ref={body} contentContainerStyle={styles.body}>
        <Carousel ref={carousel} dots={false} onIndexChange={setIndex}>
          {PAGES.map(({ picture, title, text }) => (
            <View key={picture} style={styles.page}>
              <Illustration name={picture} {...pictureSize(window.width, window.height)} />
              <Text role="heading" style={[DefaultStyles.walkThroughTitle, f20, styles.title]}>
                {t(title)}
              </Text>
              <Text style={[DefaultStyles.walkThroughContext, f16, styles.text]}>{t(text)}</Text>
            </View>
          ))}
        </Carousel>
      </ScrollView>
      <View style={styles.band}>
        <PageDots count={PAGES.length} index={index} size={10} otherStyle={styles.otherDot} />
        <PillButton
          {...testTag('WT_LOGIN')}
          compact
          label={t('Log in')}
          style={[styles.button, { minHeight: 20 + f18.lineHeight }]}
          onPress={pressLogin}
        />
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  body: { flexGrow: 1, justifyContent: 'center' },
  page: { alignItems: 'center' },
  title: { marginTop: 24, marginHorizontal: 40 },
  text: { marginTop: 16, marginHorizontal: 40 },
  otherDot: { backgroundColor: '#D8D8D8', opacity: 0.4, transform: [{ scale: 0.6 }] },
  band: { minHeight: 130, alignItems: 'center', justifyContent: 'space-evenly', paddingBottom: 12 },
  button: { minWidth: 181 },
});
