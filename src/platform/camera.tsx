import { CameraView } from 'expo-camera';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { watchAppState } from './foreground';
import type { PermissionAnswer } from './permissionKinds';
import { checkPermission, requestPermission } from './permissions';
import type { Photo } from './pictureShape';

export interface ReadResult {
  /** The text of the code. */
  data: string;
}

/** Why there is no picture: the patient said no, or no camera can be had. */
export type CameraProblem = 'refused' | 'missing';

interface CameraProps {
  /** Called with null when the problem is over. */
  onProblem?(problem: CameraProblem | null): void;
}

export interface CodeCameraProps extends CameraProps {
  /** Called many times a second while a QR code is in sight. */
  onRead(result: ReadResult): void;
}

export interface PhotoCameraHandle {
  /** The whole upright picture, in a file for passing use; null while the camera isn't running. */
  capture(quality: number): Promise<Photo | null>;
}

export interface PhotoCameraProps extends CameraProps {
  facing: 'back' | 'front';
  flash: 'auto' | 'on' | 'off';
  ref?: Ref<PhotoCameraHandle>;
}

/** The camera view doesn't ask by itself. Where the permission is there already, this asks nobody. */
function useCameraAllowed(onProblem: CameraProps['onProblem']) {
  const [allowed, setAllowed] = useState(false);
  const take = useEffectEvent((answer: PermissionAnswer) => {
    setAllowed(answer === 'granted');
    onProblem?.(answer === 'granted' ? null : 'refused');
  });

  useEffect(() => {
    const follow = (answer: Promise<PermissionAnswer>) => answer.then(take, (error) => console.log('camera', error));
    follow(requestPermission('camera'));
    // The patient may come back from the phone's settings.
    return watchAppState((state) => state === 'active' && follow(checkPermission('camera')));
  }, []);

  return allowed;
}

/** The live camera picture. The camera is released when this leaves the screen. */
export function CodeCamera({ onRead, onProblem }: CodeCameraProps) {
  if (!useCameraAllowed(onProblem)) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      facing="back"
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={onRead}
      onMountError={() => onProblem?.('missing')}
    />
  );
}

/** The live picture, filling its place and cut off evenly where the proportions differ. */
export function PhotoCamera({ facing, flash, onProblem, ref }: PhotoCameraProps) {
  const view = useRef<CameraView>(null);
  const allowed = useCameraAllowed(onProblem);
  useImperativeHandle(ref, () => ({
    capture: async (quality) => {
      const taken = await view.current?.takePictureAsync({ quality, exif: false, base64: false });
      return taken ? { uri: taken.uri, width: taken.width, height: taken.height } : null;
    },
  }));

  if (!allowed) return null;
  return (
    <CameraView
      ref={view}
      style={StyleSheet.absoluteFill}
      facing={facing}
      flash={flash}
      onMountError={() => onProblem?.('missing')}
    />
  );
}
