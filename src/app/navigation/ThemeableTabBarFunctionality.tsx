/*
 * Draws a bottom tab bar of equal cells, each with an icon above a one-line label. All labels are
 * translated first, so that one text style can be fitted to the whole set; then each route is
 * drawn in its active or inactive colour. A press is passed to `pressTab` with the route's name.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { pressTab } from '#/components/bars/dockEvents';
import { Text, TouchableOpacity } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import type { FontStyle } from '#/components/theme/fontStyles';
import { t } from '#/i18n/translator';

interface PlainTabBarProps extends Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'> {
  fontStyle: FontStyle;
}

/** The plain bar of the customised layouts: larger labels, no plus button, nothing that draws attention. */
export function ThemeableTabBarFunctionality({ state, descriptors, navigation, fontStyle }: PlainTabBarProps) {
  // Both hooks redraw the bar when the window or its insets change, so the fitted labels follow a
  // rotation.
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // The library also allows a function as a label; the cast relies on every tab giving a string.
  // The list runs parallel to the routes, which is why the cells can read it by index.
  const labels = state.routes.map(({ key }) => t(descriptors[key].options.tabBarLabel as string));
  // A label may fill its cell but for 8 points: with four tabs in a window of 360 that is 360 / 4
  // - 8 = 82.
  const labelStyle = fitText(labels, fontStyle.f18, width / labels.length - 8);
  // The inset pads the outer view, so it adds to the row's height instead of eating into it. With
  // a line height of 24 the row is 64 high, enough for the icon of 30 and one line of text.
  return (
    <View style={[styles.bar, { paddingBottom: bottom }]}>
      <View role="tablist" style={[styles.row, { height: fontStyle.f18.lineHeight + 40 }]}>
        {state.routes.map(({ key, name }, index) => {
          const { options } = descriptors[key];
          const focused = state.index === index;
          // Icon and label share this colour. It comes last in the label's styles, so no fitted
          // style can override it.
          const color = (focused ? options.tabBarActiveTintColor : options.tabBarInactiveTintColor) as string;
          return (
            <TouchableOpacity
              key={key}
              role="tab"
              aria-selected={focused}
              onPress={() => pressTab(name, navigation)}
              style={styles.cell}
            >
              {options.tabBarIcon?.({ focused, color, size: 30 })}
              <Text numberOfLines={1} style={[styles.label, labelStyle, { color }]}>
                {labels[index]}
              </Text>
            </TouchableOpacity>
          );
        })}
      </View>
    </View>
  );
}

/**
 * `flex: 1` gives the cells equal widths, which the division by the number of labels above depends
 * on.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: 'white' },
  row: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: '#0d5c9d', backgroundColor: 'white' },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { fontWeight: '400' },
});
