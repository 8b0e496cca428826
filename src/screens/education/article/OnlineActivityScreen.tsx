/*
 * Shows the web address held in the education state on a full screen and times the visit. It
 * passes no load check to the web view, so unlike the article page it turns no address away, and
 * messages from the page are only logged.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { EVENT_SHOWED_ONLINE_ACTIVITY_PAGE, TIME_EVENT_ON_ONLINE_ACTIVITY_PAGE } from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { WebPageView } from '#/components/media/WebPageView';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppState } from '#/store/useStore';
import { titleAndLink } from '../articleEvents';
import { ArticleHeader } from './articleBars';

/** A page of the web that has the whole screen, and leads where it likes. */
export function OnlineActivityScreen({ navigation, route }: ScreenProps<'OnlineActivity'>) {
  const activity = useAppState((state) => state.education);
  const { top } = useSafeAreaInsets();
  useTimedVisit({
    shown: EVENT_SHOWED_ONLINE_ACTIVITY_PAGE,
    timed: TIME_EVENT_ON_ONLINE_ACTIVITY_PAGE,
    properties: titleAndLink(activity),
  });
  // The header gets no title, so only its round button floats over the page; just the top inset is
  // kept free. A redirectBack from the route takes precedence over plain going back.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <WebPageView
        address={activity.linkUrl}
        label={activity.title}
        onMessage={(text) => console.log('online activity', text)}
      />
      <ArticleHeader onBack={route.params?.redirectBack ?? navigation.goBack} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' } });
