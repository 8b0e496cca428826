import { ScrollView as PlatformScrollView, type ScrollViewProps } from 'react-native';

export type ScrollView = PlatformScrollView;

/** No list of the app shows a scroll bar. */
export const ScrollView = (props: ScrollViewProps & { ref?: React.Ref<PlatformScrollView> }) => (
  <PlatformScrollView showsHorizontalScrollIndicator={false} showsVerticalScrollIndicator={false} {...props} />
);
