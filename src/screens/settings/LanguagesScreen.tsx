import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { Icon } from '#/components/icons/Icon';
import { ListRow } from '#/components/layout/ListRow';
import { ScrollView } from '#/components/ScrollView';

import { Colors } from '#/components/theme/theme';

import { cancelLanguageIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { LANGUAGES, type OfferedLanguage, switchLanguage } from './languageChoice';

const TIP_TIME = 3000;

/** The language of the whole app. */
export function LanguagesScreen() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const meetingStatus = useAppState((state) => state.videoMeeting.meetingStatus);
  const isIntroduced = useAppState((state) => state.appOnboarding.showLanguageIntroduction);
  const [inVisit, setInVisit] = useState(meetingStatus !== 'MEETING_STATUS_IDLE' && meetingStatus !== 0);
  const [chosen, setChosen] = useState<OfferedLanguage | null>(null);
  const [showTip, setShowTip] = useState(true);

  const choose = (language: OfferedLanguage) => {
    setChosen(language);
    setShowTip(false);
  };
  const { bottom } = useSafeAreaInsets();
  const closeQuestion = () => {
    setChosen(null);
    if (isIntroduced) dispatch(cancelLanguageIntroduction());
  };
  const leave = () => {
    setInVisit(false);
    navigation.goBack();
  };

  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
        {LANGUAGES.map((language) => (
          <ListRow
            key={language}
            left="iconLanguage_2"
            title={t(language)}
            containerStyle={styles.row}
            onPress={() => choose(language)}
          />
        ))}
      </ScrollView>
      {isIntroduced && showTip && (
        <AutoDisappear disappearTime={TIP_TIME} disappear={() => setShowTip(false)}>
          <CoachMark text="Language_2" top={130} />
        </AutoDisappear>
      )}
      <DimmedModal visible={inVisit}>
        <MessageModalBody description={t('Can not change app language during the video meeting')} onPress={leave} />
      </DimmedModal>
      <DimmedModal visible={chosen !== null}>
        {chosen && (
          <Question
            language={chosen}
            isIntroduced={isIntroduced}
            onYes={() => {
              closeQuestion();
              dispatch(switchLanguage(chosen));
            }}
            onCancel={closeQuestion}
          />
        )}
      </DimmedModal>
    </View>
  );
}

interface QuestionProps {
  language: OfferedLanguage;
  isIntroduced: boolean;
  onYes: () => void;
  onCancel: () => void;
}

const Question = ({ language, isIntroduced, onYes, onCancel }: QuestionProps) => (
  <>
    <PopupCard
      title={t('Do you want to switch the language to ') + t(language)}
      buttons={[
        { label: t('Yes'), onPress: onYes },
        { label: t('Cancel'), onPress: onCancel },
      ]}
      style={styles.card}
    >
      <Icon name="iconLanguage_2" size={72} color={Colors.mainColor} />
    </PopupCard>
    {isIntroduced && (
      <View style={styles.tip}>
        <CoachMark text="Language_3" points="up" />
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  row: { minHeight: 100 },
  card: { flexShrink: 1 },
  tip: { width: '80%', maxWidth: 360 },
});
