import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CLICK_PHOTO_ALBUM_ON_TAKE_PHOTO_PAGE, CLICK_TAKE_PHOTO_BUTTON_ON_TAKE_PHOTO_PAGE } from '#/analytics/events';
import { t } from '#/i18n/translator';
import { type CameraProblem, PhotoCamera, type PhotoCameraHandle } from '#/platform/camera';
import { openAppSettings } from '#/platform/openAddress';
import { isBrowser } from '#/platform/os';
import { requestPermission } from '#/platform/permissions';
import type { Photo } from '#/platform/pictureShape';
import { useLeadingEdge } from '../buttons/useLeadingEdge';
import { Icon } from '../icons/Icon';
import { usePreview } from '../scanner/hooks';
import { TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { CameraNotice } from './CameraNotice';
import { type CameraSubject, frameOf, keepPhoto, SUBJECTS, trackFor } from './cameraSubjects';
import { useAlbum } from './useAlbum';

const FLASH = {
  auto: { icon: 'flash-auto', label: 'Flash: automatic', next: 'on' },
  on: { icon: 'flash', label: 'Flash: on', next: 'off' },
  off: { icon: 'flash-off', label: 'Flash: off', next: 'auto' },
} as const;

const FACING = {
  back: { icon: 'camera-rear', next: 'front' },
  front: { icon: 'camera-front', next: 'back' },
} as const;

const askForCamera = () =>
  requestPermission('camera', {
    title: t('“Halvora” Would Like to Access Your Camera'),
    message: t('NSCameraUsageDescription'),
    buttonPositive: t('OK'),
  });

const SideButton = ({ icon, label, onPress }: { icon: string; label: string; onPress(): void }) => (
  <TouchableOpacity role="button" aria-label={t(label)} onPress={onPress} style={styles.side}>
    <Icon name={icon} size={30} color={Colors.mainColor} />
  </TouchableOpacity>
);

function Shutter({ enabled, onPress }: { enabled: boolean; onPress(): void }) {
  const backgroundColor = enabled ? Colors.mainColor : Colors.inactive;
  const disc = (size: number, opacity: number) => (
    <View style={[styles.disc, { width: size, height: size, backgroundColor, opacity }]} />
  );
  return (
    <TouchableOpacity role="button" aria-label={t('TAKE A PHOTO')} onPress={onPress} style={styles.shutter}>
      {disc(100, 0.15)}
      {disc(80, 0.35)}
      {disc(60, 1)}
    </TouchableOpacity>
  );
}

interface CameraPageProps {
  subject: CameraSubject;
  /** The file lies in the camera's folder until its new owner deletes it. */
  onPhoto(photo: Photo): void;
  navigation: { goBack(): void; isFocused(): boolean };
}

/** Takes one picture, or lets the patient pick one. */
export function CameraPage({ subject, onPhoto, navigation }: CameraPageProps) {
  const frame = frameOf(subject, useWindowDimensions());
  const camera = useRef<PhotoCameraHandle>(null);
  const preview = usePreview(navigation);
  // One of the cloud comes late: the patient may see another picture's preview, or another camera, by then.
  const give = (photo: Photo) => navigation.isFocused() && onPhoto(photo);
  const album = useAlbum(subject, give);
  const mayCapture = useLeadingEdge(1000);
  const [flash, setFlash] = useState<keyof typeof FLASH>('auto');
  const [facing, setFacing] = useState<keyof typeof FACING>('back');
  const [problem, setProblem] = useState<CameraProblem | null>(null);
  // Only colours the shutter.
  const [enabled, setEnabled] = useState(false);

  useEffect(() => {
    const timer = setTimeout(() => setEnabled(true), 50);
    return () => clearTimeout(timer);
  }, []);

  const takePicture = async () => {
    if (!mayCapture()) return;
    trackFor(subject, CLICK_TAKE_PHOTO_BUTTON_ON_TAKE_PHOTO_PAGE);
    const answer = await askForCamera();
    // Going back now would close another page.
    if (!navigation.isFocused()) return;
    if (answer !== 'granted') {
      navigation.goBack();
      return openAppSettings();
    }
    setEnabled(false);
    const { quality, taken, picked } = SUBJECTS[subject];
    const photo = await camera.current?.capture(quality);
    setEnabled(true);
    // A phone on its side turns the picture against its upright page. A computer's camera is wide anyway.
    const portrait = !isBrowser() && picked.portrait;
    if (photo) give(await keepPhoto(photo, { within: taken, cutTo: taken, portrait }));
  };

  const openAlbum = () => {
    if (album.open()) trackFor(subject, CLICK_PHOTO_ALBUM_ON_TAKE_PHOTO_PAGE);
  };

  const isCard = subject === 'insuranceCard';
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <View style={[styles.stage, isCard && styles.cardStage]}>
        <View style={[styles.frame, frame, isCard && styles.card]}>
          {preview && <PhotoCamera ref={camera} facing={facing} flash={flash} onProblem={setProblem} />}
          {isCard && <View style={styles.guide} />}
          {problem && <CameraNotice problem={problem} />}
        </View>
      </View>
      <View style={[styles.footer, !isCard && styles.rest]}>
        {subject === 'avatar' ? (
          <SideButton icon={FACING[facing].icon} label="Switch camera" onPress={() => setFacing(FACING[facing].next)} />
        ) : (
          <SideButton icon="pic-album-icon" label="PHOTO FROM ALBUM" onPress={openAlbum} />
        )}
        <Shutter
          enabled={enabled && !problem}
          onPress={() => takePicture().catch((error) => console.log('camera', error))}
        />
        <SideButton icon={FLASH[flash].icon} label={FLASH[flash].label} onPress={() => setFlash(FLASH[flash].next)} />
      </View>
      {album.popup}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  stage: { alignItems: 'center', justifyContent: 'center' },
  cardStage: { flex: 1, borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Colors.inactive },
  frame: { overflow: 'hidden', backgroundColor: 'black' },
  card: { borderRadius: 10 },
  guide: {
    position: 'absolute',
    inset: 0,
    borderWidth: 2,
    borderRadius: 10,
    borderColor: 'white',
    borderStyle: 'dashed',
  },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', minHeight: 120 },
  rest: { flex: 1, minHeight: 100 },
  side: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: Colors.background,
  },
  shutter: { width: 100, height: 100, alignItems: 'center', justifyContent: 'center' },
  disc: { position: 'absolute', borderRadius: 50 },
});
