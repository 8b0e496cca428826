import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dismissUpgradeMessage, promptOpenStore } from '#/features/home/appVersionCheckSlice';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { SUPPORT_PHONE } from '#/platform/environments';
import { useAppDispatch, useAppState } from '#/store/useStore';

const WRITTEN_NUMBER = SUPPORT_PHONE.replace(/\D/g, '').replace(/^(\d{0,3})(\d{0,3})(\d{0,4}).*/, '1 ($1) $2-$3');

const CallToHelpComponent = ({ onCancel }: { onCancel: () => void }) => (
  <View style={styles.sheet}>
    <SpokenTitle>{t('Call us for help')}</SpokenTitle>
    <PillButton
      look="outlined"
      icon="iconcall"
      label={`${t('Call')} ${WRITTEN_NUMBER}`}
      onPress={tracked(events.CLICK_PHONE_CALL_ON_FORCE_UPDATE_POPUP, callSupport)}
    />
    <PillButton
      look="outlined"
      label={t('Cancel')}
      onPress={tracked(events.CLICK_CANCEL_ON_FORCE_UPDATE_POPUP, onCancel)}
    />
  </View>
);

/** A newer version is in the store. Nothing closes the forced form. */
export function AppVersionUpdateComponent({ isNeedForceUpdate }: { isNeedForceUpdate?: boolean }) {
  const dispatch = useAppDispatch();
  const { f14 } = useFontStyle();
  const upgradeInfo = useAppState((state) => state.appVersionCheck.upgradeInfo);
  const [showCallForHelp, setShowCallForHelp] = useState(false);
  if (showCallForHelp) return <CallToHelpComponent onCancel={() => setShowCallForHelp(false)} />;

  const { title, description } = isNeedForceUpdate ? upgradeInfo : { title: '', description: '' };
  const update = tracked(events.CLICK_UPDATE_NOW_ON_SYSTEM_UPDATE_POPUP, () => dispatch(promptOpenStore()));
  const later = tracked(events.CLICK_UPDATE_LATER_ON_SYSTEM_UPDATE_POPUP, () => dispatch(dismissUpgradeMessage()));
  const call = tracked(events.CLICK_CALL_US_ON_FORCE_UPDATE_POPUP, () => setShowCallForHelp(true));
  return (
    <PopupCard
      picture={
        <View style={styles.band}>
          <AppLogo size={96} />
          {!isNeedForceUpdate && <Text style={[styles.badge, f14]}>{t('New')}</Text>}
        </View>
      }
      title={t(title || 'App update available')}
      text={t(description || 'App update available description')}
      buttons={[
        { label: t('Update now'), onPress: update },
        isNeedForceUpdate
          ? { label: t('Call us for help'), onPress: call }
          : { label: t('Update later'), onPress: later },
      ]}
    />
  );
}

export const ForcedUpdatePopup = () => <AppVersionUpdateComponent isNeedForceUpdate />;

const styles = StyleSheet.create({
  band: { alignSelf: 'stretch', alignItems: 'center', padding: 24, borderRadius: 12, backgroundColor: '#F4F6F8' },
  badge: {
    position: 'absolute',
    top: 10,
    right: 10,
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: '#F2C81A',
    color: Colors.text,
    fontWeight: 'bold',
  },
  sheet: { flex: 1, alignSelf: 'stretch', justifyContent: 'flex-end', gap: 10, padding: 20 },
});
