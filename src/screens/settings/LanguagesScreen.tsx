import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { CustomListRow } from '#/components/CustomListRow';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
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
  const { f18 } = useFontStyle();

  const choose = (language: OfferedLanguage) => {
    setChosen(language);
    setShowTip(false);
  };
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
      <ScrollView>
        {LANGUAGES.map((language) => (
          <CustomListRow key={language} containerStyle={styles.row} onPress={() => choose(language)}>
            <Icon name="iconLanguage_2" size={32} color={Colors.mainColor} />
            <Text style={[styles.name, f18]}>{t(language)}</Text>
          </CustomListRow>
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

function Question({ language, isIntroduced, onYes, onCancel }: QuestionProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={styles.card}>
      <Text style={[styles.question, f20]}>
        {t('Do you want to switch the language to ')}
        {t(language)}
      </Text>
      <Icon name="iconLanguage_2" size={72} color={Colors.mainColor} />
      <PillButton label={t('Yes')} onPress={onYes} />
      <TouchableOpacity role="button" onPress={onCancel} style={styles.cancel}>
        <Text style={[styles.cancelLabel, f18]}>{t('Cancel')}</Text>
      </TouchableOpacity>
      {isIntroduced && <CoachMark text="Language_3" points="up" top="100%" />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  row: { minHeight: 100 },
  name: { flex: 1, marginLeft: 16, color: Colors.title },
  card: {
    alignItems: 'center',
    gap: 20,
    width: '85%',
    maxWidth: 360,
    borderRadius: 16,
    paddingTop: 28,
    paddingHorizontal: 24,
    paddingBottom: 12,
    backgroundColor: 'white',
  },
  question: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  cancel: { alignItems: 'center', justifyContent: 'center', minHeight: 44, paddingHorizontal: 24 },
  cancelLabel: { color: Colors.mainColor },
});
