import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { isAndroid } from '#/platform/os';
import { useIsSeen } from '../dialogs/useIsSeen';
import { Icon } from '../icons/Icon';
import { Colors } from '../theme/theme';

const DEFAULT_SIZE = 170;
const TURN = 3000;

/** A radar whose beam goes round. */
const Radar = () => (
  <>
    <Circle cx={50} cy={50} r={49} fill={Colors.tint} />
    <Circle cx={50} cy={50} r={34} fill="#CBDFF5" />
    <Circle cx={50} cy={50} r={19} fill="#A9CBEF" />
    <Path d="M50 50V1a49 49 0 0 1 42.4 24.5z" fill={Colors.mainColor} opacity={0.45} />
    <Path d="M50 50V1" stroke={Colors.mainColor} strokeWidth={2} strokeLinecap="round" />
    <Circle cx={50} cy={50} r={5} fill={Colors.mainColor} />
    <Circle cx={71} cy={24} r={4} fill="white" />
  </>
);

interface DeviceSearchIndicatorProps {
  width?: number;
  height?: number;
  /** The app looks for a device, or talks to one. */
  actionType?: 'BPSearch' | 'BPProcess';
  /** Of the picture for talking to a device. */
  color?: string;
}

/** Turns evenly for as long as it is seen. */
export function DeviceSearchIndicator(props: DeviceSearchIndicatorProps) {
  const { width, height, actionType = 'BPSearch', color = Colors.mainColor } = props;
  const size = { width: width || DEFAULT_SIZE, height: height || DEFAULT_SIZE };
  const [turn] = useState(() => new Animated.Value(0));
  const isSeen = useIsSeen();

  useEffect(() => {
    if (!isSeen) return;
    // Each turn that Android draws begins where the first one does.
    turn.setValue(0);
    const turning = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration: TURN, easing: Easing.linear, useNativeDriver: isAndroid() }),
    );
    turning.start();
    return () => turning.stop();
  }, [turn, isSeen]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View testID={actionType} style={[size, { transform: [{ rotate }] }]}>
      {actionType === 'BPProcess' ? (
        <Icon name="refresh" size={size.width} color={color} />
      ) : (
        <Svg {...size} viewBox="0 0 100 100">
          <Radar />
        </Svg>
      )}
    </Animated.View>
  );
}
