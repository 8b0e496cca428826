import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import findDeviceId from '#/assets/images/new_bp_work_flow/findDeviceId.png';
import wl4FindDeviceId from '#/assets/images/new_bp_work_flow/wl4FindDeviceId.jpg';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { Advice } from './DeviceParts';
import { ChargingDevice, QrCodePlace } from './devicePictures';

interface ModelHelpProps {
  model: string;
  onClose: () => void;
}

export function SeveralDevicesHelp({ model, onClose }: ModelHelpProps) {
  const { f16, f18 } = useFontStyle();
  return (
    <PopupCard
      title={t('Several devices were found')}
      text={t('Please find the device ID to confirm your device')}
      buttons={[{ label: t('Got it'), onPress: onClose }]}
    >
      <View style={styles.idHelp}>
        <Text style={[styles.title, f18]}>{t('What is device ID?')}</Text>
        <Text style={[styles.description, f16]}>{t('12-digits number located on the bottom of device')}</Text>
        <Image
          source={model === 'RD6' ? findDeviceId : wl4FindDeviceId}
          resizeMode="contain"
          style={styles.idPicture}
        />
      </View>
    </PopupCard>
  );
}

/** `picture` shows how the device hangs on its charger. */
export const ChargeHelp = ({ picture, onTryAgain }: { picture?: ReactNode; onTryAgain: () => void }) => (
  <PopupCard
    title={t('Charge your device')}
    text={t('Find the Micro USB cable and connector in the box')}
    buttons={[{ label: t('Try again'), onPress: onTryAgain }]}
  >
    {picture ?? (
      <View style={styles.wide}>
        <ChargingDevice />
      </View>
    )}
    <Advice flush text="Please note it may take 3-4h to get the device fully charged" />
  </PopupCard>
);

export const QrCodeHelp = ({ model, onClose }: ModelHelpProps) => (
  <PopupCard
    title={t('Find QR code on the bottom of your device')}
    buttons={[{ label: t('Got it'), onPress: onClose }]}
  >
    <View style={styles.picture}>
      <QrCodePlace model={model} />
    </View>
  </PopupCard>
);

const styles = StyleSheet.create({
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  description: { color: Colors.bodyText, textAlign: 'center' },
  idHelp: { alignSelf: 'stretch', gap: 4, padding: 16, borderRadius: 12, backgroundColor: Colors.background },
  idPicture: { width: '100%', height: 'auto', aspectRatio: 1.25, marginTop: 8 },
  picture: { width: '100%', aspectRatio: 4 / 3 },
  wide: { width: '100%', aspectRatio: 16 / 9 },
});
