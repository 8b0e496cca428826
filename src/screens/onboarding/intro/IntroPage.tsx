import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { ElevatedDownArrow } from '#/components/buttons/ElevatedDownArrow';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { Illustration } from '#/components/illustrations/Illustration';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { viewNextItem } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch } from '#/store/useStore';

interface SectionProps {
  /** Keys of texts. */
  title: string;
  text: string;
  picture?: string;
  /** Goes on in the paragraph. */
  children?: ReactNode;
}

export function Section({ title, text, picture, children }: SectionProps) {
  const { width, height } = useWindowDimensions();
  const frame = width > height ? { width: 252, height: 270 } : { width: width - 50, height: (width - 50) / 1.08 - 20 };
  return (
    <View style={styles.section}>
      <Text role="heading" style={DefaultStyles.textHeader1}>
        {t(title)}
      </Text>
      <Text style={DefaultStyles.textContext5}>
        {t(text)} {children}
      </Text>
      {picture && <Illustration name={picture} {...frame} style={styles.picture} />}
    </View>
  );
}

/** Prepares the patient for a question of the phone. */
export interface PermissionRequest {
  /** The phone can still be asked, and hasn't allowed it. */
  isDue: boolean;
  /** Keys of texts. */
  title: string;
  text: string;
  picture: string;
  ask: () => void;
}

interface IntroPageProps {
  nextEvent?: string;
  /** "Next" brings up each that is due, once, before it moves on. */
  requests?: PermissionRequest[];
  children: ReactNode;
}

const SCROLL_STEP = 300;

export function IntroPage({ nextEvent, requests = [], children }: IntroPageProps) {
  const dispatch = useAppDispatch();
  const { height } = useWindowDimensions();
  const list = useRef<ScrollView>(null);
  const [contentHeight, setContentHeight] = useState(0);
  const [contentOffset, setContentOffset] = useState(0);
  const [asked, setAsked] = useState<string[]>([]);
  const [shown, setShown] = useState<PermissionRequest>();
  const isFirstTap = useLeadingEdge(1000);

  const next = () => {
    if (!isFirstTap()) return;
    if (nextEvent) track(nextEvent);
    const request = requests.find(({ isDue, title }) => isDue && !asked.includes(title));
    setShown(request);
    if (request) setAsked([...asked, request.title]);
    else dispatch(viewNextItem());
  };
  const ask = () => {
    setShown(undefined);
    shown?.ask();
  };

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <ScrollView
        ref={list}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => setContentOffset(nativeEvent.contentOffset.y)}
        style={styles.card}
        contentContainerStyle={styles.end}
      >
        <View onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)} style={styles.content}>
          {children}
          <PillButton label={t('Next')} onPress={next} />
        </View>
      </ScrollView>
      {contentHeight - contentOffset >= height - 100 && (
        <ElevatedDownArrow
          wrapperStyle={styles.arrow}
          onPress={() => list.current?.scrollTo({ y: contentOffset + SCROLL_STEP, animated: true })}
        />
      )}
      <DimmedModal visible={shown !== undefined}>
        {shown && (
          <IllustratedPopup
            textAlignCenter
            title={t(shown.title)}
            description={t(shown.text)}
            image={shown.picture}
            imageStyle={{ width: 200, height: 120 }}
            primaryButtonTitle={t('Got it')}
            onPrimaryButton={ask}
          />
        )}
      </DimmedModal>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  card: { borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: 'white' },
  content: { gap: 28, paddingHorizontal: 25, paddingTop: 28 },
  // Room enough that the arrow has gone when "Next" is reached.
  end: { paddingBottom: 60 },
  section: { gap: 10 },
  picture: { alignSelf: 'center' },
  arrow: { bottom: 50 },
});
