import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ElevatedDownArrow } from '#/components/buttons/ElevatedDownArrow';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { DashedLine } from '#/components/layout/DashedLine';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';

const SETTLING_TIME = 100;

interface GoalListProps {
  list: RefObject<ScrollView | null>;
  /** Stands at the end. */
  information: ReactNode;
  /** The height of the last section, for a list in which that can be scrolled to the top. */
  lastHeight?: number;
  onRefresh: () => void;
  onScroll?: () => void;
  /** Gets the offset at which the list has come to rest. */
  onRest?: (offset: number) => void;
  children: ReactNode;
}

/** The body of a tab. While the programme loads the page shows a spinner in its place, so it needs none of its own. */
export function GoalList({ list, information, lastHeight, onRefresh, onScroll, onRest, children }: GoalListProps) {
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [informationHeight, setInformationHeight] = useState(0);
  const [offset, setOffset] = useState(0);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settling.current), []);

  const scrolled = (y: number) => {
    onScroll?.();
    clearTimeout(settling.current);
    settling.current = setTimeout(() => {
      setOffset(y);
      onRest?.(y);
    }, SETTLING_TIME);
  };
  const pageDown = () => {
    setOffset(offset + height);
    list.current?.scrollTo({ y: offset + height, animated: true });
  };

  return (
    <View style={[styles.frame, { marginBottom: bottom }]}>
      <ScrollView
        ref={list}
        scrollEventThrottle={64}
        onScroll={({ nativeEvent }) => scrolled(nativeEvent.contentOffset.y)}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        onContentSizeChange={(_width, newHeight) => setContentHeight(newHeight)}
        refreshControl={<RefreshControl refreshing={false} onRefresh={onRefresh} />}
      >
        {children}
        <View onLayout={({ nativeEvent }) => setInformationHeight(nativeEvent.layout.height)}>
          {information}
          <RefreshButton refreshing={false} onRefresh={onRefresh} />
        </View>
        {lastHeight ? <View style={{ height: Math.max(0, height - lastHeight - informationHeight) }} /> : null}
      </ScrollView>
      {height > 0 && offset >= 0 && offset + height < contentHeight - 1 && <ElevatedDownArrow onPress={pageDown} />}
    </View>
  );
}

interface GoalSectionProps {
  /** Already translated. */
  title: string;
  onHeight?: (height: number) => void;
  children: ReactNode;
}

export const GoalSection = ({ title, onHeight, children }: GoalSectionProps) => (
  <View onLayout={({ nativeEvent }) => onHeight?.(nativeEvent.layout.height)}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    <View style={styles.body}>{children}</View>
    <DashedLine />
  </View>
);

const styles = StyleSheet.create({
  frame: { flex: 1 },
  title: { padding: 20, paddingBottom: 12, color: Colors.title, fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  body: { gap: 10, paddingHorizontal: 20, paddingBottom: 20 },
});
