import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import { PillButton } from '#/components/buttons/PillButton';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { SpinnerModalBody } from '#/components/dialogs/SpinnerModalBody';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import type { QuickOperations, QuickSessionState } from '#/devices/sessions/quickSession';
import { pageStateOf } from '#/devices/sessions/sessionState';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useKeepAwake } from '#/platform/phone';
import { Advice } from '#/screens/devices/DeviceParts';
import { DevicePicture } from '#/screens/devices/knowledgeBasePictures';
import { useAppDispatch } from '#/store/useStore';
import { CardText, CardTitle } from '../shared/ConnectionPopups';
import { CancelArea, ConnectedLine, GuidePage, GuideTitle } from '../shared/guideParts';
import { SlideIn } from '../shared/liveWave';
import { MovingPicture, type MovingScene } from '../shared/MovingPicture';

/** What differs between the oximeter's page and the thermometer's. Texts are keys for the translator. */
export interface QuickLook {
  model: string;
  beforeConnecting: string;
  howToStart: string;
  guide: MovingScene;
  whereToAdd: string;
  contactEvent: string;
}

const STEPS = [
  'Please make sure your device battery is fully charged and that it is nearby',
  'Turn Bluetooth off',
  'Force close all apps',
];

function TroubleShooting({ contactEvent }: { contactEvent: string }) {
  const { f16, f18 } = useFontStyle();
  const contactUs = () => {
    track(contactEvent);
    navigate('Chat');
  };
  return (
    <GuidePage>
      <View style={styles.block}>
        <CardTitle>{t('Having Trouble Connecting?')}</CardTitle>
        <CardText>{t('Try the steps below')}</CardText>
      </View>
      <View style={styles.block}>
        {STEPS.map((step) => (
          <View key={step} style={styles.step}>
            <Text style={[styles.bullet, f18]}>•</Text>
            <Text style={[styles.stepText, f18]}>{t(step)}</Text>
          </View>
        ))}
      </View>
      <View style={styles.block}>
        <View style={[styles.step, styles.divider]}>
          <View style={styles.rule} />
          <Text style={[styles.more, f16]}>{t('Need More Help?')}</Text>
          <View style={styles.rule} />
        </View>
        <PillButton label={t('CONTACT US')} look="outlined" size="f20" onPress={contactUs} />
      </View>
    </GuidePage>
  );
}

interface QuickMeasurePageProps {
  look: QuickLook;
  session: QuickSessionState;
  operations: QuickOperations;
  /** Under the picture that shows how to start. */
  battery?: ReactNode;
  /** What a device that tells live values shows of them. */
  live?: ReactNode;
}

export function QuickMeasurePage({ look, session, operations, battery, live }: QuickMeasurePageProps) {
  useKeepAwake(`MeasureWith${look.model}`);
  const dispatch = useAppDispatch();
  const size = Math.min(useWindowDimensions().height / (useIsCramped() ? 4.5 : 3), 260);
  const pageState = pageStateOf(session);
  const [view, setView] = useState({ pageState, isBackward: false });
  if (view.pageState !== pageState) setView({ pageState, isBackward: view.pageState === 'measuring' });

  if (session.twentySecondsTimeout) return <TroubleShooting contactEvent={look.contactEvent} />;

  const body = () => {
    if (pageState === 'measuring') {
      return (
        <SlideIn key={pageState} style={styles.page}>
          {live}
        </SlideIn>
      );
    }
    if (pageState === 'ready') {
      return (
        <SlideIn key={pageState} from={view.isBackward ? 'left' : 'right'} style={styles.page}>
          <GuidePage>
            <ConnectedLine connected />
            <MovingPicture scene={look.guide} size={size} />
            {battery}
            <GuideTitle text={look.howToStart} />
          </GuidePage>
        </SlideIn>
      );
    }
    return (
      <GuidePage>
        <DevicePicture model={look.model} size={0.7 * size} />
        <View style={styles.footer}>
          {pageState === 'connecting' ? (
            <Advice text={look.beforeConnecting} />
          ) : (
            <>
              <GuideTitle text="Connect the Device" />
              <CardText>{t(look.beforeConnecting)}</CardText>
            </>
          )}
        </View>
      </GuidePage>
    );
  };

  const popup = () => {
    if (session.noDevice) {
      return (
        <ConfirmModalBody
          vertical
          title={t('No Device Found')}
          description={t(look.whereToAdd)}
          negativeLabel={t('Go to Settings')}
          onNegativePress={() => dispatch(operations.goToSettings())}
          positiveLabel={t('Dismiss')}
          onPositivePress={() => dispatch(operations.dismissNoDeviceAlert())}
        />
      );
    }
    if (pageState === 'connecting') {
      return (
        <>
          <SpinnerModalBody text={t('connecting')} />
          <CancelArea right={100} onPress={() => dispatch(operations.cancelConnectingProcess())} />
        </>
      );
    }
    const { errorMessage } = session;
    return (
      errorMessage && <MessageModalBody {...errorMessage} onPress={() => dispatch(operations.dismissErrorMessage())} />
    );
  };
  const overlay = popup();

  return (
    <View style={styles.page}>
      {body()}
      <SafeModal transparent animationType="fade" visible={overlay !== null} onRequestClose={() => {}}>
        <View style={[styles.layer, pageState !== 'connecting' && styles.dimmed]}>{overlay}</View>
      </SafeModal>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: 'white' },
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: Colors.backdrop },
  footer: { flexGrow: 1, paddingBottom: 20, justifyContent: 'flex-end', gap: 8 },
  block: { alignSelf: 'stretch', gap: 12 },
  step: { flexDirection: 'row', gap: 10 },
  bullet: { color: Colors.mainColor },
  stepText: { flex: 1, color: Colors.text },
  divider: { alignItems: 'center' },
  rule: { flex: 1, height: 1, backgroundColor: Colors.divider },
  more: { color: Colors.secondaryText },
});
