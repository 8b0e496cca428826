import { type ReactNode, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { CameraProblem } from '#/platform/camera';
import { CameraNotice } from '../media/CameraNotice';
import { Colors } from '../theme/theme';

const SHADE = Colors.backdrop;
const MARK = { position: 'absolute', width: 24, height: 24, borderColor: 'white' } as const;

const CORNERS = [
  { top: 0, left: 0, borderTopWidth: 4, borderLeftWidth: 4 },
  { top: 0, right: 0, borderTopWidth: 4, borderRightWidth: 4 },
  { bottom: 0, left: 0, borderBottomWidth: 4, borderLeftWidth: 4 },
  { bottom: 0, right: 0, borderBottomWidth: 4, borderRightWidth: 4 },
];

interface ViewfinderProps {
  /** Over and under the clear square. */
  title: ReactNode;
  subtitle?: ReactNode;
  /** The ground when no camera shows behind it. */
  backgroundColor?: string;
  /** Said in the square. */
  problem?: CameraProblem | null;
}

/** Darkens the camera's picture around a clear square. */
export function Viewfinder({ title, subtitle, backgroundColor, problem }: ViewfinderProps) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const insets = use(SafeAreaInsetsContext);
  const side = Math.round(0.6 * Math.min(width, height));
  const band = [styles.band, { width, height: (height - side) / 2 }];
  const edge = [styles.edge, { width: (width - side) / 2, height: side }];
  return (
    <View
      style={[StyleSheet.absoluteFill, { backgroundColor }]}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
    >
      <View style={band}>
        <View style={styles.texts}>{title}</View>
      </View>
      <View style={styles.middle}>
        <View style={edge} />
        <View style={{ width: side, height: side }}>
          {CORNERS.map((corner, index) => (
            <View key={index} style={[MARK, corner]} />
          ))}
          {problem && <CameraNotice problem={problem} />}
        </View>
        <View style={edge} />
      </View>
      <View style={[band, { paddingBottom: insets?.bottom }]}>
        <View style={styles.texts}>{subtitle}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', justifyContent: 'center', backgroundColor: SHADE },
  texts: { width: '80%' },
  middle: { flexDirection: 'row' },
  edge: { backgroundColor: SHADE },
});
