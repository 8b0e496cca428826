import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import findDeviceId from '#/assets/images/new_bp_work_flow/findDeviceId.png';
import wl4FindDeviceId from '#/assets/images/new_bp_work_flow/wl4FindDeviceId.jpg';
import { PillButton } from '#/components/buttons/PillButton';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { Advice } from './DeviceParts';
import { ChargingDevice, QrCodePlace } from './devicePictures';

interface HelpCardProps {
  title: string;
  description?: string;
  button: string;
  onPress: () => void;
  children: ReactNode;
}

function HelpCard({ title, description, button, onPress, children }: HelpCardProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.card}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <Text style={[styles.title, f20]}>{t(title)}</Text>
        {description && <Text style={[styles.description, f18]}>{t(description)}</Text>}
        {children}
      </ScrollView>
      <PillButton label={t(button)} onPress={onPress} />
    </View>
  );
}

interface ModelHelpProps {
  model: string;
  onClose: () => void;
}

export function SeveralDevicesHelp({ model, onClose }: ModelHelpProps) {
  const { f16, f18 } = useFontStyle();
  return (
    <HelpCard
      title="Several devices were found"
      description="Please find the device ID to confirm your device"
      button="Got it"
      onPress={onClose}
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
    </HelpCard>
  );
}

export const ChargeHelp = ({ onTryAgain }: { onTryAgain: () => void }) => (
  <HelpCard
    title="Charge your device"
    description="Find the Micro USB cable and connector in the box"
    button="Try again"
    onPress={onTryAgain}
  >
    <View style={styles.wide}>
      <ChargingDevice />
    </View>
    <Advice text="Please note it may take 3-4h to get the device fully charged" />
  </HelpCard>
);

export const QrCodeHelp = ({ model, onClose }: ModelHelpProps) => (
  <HelpCard title="Find QR code on the bottom of your device" button="Got it" onPress={onClose}>
    <View style={styles.picture}>
      <QrCodePlace model={model} />
    </View>
  </HelpCard>
);

const styles = StyleSheet.create({
  card: { width: '90%', maxWidth: 420, maxHeight: '90%', padding: 20, borderRadius: 16, backgroundColor: 'white' },
  scroll: { flexGrow: 0 },
  content: { gap: 12, paddingBottom: 20 },
  title: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  description: { color: Colors.bodyText, textAlign: 'center' },
  idHelp: { gap: 4, padding: 16, borderRadius: 12, backgroundColor: Colors.background },
  idPicture: { width: '100%', height: 'auto', aspectRatio: 1.25, marginTop: 8 },
  picture: { width: '100%', aspectRatio: 4 / 3 },
  wide: { width: '100%', aspectRatio: 16 / 9 },
});
