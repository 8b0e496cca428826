import { CameraView } from 'expo-camera';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { requestPermission } from './permissions';

export interface ReadResult {
  /** The text of the code. */
  data: string;
}

interface CodeCameraProps {
  /** Called many times a second while a QR code is in sight. */
  onRead(result: ReadResult): void;
}

/** The live camera picture. The camera is released when this leaves the screen. */
export function CodeCamera({ onRead }: CodeCameraProps) {
  const [allowed, setAllowed] = useState(false);

  // The camera view doesn't ask by itself. Where the permission is there already, this asks nobody.
  useEffect(() => {
    requestPermission('camera').then(
      (answer) => setAllowed(answer === 'granted'),
      (error) => console.log('camera', error),
    );
  }, []);

  if (!allowed) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      facing="back"
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={onRead}
    />
  );
}
