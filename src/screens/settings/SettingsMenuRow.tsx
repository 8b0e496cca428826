import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { isDischarged } from '#/auth/careStatus';
import { CustomListRow } from '#/components/CustomListRow';
import { RedDotIndicator } from '#/components/hints/RedDotIndicator';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { AppState, Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { SettingsRow } from './settingsMenu';

const openRow =
  ({ event, route, nextStep }: SettingsRow, scrollToTop: () => void): Thunk<void> =>
  (dispatch, getState) => {
    track(event);
    const state = getState();
    for (const step of nextStep?.(state) ?? []) dispatch(step);
    const routeName = typeof route === 'function' ? route(state) : route;
    // The tutorials send the patient back here, to the top of the list.
    navigate(routeName === 'OnboardingTutorials' ? { routeName, params: { scrollToTop } } : routeName);
  };

const holds = (rule?: (state: AppState) => boolean) => (state: AppState) => rule?.(state) ?? false;

interface SettingsMenuRowProps {
  row: SettingsRow;
  scrollToTop: () => void;
}

export function SettingsMenuRow({ row, scrollToTop }: SettingsMenuRowProps) {
  const { text, icon, isShown = () => true } = row;
  const dispatch = useAppDispatch();
  const { f14, f18 } = useFontStyle();
  const shown = useAppState(isShown);
  const hasNews = useAppState((state) => holds(row.hasNews)(state) && !isDischarged(state));
  const isUrgent = useAppState(holds(row.isUrgent));
  const detail = useAppState((state) => row.detail?.(state));
  if (!shown) return null;
  return (
    <CustomListRow
      containerStyle={{ minHeight: f18.lineHeight + 50 }}
      onPress={() => dispatch(openRow(row, scrollToTop))}
    >
      <View>
        <Icon name={icon} size={28} color={Colors.mainColor} />
        <View style={styles.dot}>
          <RedDotIndicator show={hasNews} />
        </View>
      </View>
      <View style={styles.words}>
        <Text numberOfLines={2} ellipsizeMode="tail" style={[styles.text, f18]}>
          {t(text)}
        </Text>
        {detail ? <Text style={[styles.detail, f14]}>{detail}</Text> : null}
        {isUrgent && (
          <View style={styles.pill}>
            <Text style={[styles.pillText, f14]}>{t('Action needed')}</Text>
          </View>
        )}
      </View>
    </CustomListRow>
  );
}

const styles = StyleSheet.create({
  dot: { position: 'absolute', top: -2, right: -4 },
  /** What doesn't fit beside the text goes under it. */
  words: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 14,
    rowGap: 4,
    marginLeft: 14,
  },
  // Phones leave what also shrinks beside its neighbour, however narrow it gets.
  text: { flexGrow: 1, color: Colors.title },
  detail: { color: Colors.secondaryText },
  pill: {
    maxWidth: '100%',
    borderRadius: 100,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: Colors.danger,
  },
  pillText: { color: 'white', fontWeight: '500' },
});
