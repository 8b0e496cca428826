/*
 * Shows the open article: its picture, the web page, recommended reads, and two bars floating
 * above them. The outer view does the scrolling, so the web page posts its height here and is
 * drawn at that height, while font commands travel the other way through its handle. A followed
 * link or a recommended card replaces the article in the store without leaving the screen, so the
 * height is tied to the article's address and the scroll position is reset when that changes.
 * Saving, unsaving and copying a link finish with a toast.
 */
import { useEffect, useRef, useState } from 'react';
import { Image, type NativeScrollEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { dismissArticlesIndicator } from '#/auth/rememberMeSlice';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { TimedToast } from '#/components/hints/TimedToast';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { WebPageView } from '#/components/media/WebPageView';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { linkedArticle, staysInArticle } from '#/features/education/articleLinks';
import { saveArticle, unsaveArticle } from '#/features/education/articleLoads';
import { type ArticleCard, makeRecommendedArticlesSelector } from '#/features/education/educationSelectors';
import { openEducationDetail } from '#/features/education/educationSlice';
import type { OpenArticle } from '#/features/education/educationState';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import type { ScreenProps } from '#/navigation/screenProps';
import { shareLink } from '#/platform/sharing';
import type { WebPageHandle } from '#/platform/webPage';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ArticleRow, RowLine } from '../ArticleRow';
import { namesOf, propertiesOf, stepProperties } from '../articleEvents';
import { ArticleFooter, ArticleHeader, type Direction, HEADER_HEIGHT } from './articleBars';

const PICTURE_HEIGHT = 240;
/** The header turns solid once the picture has scrolled this far. */
const SOLID_FROM = 150;
const TOAST_TIME = 2000;

const RESIZE_COMMAND = 'CHANGE_FONT_SIZE';

/**
 * The factors multiply the current size: from 18, one step up gives 19.8 and one step back down
 * gives 17.82, not 18 again.
 */
const RESIZES = {
  SMALLER: { factor: 0.9, event: events.CLICK_MINUS_FONT_SIZE_ON_EDUCATION_DETAIL_PAGE },
  BIGGER: { factor: 1.1, event: events.CLICK_PLUS_FONT_SIZE_ON_EDUCATION_DETAIL_PAGE },
};

const recommendedSelector = makeRecommendedArticlesSelector();

/**
 * Reports the click, then either success or failure. A rejected share is caught and reported, and
 * the result is then undefined, so the caller needs no catch of its own. A user who closes the
 * share sheet also counts as a failure, with a fixed reason.
 */
async function share(article: OpenArticle) {
  const properties = propertiesOf(article);
  const fail = (reason: unknown) =>
    trackWithProperties(events.EVENT_SHARE_ARTICLE_FAILED, {
      ...properties,
      [events.PROPERTIES_FAILED_REASON]: reason,
    });
  trackWithProperties(events.CLICK_SHARE_ON_EDUCATION_DETAIL_PAGE, properties);
  try {
    const { shared, target } = await shareLink({ url: article.linkUrl ?? '', title: article.title ?? '' });
    if (shared) trackWithProperties(events.EVENT_SHARE_ARTICLE_SUCCESS, properties);
    else fail('User did not share');
    return target;
  } catch (error) {
    fail(error);
  }
}

function RecommendedReads({ onOpen }: { onOpen: (card: ArticleCard) => void }) {
  const { f20 } = useFontStyle();
  const recommendedArticles = useAppState(recommendedSelector);
  // Leaves out the heading too when there is nothing to recommend.
  if (recommendedArticles.length === 0) return null;
  return (
    <>
      <Text role="heading" style={[styles.more, f20]}>
        {t('More Reads For You')}
      </Text>
      {recommendedArticles.map((card, index) => (
        <View key={card.linkUrl}>
          {index > 0 && <RowLine />}
          <ArticleRow card={card} onPress={() => onOpen(card)} />
        </View>
      ))}
    </>
  );
}

/** The open article. One that is opened from here takes its place on this same page. */
export function EducationDetailPage({ navigation, route }: ScreenProps<'EducationDetail'>) {
  const dispatch = useAppDispatch();
  const article = useAppState((state) => state.education);
  const { id = '', linkUrl = '', title, bigPictureUrl, saved } = article;
  const window = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const page = useRef<ScrollView>(null);
  const webView = useRef<WebPageHandle>(null);
  // The offset of the previous scroll event, needed to tell the direction. It is a ref because a
  // change to it alone has nothing to redraw.
  const contentOffset = useRef(0);
  const fontSize = useRef(18);
  // The height is stored with the address it was reported for, so it cannot be applied to the next
  // article.
  const [reported, setReported] = useState({ linkUrl, height: 0 });
  const [isPastPicture, setPastPicture] = useState(false);
  const [showFooterBar, setShowFooterBar] = useState(true);
  const [showAdjustFont, setShowAdjustFont] = useState(false);
  const [toastContent, setToastContent] = useState('');
  const [upLoading, setUpLoading] = useState(false);
  // After a change of article this is 0 until the new page reports, and the web page gets a
  // provisional height meanwhile: 560 in a window 800 high.
  const webViewHeight = reported.linkUrl === linkUrl ? reported.height : 0;
  const hasPicture = isNonBlankString(bigPictureUrl);

  useTimedVisit({
    shown: events.EVENT_SHOWED_EDUCATION_DETAIL_PAGE,
    timed: events.TIME_EVENT_ON_EDUCATION_DETAIL_PAGE,
    properties: namesOf(article),
  });
  useEffect(() => dispatch(dismissArticlesIndicator()), [dispatch]);
  // The screen stays mounted when another article takes over, so without this the reader would
  // start it at the old scroll position.
  useEffect(() => {
    if (linkUrl) page.current?.scrollTo({ y: 0, animated: true });
  }, [linkUrl]);

  const report = (event: string, more?: object) => trackWithProperties(event, { ...propertiesOf(article), ...more });

  const openInPlace = (event: string, next: OpenArticle & { linkUrl: string }) => {
    trackWithProperties(event, stepProperties(article, next));
    dispatch(openEducationDetail(next));
  };

  // Answers whether the web view may load an address, and may open another article on the way.
  // Frames inside the page never cause that; for them only the return value counts.
  const mayLoad = (address: string, { isFrame }: { isFrame: boolean }) => {
    const link = !isFrame && linkedArticle(address, linkUrl);
    if (link) openInPlace(events.CLICK_HYPER_LINK_ON_EDUCATION_DETAIL_PAGE, { linkUrl: link });
    return staysInArticle(address, linkUrl);
  };

  const takeHeight = (text: string) => {
    // Reads the leading digits: '1234.5' gives 1234 and '-5' ends as 0. Text that does not start
    // with a number gives NaN and is ignored, which keeps the last height.
    const height = Number.parseInt(text, 10);
    if (Number.isSafeInteger(height)) setReported({ linkUrl, height: Math.max(height, 0) });
  };

  const follow = ({ contentOffset: { y } }: NativeScrollEvent) => {
    // Must run before the stored offset is overwritten below. Going from 300 to 320 hides the
    // footer; going back to 310, or staying put, shows it.
    setShowFooterBar(y <= contentOffset.current);
    setShowAdjustFont(false);
    setPastPicture(y > SOLID_FROM);
    contentOffset.current = y;
    // Skipped until a height is known, which also avoids dividing by zero. An offset of 600 on a
    // web page 2400 high reports 0.25; the offset is that of the outer page, picture included.
    if (webViewHeight) report(events.EVENT_SCROLL_ARTICLE, { [events.PROPERTIES_SCROLL_DEPTH]: y / webViewHeight });
  };

  const resize = (direction: Direction) => {
    // With no web page mounted there is nothing to resize, so the press is not reported and the
    // size stays as it was.
    if (!webView.current) return;
    report(RESIZES[direction].event);
    // Changed before the message is built, so the page receives the new absolute size: 16.2 after
    // a first press on smaller.
    fontSize.current *= RESIZES[direction].factor;
    webView.current.postMessage(JSON.stringify({ fontSize: fontSize.current, action: RESIZE_COMMAND, direction }));
  };

  const toggleSaved = () => {
    setUpLoading(true);
    report(saved ? events.CLICK_UNSAVE_ON_EDUCATION_DETAIL_PAGE : events.CLICK_SAVE_ON_EDUCATION_DETAIL_PAGE);
    // Sees the saved flag as it was at the press, so the toast names the action that was asked for
    // even if the store has changed by then. The overlay stays up until this is called.
    const callback = (error: string | null) => {
      const done = saved ? 'Article unsaved' : 'Article saved';
      setToastContent(error ? 'Something went wrong, please refresh and try again' : done);
      setUpLoading(false);
    };
    const request = { id, url: linkUrl, callback };
    // The saved list may lie under this page.
    dispatch(saved ? unsaveArticle({ ...request, updateLocalSavedList: true }) : saveArticle(request));
  };

  // Without a picture the content starts below the header: a top inset of 44 gives a padding of
  // 104. With one, the title is held back until the picture has scrolled away, which keeps the
  // header transparent. The toast's text also serves as the modal's switch: an empty string closes
  // it.
  return (
    <LoadingOverlay loading={upLoading} containerStyle={styles.page}>
      <ScrollView
        ref={page}
        bounces={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => follow(nativeEvent)}
        contentContainerStyle={[styles.content, !hasPicture && { paddingTop: top + HEADER_HEIGHT }]}
      >
        {hasPicture && <Image source={{ uri: bigPictureUrl }} resizeMode="cover" style={styles.picture} />}
        <View style={[styles.sheet, hasPicture && styles.overPicture]}>
          <View style={{ height: webViewHeight || window.height - PICTURE_HEIGHT }}>
            <WebPageView
              ref={webView}
              address={linkUrl}
              label={title || t('Education')}
              onShouldLoad={mayLoad}
              onMessage={takeHeight}
            />
          </View>
        </View>
        <RecommendedReads
          onOpen={(card) => openInPlace(events.CLICK_RECOMMENDED_ARTICLE_ITEM_ON_EDUCATION_DETAIL_PAGE, card)}
        />
      </ScrollView>
      <ArticleHeader
        title={hasPicture && !isPastPicture ? undefined : title}
        onBack={route.params?.redirectBack ?? navigation.goBack}
      />
      {showFooterBar && (
        <ArticleFooter
          saved={saved}
          showAdjustFont={showAdjustFont}
          onSave={toggleSaved}
          // A browser without a share sheet copies the link.
          onShare={() => share(article).then((target) => target === 'clipboard' && setToastContent('Link copied'))}
          onFontSize={() => {
            report(events.CLICK_FONT_SIZE_ON_EDUCATION_DETAIL_PAGE);
            // The next scroll event closes the panel as well.
            setShowAdjustFont(!showAdjustFont);
          }}
          onResize={resize}
        />
      )}
      <SafeModal waitsForPage transparent animationType="fade" visible={toastContent !== ''} onRequestClose={() => {}}>
        {toastContent !== '' && (
          <TimedToast text={t(toastContent)} duration={TOAST_TIME} disappear={() => setToastContent('')} />
        )}
      </SafeModal>
    </LoadingOverlay>
  );
}

/**
 * The sheet moves up over the picture by 16, the same as its corner radius, so the picture shows
 * behind the rounded corners. The bottom padding lets the last row scroll clear of the footer.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: 'white' },
  content: { paddingBottom: 100 },
  picture: { height: PICTURE_HEIGHT, backgroundColor: Colors.tint },
  sheet: { overflow: 'hidden', borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: 'white' },
  overPicture: { marginTop: -16 },
  more: { paddingHorizontal: 16, paddingTop: 16, color: Colors.text, fontWeight: 'bold' },
});
