import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/translator';
import { PlusButton } from '../buttons/PlusButton';
import { SafeModal } from '../dialogs/SafeModal';
import { SpokenTitle } from '../dialogs/SpokenTitle';
import { useDialogTurn } from '../dialogs/useDialogTurn';
import { HintLayer } from '../hints/HintLayer';
import { NewPromptBubble } from '../hints/NewPromptBubble';
import { RedDotIndicator } from '../hints/RedDotIndicator';
import { useOneTimeHint } from '../hints/useOneTimeHint';
import { ScrollingContent } from '../layout/ScrollingContent';
import { Pressable, Text, TouchableOpacity } from '../Text';
import { testTag } from '../testTag';
import { fitText } from '../theme/fitText';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { pressTab } from './dockEvents';

type TabBarProps = Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'>;

export interface ThemeableTabBarProps extends TabBarProps {
  tabBarModalVisible: boolean;
  showTabBarModal: () => void;
  hideTabBarModal: () => void;
  /** What the plus button opens. */
  ModalContent: ReactNode;
  /** A discharged patient takes no readings. */
  isDischarge: boolean;
  hasNewArticles: boolean;
  shouldShowRedIndicator: boolean;
  readableVersion: string;
}

const PLUS_SIZE = 50;
const SPACER = 8;

const labelOf = ({ options }: BottomTabBarProps['descriptors'][string]) => t(options.tabBarLabel as string);

export function ThemeableTabBar(props: ThemeableTabBarProps) {
  const { state, descriptors, navigation, hasNewArticles, shouldShowRedIndicator } = props;
  const { f14 } = useFontStyle();
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const hint = useOneTimeHint({
    storageKey: 'symptom_log_plus_tooltip_shown',
    version: '1.31.0',
    readableVersion: props.readableVersion,
  });

  const isHomeInFront = state.routes[state.index].name === 'Home';
  const isHintShown = useDialogTurn(hint.shown && isHomeInFront);

  const barHeight = f14.lineHeight + 46;
  const tabWidth = (width - PLUS_SIZE - 2 * SPACER) / Math.max(4, state.routes.length);
  const labelStyle = fitText(
    state.routes.map(({ key }) => labelOf(descriptors[key])),
    f14,
    tabWidth - 4,
  );
  const dots: Partial<Record<string, boolean>> = { Education: hasNewArticles, Settings: shouldShowRedIndicator };

  const tabs = state.routes.map(({ key, name }, position) => {
    const { options } = descriptors[key];
    const focused = state.index === position;
    const color = (focused ? options.tabBarActiveTintColor : options.tabBarInactiveTintColor) as string;
    return (
      <TouchableOpacity
        key={key}
        {...testTag(name.toUpperCase() as 'HOME', labelOf(descriptors[key]))}
        role="tab"
        aria-selected={focused}
        onPress={() => pressTab(name, navigation)}
        style={[styles.tab, focused && styles.focused]}
      >
        <View>
          {options.tabBarIcon?.({ focused, color, size: 30 })}
          {dots[name] && (
            <View style={styles.dot}>
              <RedDotIndicator />
            </View>
          )}
        </View>
        <Text numberOfLines={1} style={[labelStyle, { color }]}>
          {labelOf(descriptors[key])}
        </Text>
      </TouchableOpacity>
    );
  });

  return (
    <View style={[styles.bar, { paddingBottom: bottom }]}>
      <View role="tablist" style={[styles.row, { height: barHeight }]}>
        <View style={styles.half}>{tabs.slice(0, 2)}</View>
        <View style={styles.gap} />
        <View style={styles.half}>
          {tabs.length < 4 && <View style={styles.tab} />}
          {tabs.slice(2)}
        </View>
      </View>
      {/* Over the gap in the list, since it is no tab. */}
      <View style={[styles.plus, { top: (barHeight - PLUS_SIZE) / 2 }]}>
        <PlusButton size={PLUS_SIZE} isDischarge={props.isDischarge} onPress={props.showTabBarModal} />
      </View>

      <SafeModal
        transparent
        animationType="fade"
        visible={props.tabBarModalVisible}
        onRequestClose={() => {}}
        onEscape={props.hideTabBarModal}
      >
        <Pressable accessible={false} style={styles.sheet} onPress={props.hideTabBarModal}>
          <SpokenTitle>{t('Quick actions')}</SpokenTitle>
          <ScrollingContent style={styles.grows} contentContainerStyle={styles.menu}>
            {props.ModalContent}
          </ScrollingContent>
          <View style={[styles.cross, { height: barHeight, marginBottom: bottom }]}>
            <PlusButton selected size={PLUS_SIZE} onPress={props.hideTabBarModal} />
          </View>
        </Pressable>
      </SafeModal>

      <HintLayer visible={isHintShown} onClose={hint.close}>
        <NewPromptBubble
          content={t('Tap here to log symptoms you experience and get support from your care team!')}
          style={[styles.hint, { bottom: barHeight + bottom }]}
        />
      </HintLayer>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: 'white' },
  row: { flexDirection: 'row' },
  half: { flex: 1, flexDirection: 'row' },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: '#DFDFDF',
  },
  focused: { borderTopWidth: 3, borderTopColor: Colors.mainColor },
  dot: { position: 'absolute', top: -2, right: -6 },
  gap: { width: PLUS_SIZE + 2 * SPACER, borderTopWidth: 1, borderTopColor: '#DFDFDF' },
  plus: { position: 'absolute', alignSelf: 'center' },
  sheet: { flex: 1, backgroundColor: Colors.background },
  grows: { flexGrow: 1 },
  menu: { flexGrow: 1, alignItems: 'center', justifyContent: 'flex-end' },
  cross: { alignItems: 'center', justifyContent: 'center' },
  hint: { position: 'absolute', left: 24, right: 24, height: 'auto', minHeight: 170, borderRadius: 12 },
});
