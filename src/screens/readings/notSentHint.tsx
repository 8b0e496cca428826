import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { showIndicatorToast } from '#/measurement/form/measureFormSlice';
import { isReading, type PartialReading } from '#/measurement/form/state';
import type { GroupRoute } from '#/navigation/routes';
import type { ScreenNavigation } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

/**
 * Gives the screen's header its information icon while the back end lacks the reading. A page under the chat hears of the
 * one that is shown over it, and of its own again on the way back. A result that is being left has none any more, and
 * keeps its header.
 */
export function useNotSentIcon(
  navigation: Pick<ScreenNavigation<GroupRoute<'result'>>, 'setParams'>,
  reading: PartialReading,
) {
  const dispatch = useAppDispatch();
  const mayHint = useLeadingEdge(1000);
  const offerHint = useEffectEvent(() =>
    navigation.setParams({ handleIndicator: () => mayHint() && dispatch(showIndicatorToast()) }),
  );
  const isShown = isReading(reading);
  const isSent = Boolean(reading.resultId);
  useEffect(() => {
    if (!isShown) return;
    if (isSent) navigation.setParams({ handleIndicator: null });
    else offerHint();
  }, [isShown, isSent, navigation]);
}

/** What the icon says; it goes by itself. `iconLeft` is where the icon stands in the header. */
export function NotSentHint({ iconLeft = 24 }: { iconLeft?: number }) {
  const { f14, f18 } = useFontStyle();
  const { top } = useSafeAreaInsets();
  const visible = useAppState((state) => state.measureForm.showToast);
  return (
    <SafeModal transparent animationType="fade" visible={visible} onRequestClose={() => {}}>
      <View style={[styles.hint, { top: top + f18.lineHeight + 39 }]}>
        <View style={[styles.pointer, { marginLeft: iconLeft - EDGE - 5 }]} />
        <View style={styles.bubble}>
          <Text role="heading" style={[styles.text, f14]}>
            {t("The result hasn't been sent")}
          </Text>
        </View>
      </View>
    </SafeModal>
  );
}

const EDGE = 12;
const BUBBLE = 'rgba(0,0,0,0.5)';

const styles = StyleSheet.create({
  hint: { position: 'absolute', left: EDGE },
  pointer: {
    width: 0,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderBottomWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: BUBBLE,
  },
  bubble: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 220,
    minHeight: 32,
    paddingHorizontal: 12,
    borderRadius: 4,
    backgroundColor: BUBBLE,
  },
  text: { color: 'white' },
});
