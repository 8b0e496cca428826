import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track, tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { refreshCgmStats } from '#/auth/functionalitySlice';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { EmptyState } from '#/components/layout/EmptyState';
import { WebPageView } from '#/components/media/WebPageView';
import { ScrollView } from '#/components/ScrollView';
import { authorizeUrlOf, callbackUrlOf, finishLinking } from '#/features/health/cgmLink';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useHeldBack } from '#/screens/results/useHeldBack';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { useBrandTitle } from './cgmHelpers';
import { SensorPicture } from './cgmPictures';

/** The vendor's sign-in. Its last redirect is never loaded here: the app calls that address itself, once. */
function VendorSignIn({ onEnd }: { onEnd: (isLinked: boolean) => void }) {
  const dispatch = useAppDispatch();
  const address = useAppState(authorizeUrlOf);
  const callbackUrl = useAppState(callbackUrlOf);
  const isEnding = useRef(false);

  const end = async (callback: string) => {
    isEnding.current = true;
    const isLinked = await dispatch(finishLinking(callback));
    if (isLinked === null) isEnding.current = false;
    else onEnd(isLinked);
  };
  const shouldLoad = (next: string) => {
    if (!next.startsWith(callbackUrl)) return true;
    if (!isEnding.current) void end(next);
    return false;
  };
  // Nothing on a page that hasn't loaded leads on.
  const fail = () => {
    if (!isEnding.current) onEnd(false);
  };
  return (
    <WebPageView address={address} label={t('Authorize')} forgetsVisitor onShouldLoad={shouldLoad} onError={fail} />
  );
}

/** Lets the programme read the patient's account with the sensor's vendor. */
export function CgmConnectPage({ navigation }: ScreenProps<'CGMConnect'>) {
  const [step, setStep] = useState<'introduction' | 'authorizing' | 'linked' | 'failed'>('introduction');
  useBrandTitle(navigation);
  useHeldBack();

  const goTo = (next: typeof step, event: string) => tracked(event, () => setStep(next));
  const showReadings = () => {
    track(events.CLICK_GOT_IT_ON_CGM_CONNECT_RESULT_POP);
    setStep('introduction');
    refreshCgmStats();
    navigation.replace('CGMMeasurementList');
  };

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      {step === 'authorizing' ? (
        <VendorSignIn onEnd={(isLinked) => setStep(isLinked ? 'linked' : 'failed')} />
      ) : (
        <ScrollView contentContainerStyle={styles.content}>
          <EmptyState
            picture={<SensorPicture />}
            title={t('Click on the button below to authorize your Dexcom device')}
            text={t('You’ll need your Dexcom login information for authorization')}
            button={{
              label: t('Authorize'),
              compact: false,
              onPress: goTo('authorizing', events.CLICK_AUTHORIZE_BUTTON_ON_CGM_PAGE),
            }}
          />
        </ScrollView>
      )}
      <DimmedModal waitsForPage visible={step === 'linked' || step === 'failed'}>
        {step === 'linked' && (
          <PopupCard
            title={t('Great! You’ve successfully connected your Dexcom device')}
            buttons={[{ label: t('Got it'), onPress: showReadings }]}
          />
        )}
        {step === 'failed' && (
          <PopupCard
            title={t('Looks like the authorization of your Dexcom device is failed')}
            text={t('Click on the button below and try again')}
            buttons={[
              { label: t('Authorize'), onPress: goTo('authorizing', events.CLICK_AUTHORIZE_ON_CGM_CONNECT_RESULT_POP) },
              { label: t('Cancel'), onPress: goTo('introduction', events.CLICK_CANCEL_ON_CGM_CONNECT_RESULT_POP) },
            ]}
          />
        )}
      </DimmedModal>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1 },
});
