import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Card } from '#/components/layout/Card';
import { Gradient } from '#/components/layout/Gradient';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dismissDownloadPopup, openNewApp, showDownloadPopupFromCard } from '#/features/home/appDownloadCheckSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { NewAppLogo } from './NewAppLogo';

const TITLE = 'Time to upgrade to Halvora+';
const MESSAGE = 'Enhance your care with new features';

const OldAndNew = ({ logo }: { logo: string | null }) => (
  <View style={styles.band}>
    <Gradient colors={['#E5F9F8', '#BAD6F7']} to={[1, 0]} />
    <View style={styles.logos}>
      <AppLogo size={60} />
      <Icon name="arrow-right" size={30} color={Colors.mainColor} />
      <NewAppLogo address={logo} />
    </View>
  </View>
);

export function NewAppDownloadPop() {
  const dispatch = useAppDispatch();
  const { f16, f24 } = useFontStyle();
  const { popUpTitle, popUpMessage, appLogoUrl } = useAppState((state) => state.appDownloadCheck);
  return (
    <PopupCard
      picture={<OldAndNew logo={appLogoUrl} />}
      title={t(popUpTitle || TITLE)}
      titleStyle={f24}
      text={t(popUpMessage || MESSAGE)}
      textStyle={f16}
      buttons={[
        {
          label: t('Download Now'),
          onPress: tracked(events.CLICK_DOWNLOAD_NEW_APP_POPUP, () => dispatch(openNewApp())),
        },
        {
          label: t('Learn More'),
          onPress: tracked(events.CLICK_LEARN_MORE_ON_DOWNLOAD_POPUP, () => navigate('SupportTovic')),
        },
      ]}
      onClose={tracked(events.CLICK_CLOSE_ON_DOWNLOAD_APP_POPUP, () => dispatch(dismissDownloadPopup()))}
    />
  );
}

/** Brings the invitation back once the patient has closed it. */
export function DownloadNewAppCard() {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const logo = useAppState((state) => state.appDownloadCheck.appLogoUrl);
  const open = tracked(events.CLICK_DOWNLOAD_APP_CARD_ON_HOME_PAGE, () => dispatch(showDownloadPopupFromCard()));
  return (
    <Card onPress={open} style={styles.card}>
      <NewAppLogo address={logo} />
      <View style={styles.texts}>
        <Text style={[styles.title, f16]}>{t('Halvora+ is here!')}</Text>
        <Text style={[styles.download, f16]}>{t('Download now for new features')}</Text>
      </View>
      <Icon name="arrow-right" size={18} color={Colors.secondaryText} />
    </Card>
  );
}

const styles = StyleSheet.create({
  band: { alignSelf: 'stretch', overflow: 'hidden', borderRadius: 12 },
  logos: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 24, paddingVertical: 28 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 80,
    marginHorizontal: 16,
  },
  texts: { flex: 1, gap: 5 },
  title: { color: Colors.text, fontWeight: '700' },
  download: { color: Colors.secondaryText, fontWeight: '500' },
});
