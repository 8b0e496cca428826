import { StyleSheet, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import { EVENT_SELECTED_FONT_SIZE, EVENT_SWITCH_TO_EASE_MODE, EVENT_SWITCH_TO_NORMAL_MODE } from '#/analytics/events';
import { switchToMainFunctionality, switchToMainLayout, updateFontSize } from '#/auth/functionalitySlice';
import { StepSlider } from '#/components/inputs/StepSlider';
import { SwitchMark } from '#/components/inputs/SwitchRow';
import { Card } from '#/components/layout/Card';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { FONT_STYLES, type FontSize } from '#/components/theme/fontStyles';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

const SIZES = Object.keys(FONT_STYLES) as FontSize[];

/** How large all texts are, and whether the app keeps to its core. */
export function FontSizeScreen({ navigation }: ScreenProps<'FontSize'>) {
  const dispatch = useAppDispatch();
  const fontSize = useAppState((state) => state.functionality.fontSize);
  const { f16 } = useFontStyle();

  const choose = (position: number) => {
    trackWithProperties(EVENT_SELECTED_FONT_SIZE, { fontSize: SIZES[position] });
    dispatch(updateFontSize(SIZES[position]));
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={styles.band}>
        <Text style={styles.sign}>A-</Text>
        <StepSlider label={t('Font Size')} steps={SIZES.length} position={SIZES.indexOf(fontSize)} onChange={choose} />
        <Text style={styles.letter}>
          A<Text style={styles.sign}>+</Text>
        </Text>
      </View>
      <Text numberOfLines={10} style={[styles.preview, f16]}>
        {t('Use the slider above to adjust app font size')}
      </Text>
      <EaseModeCard customized={navigation.getState().routes[0].name.startsWith('MainFunctionality')} />
    </ScrollView>
  );
}

/** Shows the layout that is open. The programme's record may have named the other one since: that counts at the next start. */
function EaseModeCard({ customized }: { customized: boolean }) {
  const dispatch = useAppDispatch();
  const { f16, f18 } = useFontStyle();

  const press = () =>
    requestAnimationFrame(() => {
      track(customized ? EVENT_SWITCH_TO_NORMAL_MODE : EVENT_SWITCH_TO_EASE_MODE);
      dispatch(customized ? switchToMainLayout() : switchToMainFunctionality(false));
    });

  return (
    <Card style={styles.card}>
      <View style={styles.cardTop}>
        <Text style={[styles.cardTitle, f18]}>{t('Ease Mode')}</Text>
        <Text style={styles.badge}>BETA</Text>
        <TouchableOpacity
          role="switch"
          aria-label={t('Ease Mode')}
          aria-checked={customized}
          hitSlop={10}
          onPress={press}
          style={styles.switch}
        >
          <SwitchMark on={customized} />
        </TouchableOpacity>
      </View>
      <Text style={[styles.description, f16]}>{t('Ease Mode Description')}</Text>
    </Card>
  );
}

/** These keep their sizes: they stand for the ends of the slider. */
const sign = { fontSize: 20, lineHeight: 28, color: Colors.title } as const;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { flexGrow: 1, paddingBottom: 45 },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 100,
    paddingHorizontal: 20,
    backgroundColor: 'white',
  },
  sign,
  letter: { ...sign, fontSize: 30, lineHeight: 40 },
  preview: { marginVertical: 32, marginHorizontal: 24, color: Colors.title, textAlign: 'center' },
  card: { gap: 12, marginTop: 'auto', marginHorizontal: 12 },
  cardTop: { flexDirection: 'row', alignItems: 'center' },
  cardTitle: { flexShrink: 1, color: Colors.title, fontWeight: 'bold' },
  badge: {
    marginHorizontal: 8,
    borderRadius: 4,
    paddingHorizontal: 6,
    fontSize: 12,
    lineHeight: 18,
    color: 'white',
    backgroundColor: Colors.mainColor,
  },
  switch: { marginLeft: 'auto' },
  description: { color: Colors.secondaryText },
});
