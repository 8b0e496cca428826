import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { SafeModal } from '#/components/SafeModal';
import { useLeadingEdge } from '#/components/scanner/hooks';
import { Text } from '#/components/Text';
import { useFontStyle } from '#/components/useFontStyle';
import { t } from '#/i18n/translator';
import { showIndicatorToast } from '#/measurement/measureFormSlice';

interface Screen {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

/** Gives the screen's header its information icon, until the back end has the reading. */
export function useNotSentIcon({ navigation, route }: Screen, isSent: boolean) {
  const dispatch = useAppDispatch();
  const mayHint = useLeadingEdge(1000);
  const offerHint = useEffectEvent(() =>
    navigation.setParams({ handleIndicator: () => mayHint() && dispatch(showIndicatorToast()) }),
  );
  useEffect(() => offerHint(), []);

  const isOffered = Boolean((route.params as { handleIndicator?: unknown } | undefined)?.handleIndicator);
  useEffect(() => {
    if (isSent && isOffered) navigation.setParams({ handleIndicator: null });
  }, [isSent, isOffered, navigation]);
}

const ignore = () => {};

/** What the icon says; it goes by itself. */
export function NotSentHint() {
  const { f14, f18 } = useFontStyle();
  const { top } = useSafeAreaInsets();
  return (
    <SafeModal
      transparent
      animationType="fade"
      visible={useAppState((state) => state.measureForm.showToast)}
      onRequestClose={ignore}
    >
      <View style={[styles.hint, { top: top + f18.lineHeight + 39 }]}>
        <View style={styles.pointer} />
        <View style={styles.bubble}>
          <Text style={[styles.text, f14]}>{t("The result hasn't been sent")}</Text>
        </View>
      </View>
    </SafeModal>
  );
}

const BUBBLE = 'rgba(0,0,0,0.5)';

const styles = StyleSheet.create({
  hint: { position: 'absolute', left: 20 },
  pointer: {
    width: 0,
    marginLeft: 43,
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
