import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { IllustratedPopup } from '#/components/dialogs/IllustratedPopup';
import { ProcessCard } from '#/components/dialogs/ProcessCard';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Illustration } from '#/components/illustrations/Illustration';
import { Card } from '#/components/layout/Card';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { loadConsent } from '#/features/carePlan/consentForm';
import { displayConsentForm } from '#/features/home/popupConditions';
import {
  navToHomepage,
  type OnboardingItem,
  onboardingDataSelector,
  skip,
  subTitleStepSelector,
  viewItemById,
} from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { ConsentPopup, ConsentSignedPopup } from '#/screens/consent/ConsentPopup';
import { useAppDispatch, useAppState } from '#/store/useStore';

const PICTURES: Record<OnboardingItem['id'], string> = {
  OB_1: 'What_s_program.png',
  OB_2: 'Monitor_health.png',
  OB_3: 'Track_progress.png',
  OB_4: 'Team_support.png',
  OB_5: 'Learning.png',
};

function Item({ item: { id, title, duration, completed } }: { item: OnboardingItem }) {
  const dispatch = useAppDispatch();
  const { f14, f18 } = useFontStyle();
  return (
    <Card onPress={() => dispatch(viewItemById(id))} style={[styles.item, completed && styles.seenItem]}>
      <Illustration name={PICTURES[id]} width={60} height={60} style={completed && styles.seen} />
      <View style={styles.texts}>
        <FittedText numberOfLines={2} font={f18} style={[styles.itemTitle, completed && styles.grey]}>
          {t(title)}
        </FittedText>
        <Text style={[styles.grey, f14]}>{t(duration)}</Text>
      </View>
      {completed && <Icon name="check-circle" size={24} color={Colors.mainColor} style={styles.check} />}
    </Card>
  );
}

type Step = 'list' | 'skip?' | 'skipped' | 'leaving';

const WIDE_PICTURE = { width: 254, height: 132 };

/** It covers the introductions too, which lie over the list. */
function Popups({ step, setStep }: { step: Step; setStep: (step: Step) => void }) {
  const dispatch = useAppDispatch();
  const finished = useAppState((state) => state.appOnboarding.finished);
  const isFormDue = useAppState(
    (state) => displayConsentForm(state) && !state.videoMeeting.consentEntry.updatedConsent,
  );
  const showSubmittedPop = useAppState((state) => state.videoMeeting.showSubmittedPop);
  const leave = () => setStep('leaving');
  const skipOnboarding = () => {
    dispatch(skip());
    setStep('skipped');
  };

  function body(): ReactNode {
    if (step === 'leaving') return null;
    if (isFormDue) return <ConsentPopup />;
    if (step === 'skip?') {
      return (
        <IllustratedPopup
          textAlignCenter
          title={t('Are you sure you want to skip the onboarding?')}
          description={t('You would have a better experience by completing the onboarding')}
          image="illustration_sad_man.png"
          imageStyle={{ width: 100, height: 100 }}
          primaryButtonTitle={t('Continue')}
          onPrimaryButton={tracked(events.CLICK_CONTINUE_ON_ONBOARDING_SKIP_POP, () => setStep('list'))}
          secondButonTitle={t('Yes, skip for now')}
          onSecondButton={tracked(events.CLICK_SKIP_ON_ONBOARDING_SKIP_POP, skipOnboarding)}
        />
      );
    }
    if (step === 'skipped') {
      return (
        <ProcessCard
          title={t('No worries!')}
          description={t('no_worry_content')}
          image="skip_onboarding.png"
          imageStyle={WIDE_PICTURE}
          primaryButtonTitle={t('Got it')}
          onPrimaryButton={tracked(events.CLICK_GOT_IT_ON_ONBOARDING_SKIP_POP_REMINDER, leave)}
        />
      );
    }
    if (finished) {
      return (
        <ProcessCard
          title={t('Good to go! 🚀')}
          description={t('finished_content')}
          image="finish.png"
          imageStyle={WIDE_PICTURE}
          primaryButtonTitle={t('Next')}
          onPrimaryButton={tracked(events.CLICK_NEXT_ON_ONBOARDING_FINISHED_POP, leave)}
        />
      );
    }
    return showSubmittedPop ? <ConsentSignedPopup /> : null;
  }

  const popup = body();
  return <DimmedModal visible={popup !== null}>{popup}</DimmedModal>;
}

/** The five introductions as a to-do list. */
export function OnboardingHome() {
  const dispatch = useAppDispatch();
  const { completedItems, incompleteItems } = useAppState(onboardingDataSelector);
  const subTitle = useAppState(subTitleStepSelector);
  const isNeedless = useAppState(
    (state) => state.appOnboarding.skipped || state.appOnboarding.finished || isDischarged(state),
  );
  const [step, setStep] = useState<Step>(isNeedless ? 'leaving' : 'list');

  useEffect(() => void dispatch(loadConsent()), [dispatch]);
  useEffect(() => {
    if (step === 'leaving') dispatch(navToHomepage());
  }, [step, dispatch]);

  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.titles}>
        <Text role="heading" style={styles.title}>
          {t('Hi, welcome to Halvora!')}
        </Text>
        <Text style={styles.title}>{t(subTitle)}</Text>
      </View>
      <ScrollingContent style={styles.texts} contentContainerStyle={styles.list}>
        {incompleteItems.map((item) => (
          <Item key={item.id} item={item} />
        ))}
        {completedItems.length > 0 && <Text style={DefaultStyles.textTitle}>{t('Completed')}</Text>}
        {completedItems.map((item) => (
          <Item key={item.id} item={item} />
        ))}
      </ScrollingContent>
      <PillButton
        look="text"
        label={t('Skip for now')}
        onPress={tracked(events.CLICK_SKIP_ON_ONBOARDING_PAGE, () => setStep('skip?'))}
        style={styles.skip}
      />
      <Popups step={step} setStep={setStep} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  titles: {
    marginHorizontal: 16,
    paddingTop: 32,
    paddingBottom: 16,
    borderBottomWidth: 1,
    borderColor: Colors.inactive,
  },
  title: { ...DefaultStyles.walkThroughTitle, textAlign: 'left' },
  list: { gap: 12, padding: 16 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12 },
  seenItem: { backgroundColor: 'rgba(255,255,255,0.5)' },
  seen: { opacity: 0.5 },
  texts: { flex: 1 },
  itemTitle: { color: Colors.title, fontWeight: 'bold' },
  grey: { color: Colors.secondaryText },
  check: { position: 'absolute', top: 8, left: 8 },
  skip: { marginVertical: 8 },
});
