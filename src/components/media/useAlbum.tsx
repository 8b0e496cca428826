import { useState } from 'react';
import { CLICK_GOT_IT_ON_PHOTO_LIBRARY_TUTORIAL_POPUP } from '#/analytics/events';
import { openAppSettings } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';
import type { Photo } from '#/platform/pictureShape';
import { pickPicture } from '#/platform/pictures';
import { useLeadingEdge } from '../buttons/useLeadingEdge';
import { type CameraSubject, keepPhoto, SUBJECTS, trackFor } from './cameraSubjects';
import { PhotoLibraryPopup } from './PhotoLibraryPopup';

/** Lets the patient pick one picture. The page draws `popup`, which tells her how to allow that once she has refused. */
export function useAlbum(subject: CameraSubject, onPhoto: (photo: Photo) => void) {
  const [showPhotoLibraryModal, setShowPhotoLibraryModal] = useState(false);
  const mayOpen = useLeadingEdge(100);

  const pick = async () => {
    const answer = await requestPermission('photos');
    if (answer === 'blocked' || (isAndroid() && answer !== 'granted')) return setShowPhotoLibraryModal(true);
    const photo = await pickPicture();
    if (photo) onPhoto(await keepPhoto(photo, SUBJECTS[subject].picked));
  };

  /** False for the second tap of a double one. */
  const open = () => {
    const opens = mayOpen();
    if (opens) pick().catch((error) => console.log('album', error));
    return opens;
  };

  const goToSettings = () => {
    trackFor(subject, CLICK_GOT_IT_ON_PHOTO_LIBRARY_TUTORIAL_POPUP);
    setShowPhotoLibraryModal(false);
    openAppSettings();
  };

  return { open, popup: <PhotoLibraryPopup visible={showPhotoLibraryModal} onGotIt={goToSettings} /> };
}
