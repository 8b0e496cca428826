import { type ReactNode, useRef, useState } from 'react';
import { type ScrollViewProps, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { leavesFocus } from '#/platform/mouseAndKeys';
import { Icon } from '../icons/Icon';
import { ScrollView } from '../ScrollView';
import { TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { useIsSqueezed } from '../theme/useIsSqueezed';

/** The height at the content's end in which there is nothing to read. */
function marginOf(contentStyle: ScrollViewProps['contentContainerStyle']) {
  const { paddingBottom, paddingVertical, padding } = StyleSheet.flatten(contentStyle) ?? {};
  return 6 + Number(paddingBottom ?? paddingVertical ?? padding ?? 0);
}

export interface ScrollingContentProps extends Pick<ScrollViewProps, 'style' | 'contentContainerStyle'> {
  children: ReactNode;
  /** Stays in view under the content. Where the keyboard leaves too little room for both, it comes after it. */
  foot?: ReactNode;
}

/** As high as its content while there is room. Beyond that it scrolls, and an arrow shows that it goes on. */
export function ScrollingContent({ style, contentContainerStyle, children, foot }: ScrollingContentProps) {
  const isSqueezed = useIsSqueezed();
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);
  const [height, setHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [isAtEnd, setAtEnd] = useState(false);
  const hidden = contentHeight - height;
  const margin = marginOf(contentContainerStyle);
  return (
    <>
      <View style={[styles.frame, style]}>
        <ScrollView
          ref={list}
          keyboardShouldPersistTaps="handled"
          alwaysBounceVertical={false}
          contentContainerStyle={styles.grows}
          scrollEventThrottle={16}
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          onContentSizeChange={(_width, newHeight) => {
            setContentHeight(newHeight);
            setAtEnd(newHeight - height - offset.current <= margin && offset.current > 0);
          }}
          onScroll={({ nativeEvent }) => {
            offset.current = nativeEvent.contentOffset.y;
            setAtEnd(hidden - offset.current <= margin);
          }}
        >
          {/* Always in here, or a field would lose the keyboard when the foot moves. */}
          <View style={contentContainerStyle}>{children}</View>
          {/* When the keyboard goes, it moves away: not before the tap has ended. */}
          {isSqueezed && <View {...leavesFocus}>{foot}</View>}
        </ScrollView>
        {height > 0 && hidden > margin && !isAtEnd && (
          <TouchableOpacity
            role="button"
            aria-label={t('Scroll down')}
            hitSlop={8}
            onPress={() => list.current?.scrollTo({ y: offset.current + 0.7 * height })}
            style={styles.arrow}
          >
            <Icon name="arrow-downward" size={22} color="white" />
          </TouchableOpacity>
        )}
      </View>
      {!isSqueezed && foot}
    </>
  );
}

const styles = StyleSheet.create({
  frame: { alignSelf: 'stretch', flexShrink: 1 },
  grows: { flexGrow: 1 },
  arrow: {
    position: 'absolute',
    right: 8,
    bottom: 4,
    padding: 6,
    borderWidth: 2,
    borderRadius: 100,
    borderColor: 'white',
    backgroundColor: Colors.mainColor,
  },
});
