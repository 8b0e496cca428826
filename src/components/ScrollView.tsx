import { useRef, useState } from 'react';
import { ScrollView as PlatformScrollView, type ScrollViewProps } from 'react-native';
import { isBrowser } from '#/platform/os';

export type ScrollView = PlatformScrollView;

type Measuring = Pick<ScrollViewProps, 'onLayout' | 'onContentSizeChange' | 'horizontal' | 'tabIndex'>;

/** Props for a list that may hold nothing to press: while it overflows, the Tab key stops at it, so keys can scroll it. */
export function useScrollingByKeys({ onLayout, onContentSizeChange, horizontal, tabIndex }: Measuring = {}): Measuring {
  const lengths = useRef({ frame: 0, content: 0 });
  const [overflows, setOverflows] = useState(false);
  if (!isBrowser() || tabIndex !== undefined) return {};

  function measured(part: 'frame' | 'content', width: number, height: number) {
    lengths.current[part] = horizontal ? width : height;
    const { frame, content } = lengths.current;
    setOverflows(frame > 0 && content > frame);
  }

  return {
    tabIndex: overflows ? 0 : undefined,
    onLayout(event) {
      measured('frame', event.nativeEvent.layout.width, event.nativeEvent.layout.height);
      onLayout?.(event);
    },
    onContentSizeChange(width, height) {
      measured('content', width, height);
      onContentSizeChange?.(width, height);
    },
  };
}

/** No list of the app shows a scroll bar. */
export function ScrollView(props: ScrollViewProps & { ref?: React.Ref<PlatformScrollView> }) {
  const byKeys = useScrollingByKeys(props);
  return (
    <PlatformScrollView
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      {...props}
      {...byKeys}
    />
  );
}
