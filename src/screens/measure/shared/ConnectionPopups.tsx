import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { TextLink } from '#/components/buttons/TextLink';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Spinner } from '#/components/loading/Spinner';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { DevicePicture } from '#/screens/devices/knowledgeBasePictures';
import { SadFace } from './facePictures';
import { StillPicture } from './MovingPicture';

/** Dims the page while it holds something. The phone's back key does nothing then. */
export const PopupLayer = ({ children }: { children?: ReactNode }) => (
  <DimmedModal visible={Boolean(children)}>{children}</DimmedModal>
);

export function CardTitle({ children }: { children: string }) {
  const { f20 } = useFontStyle();
  return <Text style={[styles.title, f20]}>{children}</Text>;
}

export function CardText({ children }: { children: string }) {
  const { f18 } = useFontStyle();
  return <Text style={[styles.text, f18]}>{children}</Text>;
}

/** A device that is at work: its picture over a sign of how far it is. */
export function DeviceAtWork({ picture, sign }: { picture: (size: number) => ReactNode; sign?: ReactNode }) {
  const { height } = useWindowDimensions();
  return (
    <>
      {picture(Math.min(150, Math.round(height / 5)))}
      {sign ?? <Spinner size="large" />}
    </>
  );
}

export const DeviceConnecting = ({ model, onCancel }: { model: string; onCancel: () => void }) => (
  <PopupCard
    picture={<DeviceAtWork picture={(size) => <DevicePicture model={model} size={size} />} />}
    title={t('Device connecting')}
    buttons={[{ label: t('Cancel'), look: 'text', labelStyle: styles.underlined, onPress: onCancel }]}
  />
);

export const DeviceConnected = ({ model }: { model: string }) => (
  <PopupCard
    picture={
      <DeviceAtWork
        picture={(size) => <DevicePicture model={model} size={size} />}
        sign={<Icon name="bluetooth-connect" size={40} color={Colors.mainColor} />}
      />
    }
    title={t('Device connected!')}
  />
);

interface ConnectFailedProps {
  /** A key for the translator, for a device that isn't charged. */
  advice?: string;
  onHowToCharge?: () => void;
  onRetry: () => void;
}

export const ConnectFailed = ({ advice, onHowToCharge, onRetry }: ConnectFailedProps) => (
  <PopupCard
    picture={<StillPicture Drawing={SadFace} size={useIsCramped() ? 48 : 100} />}
    title={t('There are some issue connecting the device')}
    text={t(advice ?? 'Please make sure device is charged and try again')}
    buttons={[{ label: t('Try again'), onPress: onRetry }]}
  >
    {onHowToCharge && <TextLink underlined label={t('How to charge device?')} onPress={onHowToCharge} />}
  </PopupCard>
);

const styles = StyleSheet.create({
  title: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.bodyText, textAlign: 'center' },
  underlined: { textDecorationLine: 'underline' },
});
