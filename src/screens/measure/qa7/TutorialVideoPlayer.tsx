import { useEffect, useState } from 'react';
import { FullScreenVideo } from '#/components/media/FullScreenVideo';
import type { ScreenProps } from '#/navigation/screenProps';
import { TUTORIAL_VIDEOS_URL } from '#/platform/environments';
import { fileNameOf } from '#/platform/filePaths';
import { downloadFile, fileSize, PICTURE_FOLDER } from '#/platform/files';
import type { AppState } from '#/store/store';
import { useAppState } from '#/store/useStore';

const LANGUAGES: Record<string, string | undefined> = { CT: 'cantonese', MN: 'mandarin', SP: 'spanish' };

/** A phone on loan takes the smaller file. */
export function tutorialVideoUrlOf({ userProfile, rememberMe }: AppState) {
  const language = LANGUAGES[userProfile.language?.code ?? ''] ?? 'english';
  const fullSize = language === 'cantonese' ? '.mp4' : '+video.mp4';
  return `${TUTORIAL_VIDEOS_URL}halvora-bg-${language}-tutorial${rememberMe.isLoanerPhone ? '-video-480p.mov' : fullSize}`;
}

/** The copy on the phone. Where there is none yet, the address: the copy is made meanwhile, for the next time. */
async function copyOrAddress(url: string) {
  const path = PICTURE_FOLDER + fileNameOf(url).replaceAll('%', '');
  if ((await fileSize(path).catch(() => 0)) > 0) return path;
  downloadFile(url, path).catch((error) => console.log('tutorial video', error));
  return url;
}

/** Plays the meter's tutorial over the whole screen. A phone on loan keeps it. */
export function TutorialVideoPlayer({ onFinish }: { onFinish: () => void }) {
  const url = useAppState(tutorialVideoUrlOf);
  const isLoanerPhone = useAppState((state) => state.rememberMe.isLoanerPhone);
  const [found, setFound] = useState<string>();
  useEffect(() => {
    if (isLoanerPhone) void copyOrAddress(url).then(setFound);
  }, [url, isLoanerPhone]);
  const source = isLoanerPhone ? found : url;
  return source ? <FullScreenVideo source={source} onClose={onFinish} /> : null;
}

export const MeasurementTutorialVideoContainer = ({ navigation }: ScreenProps<'MeasurementTutorialVideo'>) => (
  <TutorialVideoPlayer onFinish={navigation.goBack} />
);
