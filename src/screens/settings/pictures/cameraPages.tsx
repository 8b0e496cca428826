import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { Spinner } from '#/components/loading/Spinner';
import { CameraPage } from '#/components/media/CameraPage';
import { frameOf } from '#/components/media/cameraSubjects';
import { useFileAddress } from '#/components/media/useFileAddress';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import * as avatar from '#/features/settings/avatarSlice';
import * as insuranceCard from '#/features/settings/insuranceCardSlice';
import { t } from '#/i18n/translator';
import { replaceScreen } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

export function TakeAvatarPhotoScreen({ navigation }: ScreenProps<'TakeAvatarPhoto'>) {
  const dispatch = useAppDispatch();
  return (
    <CameraPage subject="avatar" navigation={navigation} onPhoto={(photo) => dispatch(avatar.newPhotoSaved(photo))} />
  );
}

export function TakeInsuranceCardPhotoScreen({ navigation }: ScreenProps<'TakeInsuranceCardPhoto'>) {
  const dispatch = useAppDispatch();
  return (
    <CameraPage
      subject="insuranceCard"
      navigation={navigation}
      onPhoto={(photo) => dispatch(insuranceCard.newPhotoSaved(photo))}
    />
  );
}

function NewPicture({ uri, resizeMode }: { uri: string | null; resizeMode: 'contain' | 'cover' }) {
  const { address } = useFileAddress(uri ?? '');
  return address ? <Image source={{ uri: address }} resizeMode={resizeMode} style={StyleSheet.absoluteFill} /> : null;
}

interface ChoiceProps {
  submitting: boolean;
  /** Already translated, like `sendingText`. */
  sendLabel: string;
  sendingText: string;
  onSend(): void;
  onRetake(): void;
}

/** Under a new picture: send it or take another. */
function Choice({ submitting, sendLabel, sendingText, onSend, onRetake }: ChoiceProps) {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.choice}>
      {submitting ? (
        <>
          <Spinner aria-label={sendingText} size="large" />
          <Text style={[styles.sending, f16]}>{sendingText}</Text>
        </>
      ) : (
        <>
          <PillButton compact size="f16" label={sendLabel} style={styles.send} onPress={onSend} />
          <PillButton compact size="f16" look="text" label={t('Re-Take')} labelStyle={styles.bold} onPress={onRetake} />
        </>
      )}
    </View>
  );
}

export function AvatarPhotoPreviewScreen() {
  const dispatch = useAppDispatch();
  const { uri, submitting } = useAppState((state) => state.avatar);
  const square = frameOf('avatar', useWindowDimensions());

  const apply = () => {
    track(events.CLICK_APPLY_ON_AVATAR_PREVIEW_PAGE);
    void dispatch(avatar.uploadAndSubmitEntry());
  };
  const retake = () => {
    track(events.CLICK_RETAKE_ON_AVATAR_PREVIEW_PAGE);
    void openCamera('TakeAvatarPhoto', replaceScreen);
  };

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <View accessible role="img" aria-label={t('Profile picture')} style={[styles.square, square]}>
        <NewPicture uri={uri} resizeMode="contain" />
        <View style={styles.shade}>
          {/* Cut as the profile will cut it. */}
          <View style={[styles.circle, { borderRadius: square.width / 2 }]}>
            <NewPicture uri={uri} resizeMode="cover" />
          </View>
        </View>
      </View>
      <Choice
        submitting={submitting}
        sendLabel={t('Apply')}
        sendingText={t('Apply profile picture')}
        onSend={apply}
        onRetake={retake}
      />
    </SafeAreaView>
  );
}

export function InsuranceCardPreviewScreen() {
  const dispatch = useAppDispatch();
  const { uri, submitting } = useAppState((state) => state.insuranceCard);
  const frame = frameOf('insuranceCard', useWindowDimensions());

  const submitInsuranceCard = () => {
    track(events.CLICK_SUBMIT_ON_UPLOAD_INSURANCE_CARD_PAGE);
    void dispatch(insuranceCard.uploadAndSubmitEntry());
  };
  const retake = () => {
    track(events.CLICK_RETAKE_ON_UPLOAD_INSURANCE_CARD_PAGE);
    replaceScreen('TakeInsuranceCardPhoto');
  };

  return (
    <SafeAreaView edges={['top', 'bottom']} style={styles.page}>
      <View style={styles.stage}>
        <View accessible role="img" aria-label={t('My Insurance Card')} style={[styles.card, frame]}>
          <NewPicture uri={uri} resizeMode="contain" />
        </View>
      </View>
      <Choice
        submitting={submitting}
        sendLabel={t('Submit')}
        sendingText={t('Upload Insurance Card')}
        onSend={submitInsuranceCard}
        onRetake={retake}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  square: { alignSelf: 'center', backgroundColor: Colors.inactive },
  shade: { flex: 1, backgroundColor: 'rgba(0,0,0,0.5)' },
  circle: { flex: 1, overflow: 'hidden', borderWidth: 2, borderColor: Colors.mainColor },
  stage: {
    alignItems: 'center',
    paddingVertical: 20,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.inactive,
  },
  card: { overflow: 'hidden', borderRadius: 10 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  send: { minWidth: 200 },
  bold: { fontWeight: 'bold' },
  sending: { color: Colors.secondaryText },
});
