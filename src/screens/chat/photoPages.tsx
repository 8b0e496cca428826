import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_DONE_BUTTON_ON_SHARE_PHOTO_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CacheImage } from '#/components/CacheImage';
import { CameraPage } from '#/components/media/CameraPage';
import { newPhotoSaved, savePhotoAndShareToChat } from '#/features/chat/photoSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

export function TakePhotoContainer({ navigation }: ScreenProps<'TakePhoto'>) {
  const dispatch = useAppDispatch();
  return <CameraPage subject="meal" navigation={navigation} onPhoto={(photo) => dispatch(newPhotoSaved(photo))} />;
}

function PhotoPreviewPage({ uri, onSubmit }: { uri: string; onSubmit(): void }) {
  const { width, height } = useWindowDimensions();
  const isFirstTap = useLeadingEdge(500);
  const submit = () => {
    track(CLICK_DONE_BUTTON_ON_SHARE_PHOTO_PAGE);
    if (isFirstTap()) onSubmit();
  };
  return (
    <View style={styles.page}>
      <View accessible role="img" aria-label={t('PHOTO')}>
        <CacheImage
          source={{ uri }}
          resizeMode="cover"
          style={{ width, height: width > height ? height - 200 : width }}
        />
      </View>
      <View style={styles.rest}>
        <PillButton label={t('Submit')} onPress={submit} />
      </View>
    </View>
  );
}

/** The photo that was just taken for the chat. */
export function PhotoPreviewContainer() {
  const dispatch = useAppDispatch();
  const uri = useAppState(({ photo }) => photo.uri);
  return uri ? <PhotoPreviewPage uri={uri} onSubmit={() => dispatch(savePhotoAndShareToChat())} /> : null;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  rest: { flex: 1, justifyContent: 'center', paddingHorizontal: 40 },
});
