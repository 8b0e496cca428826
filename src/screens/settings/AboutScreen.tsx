import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_UPDATE_NOW_ON_ABOUT_PAGE } from '#/analytics/events';
import { hideAppUpgradeIndicator, LAST_VIEWED_VERSION_KEY } from '#/auth/rememberMeSlice';
import { PillButton } from '#/components/buttons/PillButton';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { promptOpenStore } from '#/features/home/appVersionCheckSlice';
import { t } from '#/i18n/translator';
import { storage } from '#/platform/storage';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';

/** The red dot comes back with the next version only. */
const markVersionAsSeen = (): Thunk<void> => (dispatch, getState) => {
  const { latestVersion } = getState().rememberMe;
  if (latestVersion) {
    storage.setItem(LAST_VIEWED_VERSION_KEY, latestVersion).catch((error) => console.warn('version', error));
  }
  dispatch(hideAppUpgradeIndicator());
};

export function AboutScreen() {
  const dispatch = useAppDispatch();
  const version = useAppState((state) => state.deviceInfo.readableVersion);
  const isNeededUpgrade = useAppState((state) => state.rememberMe.isNeededUpgrade);
  const { f16, f20 } = useFontStyle();

  const open = useEffectEvent(() => dispatch(markVersionAsSeen()));
  useEffect(() => {
    open();
  }, []);

  const update = () => {
    track(CLICK_UPDATE_NOW_ON_ABOUT_PAGE);
    dispatch(promptOpenStore());
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <AppLogo size={96} />
      <Text style={[styles.name, f16]}>{t('Halvora App')}</Text>
      <Text style={[styles.version, f16]}>{t(`Version ${version}`)}</Text>
      {isNeededUpgrade && (
        <View style={styles.upgrade}>
          <Text style={[styles.title, f20]}>{t('New Version Available')}</Text>
          <PillButton label={t('Update now')} onPress={update} />
        </View>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { alignItems: 'center', paddingHorizontal: 20, paddingVertical: 48 },
  name: { marginTop: 20, color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  version: { marginTop: 4, color: Colors.secondaryText, textAlign: 'center' },
  upgrade: {
    alignSelf: 'stretch',
    gap: 20,
    marginTop: 32,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.inactive,
    paddingTop: 32,
    paddingHorizontal: 35,
  },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
});
