import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_PHOTO_FROM_ALBUM_ON_PROFILE_PAGE, CLICK_TAKE_A_PHOTO_ON_PROFILE_PAGE } from '#/analytics/events';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { Icon } from '#/components/icons/Icon';
import { ListRow } from '#/components/layout/ListRow';
import { useAlbum } from '#/components/media/useAlbum';
import { TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { navigateToAvatarPreview, newPhotoSaved } from '#/features/settings/avatarSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import type { Photo } from '#/platform/pictureShape';
import { useAppDispatch } from '#/store/useStore';
import { ProfilePicture } from '../ProfilePicture';

/** The patient's picture, and the two ways to a new one. */
export function PictureButton() {
  const dispatch = useAppDispatch();
  const [showCameraOption, setShowCameraOption] = useState(false);
  const close = () => setShowCameraOption(false);

  // One that is large, or must be fetched first, may come when the patient is elsewhere, and looks at another one.
  const savePhotoAndNavigateToUserProfile = (photo: Photo) =>
    dispatch((send, getState) => {
      if (getState().navService.currentRouteName !== 'UserProfile') return;
      send(newPhotoSaved(photo));
      send(navigateToAvatarPreview());
    });
  const album = useAlbum('avatar', savePhotoAndNavigateToUserProfile);

  const takePhoto = () => {
    track(CLICK_TAKE_A_PHOTO_ON_PROFILE_PAGE);
    void openCamera('TakeAvatarPhoto', (route) => {
      close();
      navigate(route);
    });
  };
  const pickPhoto = () => {
    close();
    if (album.open()) track(CLICK_PHOTO_FROM_ALBUM_ON_PROFILE_PAGE);
  };

  return (
    <>
      <TouchableOpacity role="button" aria-label={t('Profile picture')} onPress={() => setShowCameraOption(true)}>
        <ProfilePicture size={150} />
        <View style={styles.badge}>
          <Icon name="camera-icon-small" size={22} color="white" />
        </View>
      </TouchableOpacity>
      <BottomSheet visible={showCameraOption} title={t('Profile picture')} ignoresBackKey onClose={close}>
        <ListRow left="camera-icon-small" title={t('TAKE A PHOTO')} once hideChevron onPress={takePhoto} />
        <ListRow left="pic-album-icon" title={t('PHOTO FROM ALBUM')} hideChevron onPress={pickPhoto} />
      </BottomSheet>
      {album.popup}
    </>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    padding: 8,
    borderWidth: 3,
    borderRadius: 100,
    borderColor: Colors.background,
    backgroundColor: Colors.secondaryText,
  },
});
