import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { Icon } from '#/components/icons/Icon';
import { Spinner } from '#/components/loading/Spinner';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { DevicePicture } from '#/screens/devices/knowledgeBasePictures';
import { SadFace } from './facePictures';
import { StillPicture } from './MovingPicture';

/** Dims the page while it holds something. The phone's back key does nothing then. */
export const PopupLayer = ({ children }: { children?: ReactNode }) => (
  <SafeModal transparent animationType="fade" visible={Boolean(children)} onRequestClose={() => {}}>
    <ScrollView style={styles.dim} contentContainerStyle={styles.layer}>
      {children}
    </ScrollView>
  </SafeModal>
);

export function Card({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions();
  return <View style={[styles.card, { width: Math.min(width - 40, 420) }]}>{children}</View>;
}

export function CardTitle({ children }: { children: string }) {
  const { f20 } = useFontStyle();
  return <Text style={[styles.title, f20]}>{children}</Text>;
}

export function CardText({ children }: { children: string }) {
  const { f18 } = useFontStyle();
  return <Text style={[styles.text, f18]}>{children}</Text>;
}

/** A notice with the information sign. */
export function CardInformation({ children }: { children: string }) {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.information}>
      <Icon name="information" size={22} color={Colors.mainColor} />
      <Text style={[styles.informationText, f16]}>{children}</Text>
    </View>
  );
}

export function CardLink({ label, onPress }: { label: string; onPress: () => void }) {
  const { f18 } = useFontStyle();
  return (
    <TouchableOpacity role="button" style={styles.link} onPress={onPress}>
      <Text style={[styles.linkLabel, f18]}>{label}</Text>
    </TouchableOpacity>
  );
}

function TryAgain({ onPress }: { onPress: () => void }) {
  return <PillButton label={t('Try again')} size="f20" onPress={onPress} />;
}

export const DeviceConnecting = ({ model, onCancel }: { model: string; onCancel: () => void }) => (
  <Card>
    <DevicePicture model={model} size={150} />
    <Spinner size="large" />
    <CardTitle>{t('Device connecting')}</CardTitle>
    <CardLink label={t('Cancel')} onPress={onCancel} />
  </Card>
);

export const DeviceConnected = ({ model }: { model: string }) => (
  <Card>
    <DevicePicture model={model} size={150} />
    <Icon name="bluetooth-connect" size={40} color={Colors.mainColor} />
    <CardTitle>{t('Device connected!')}</CardTitle>
  </Card>
);

interface ConnectFailedProps {
  /** A key for the translator, for a device that isn't charged. */
  advice?: string;
  onHowToCharge?: () => void;
  onRetry: () => void;
}

export const ConnectFailed = ({ advice, onHowToCharge, onRetry }: ConnectFailedProps) => (
  <Card>
    <StillPicture Drawing={SadFace} size={100} />
    <CardTitle>{t('There are some issue connecting the device')}</CardTitle>
    <CardText>{t(advice ?? 'Please make sure device is charged and try again')}</CardText>
    {onHowToCharge && <CardLink label={t('How to charge device?')} onPress={onHowToCharge} />}
    <TryAgain onPress={onRetry} />
  </Card>
);

/** `picture` shows how the device hangs on its charger. */
export const ChargeTips = ({ picture, onRetry }: { picture: ReactNode; onRetry: () => void }) => (
  <Card>
    <CardTitle>{t('Charge your device')}</CardTitle>
    <CardText>{t('Find the Micro USB cable and connector in the box')}</CardText>
    {picture}
    <CardInformation>{t('Please note it may take 3-4h to get the device fully charged')}</CardInformation>
    <TryAgain onPress={onRetry} />
  </Card>
);

const styles = StyleSheet.create({
  dim: { backgroundColor: Colors.backdrop },
  layer: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 20 },
  card: { alignItems: 'center', gap: 16, borderRadius: 16, padding: 24, backgroundColor: 'white' },
  title: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.bodyText, textAlign: 'center' },
  information: { flexDirection: 'row', gap: 8 },
  informationText: { flex: 1, color: Colors.bodyText },
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  linkLabel: { color: Colors.mainColor, textDecorationLine: 'underline', textAlign: 'center' },
});
