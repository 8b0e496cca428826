import { CommonActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import type { ReactNode } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  type TextProps,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_BACK_BUTTON, PROPERTIES_ON_PAGE } from '#/analytics/events';
import { Text } from '../Text';
import { fitLines } from '../theme/fitText';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { HeaderArrow } from './headerButtons';

type Slot = ReactNode | (() => ReactNode);

/** Widths of the places beside the title: with a button, and of an empty one that a long title may use. */
const SLOT = 80;
const EDGE = 12;

const draw = (slot: Slot) => (typeof slot === 'function' ? slot() : slot);

export interface ThemeableHeaderProps {
  title?: string;
  /** Its title goes before `title`. */
  screenProps?: { title?: string };
  /** Given by the navigator when a screen lies below. */
  back?: unknown;
  navigation?: Pick<NavigationProp<ParamListBase>, 'goBack' | 'dispatch' | 'getState'>;
  /** Takes the back button's place. */
  headerLeft?: Slot;
  headerRight?: Slot;
  headerRightStyle?: StyleProp<ViewStyle>;
  /** Drawn under the title row. */
  extension?: Slot;
  backgroundColor?: ColorValue;
  tintColor?: string;
  titleText?: StyleProp<TextStyle>;
  textiOSProperties?: TextProps;
  /** Called instead of going back. */
  redirectBack?: () => void;
  /** Key of the screen to go back from, when it isn't the present one. */
  goBackKey?: string;
  initialRouteName?: string;
}

export function ThemeableHeader(props: ThemeableHeaderProps) {
  const { back, navigation, headerLeft, redirectBack, goBackKey, tintColor = 'white' } = props;
  const title = props.screenProps?.title ?? props.title;
  const { f18 } = useFontStyle();
  const { width } = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  const pressBack = () => {
    trackWithProperties(CLICK_BACK_BUTTON, { [PROPERTIES_ON_PAGE]: title || props.initialRouteName });
    if (typeof redirectBack === 'function') redirectBack();
    else if (goBackKey) {
      navigation?.dispatch((state) => ({ ...CommonActions.goBack(), source: goBackKey, target: state.key }));
    } else navigation?.goBack();
  };

  const left = headerLeft
    ? draw(headerLeft)
    : Boolean(back) && <HeaderArrow tintColor={tintColor} onPress={pressBack} />;
  const right = draw(props.headerRight);
  const isLong = fitLines(title ?? '', f18, width - 2 * SLOT, 2).fontSize < f18.fontSize;
  const [leftWidth, rightWidth] = [left, right].map((button) => (isLong && !button ? EDGE : SLOT));

  return (
    <View style={{ paddingTop: top, backgroundColor: props.backgroundColor ?? Colors.header }}>
      <View style={[styles.row, { height: f18.lineHeight + 40 }]}>
        <View style={[styles.left, { width: leftWidth }]}>{left}</View>
        <Text
          role="heading"
          numberOfLines={2}
          ellipsizeMode="tail"
          {...props.textiOSProperties}
          style={[styles.title, fitLines(title ?? '', f18, width - leftWidth - rightWidth, 2), props.titleText]}
        >
          {title}
        </Text>
        <View style={[styles.right, { width: rightWidth + EDGE }, props.headerRightStyle]}>{right}</View>
      </View>
      {draw(props.extension)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  left: { alignItems: 'flex-start' },
  // A button's own margin lies under the title: phones would cut a word that is as wide as its slot.
  right: { alignItems: 'flex-end', marginLeft: -EDGE, paddingRight: EDGE },
  title: { flex: 1, color: 'white', fontWeight: 'bold', textAlign: 'center' },
});
