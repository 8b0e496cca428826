/*
 * Shows the waiting screen of a video call: a pulsing circle with the participants' names, a
 * message that the team is busy, and a button to hang up. It keeps no call state of its own;
 * VideoCallingComponent sizes the circle from the window and passes a press on the button to
 * cancelCall.
 */
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { usePulse } from './usePulse';

interface BreathingCircleViewProps {
  width: number;
  height: number;
  clinicName: string;
}

/**
 * The circle fills the box behind the name. Its corner radius is half the width, so it is round
 * only when width and height are equal.
 */
export function BreathingCircleView({ width, height, clinicName }: BreathingCircleViewProps) {
  const { f18 } = useFontStyle();
  // The scale is applied to the circle alone, so the name keeps its size. A transform doesn't take
  // part in the layout: at 1.25 a circle of 300 is drawn 375 wide, and nothing around it moves.
  const scale = usePulse(1.15, 1.25, 1.15);
  return (
    <View style={[styles.centre, { width, height }]}>
      <Animated.View style={[styles.circle, { borderRadius: width / 2, transform: [{ scale }] }]} />
      <Text style={[styles.text, f18]}>{clinicName}</Text>
    </View>
  );
}

interface VideoCallingComponentProps {
  participants: string;
  /** The circle's part of the window's shorter side. */
  share?: number;
  cancelCall: () => void;
}

/** Fills its modal from the check-in until the meeting opens. */
export function VideoCallingComponent({ participants, share = 0.75, cancelCall }: VideoCallingComponentProps) {
  const { f18 } = useFontStyle();
  const { width, height } = useWindowDimensions();
  // Taking the shorter side keeps the size the same when the window is turned: at 400 by 800 and
  // at 800 by 400 it is 300 with the default share.
  const size = share * Math.min(width, height);
  return (
    <SafeAreaView style={styles.screen}>
      <View style={[styles.centre, styles.upper]}>
        <BreathingCircleView width={size} height={size} clinicName={participants} />
        <Text role="heading" style={[styles.text, f18]}>
          {t('Hang on, your clinical team is currently with other patients')}
        </Text>
      </View>
      <TouchableOpacity
        role="button"
        aria-label={t('Hang up')}
        onPress={cancelCall}
        style={[styles.centre, styles.lower]}
      >
        <View style={[styles.centre, styles.receiver]}>
          <Icon name="iconphone" size={32} color="white" />
        </View>
      </TouchableOpacity>
    </SafeAreaView>
  );
}

/**
 * The whole lower strip, 100 high, reacts to a press, not just the round receiver of 64 in it. The
 * receiver is rotated by 135 degrees to lay the handset down as for hanging up; its round
 * background looks the same at any angle.
 */
const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: '#54565C' },
  centre: { alignItems: 'center', justifyContent: 'center' },
  upper: { flex: 1, gap: 60, paddingTop: 30 },
  lower: { height: 100 },
  circle: { ...StyleSheet.absoluteFill, backgroundColor: '#49A5E4', boxShadow: '0 0 54px rgba(73,165,228,0.2)' },
  text: { paddingHorizontal: 20, color: 'white', fontWeight: 'bold', textAlign: 'center' },
  receiver: {
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: Colors.danger,
    transform: [{ rotate: '135deg' }],
  },
});
