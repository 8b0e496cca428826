import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { t } from '#/i18n/translator';
import { turnScreen } from '#/platform/phone';
import { SafeModal } from '../dialogs/SafeModal';
import { SpokenTitle } from '../dialogs/SpokenTitle';
import { Failure, RoundButton, Waiting } from './overlays';
import { VideoPlayer } from './VideoPlayer';

interface FullScreenVideoProps {
  source: string;
  /** Called once: at the video's end, or when the patient closes it. */
  onClose(): void;
}

/** Plays at once, over everything else, with the system's own controls. */
export function FullScreenVideo({ source, onClose }: FullScreenVideoProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  useEffect(() => {
    turnScreen('with the phone');
    return () => turnScreen('upright');
  }, []);
  const closed = useRef(false);
  const close = () => {
    if (closed.current) return;
    closed.current = true;
    onClose();
  };

  return (
    <SafeModal animationType="fade" onRequestClose={close}>
      <SafeAreaProvider>
        <SafeAreaView style={styles.screen}>
          <SpokenTitle>{t('Tutorial')}</SpokenTitle>
          <View style={styles.bar}>
            <RoundButton icon="close" label={t('Close')} onPress={close} />
          </View>
          {state === 'failed' ? (
            <Failure onRetry={() => setState('loading')} />
          ) : (
            <VideoPlayer
              source={source}
              playing
              controls
              onLoad={() => setState('loaded')}
              onError={() => setState('failed')}
              onEnd={close}
            />
          )}
          {state === 'loading' && <Waiting />}
        </SafeAreaView>
      </SafeAreaProvider>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  bar: { flexDirection: 'row', padding: 8 },
});
