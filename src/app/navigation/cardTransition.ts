import {
  type StackCardInterpolationProps,
  type StackCardStyleInterpolator,
  type StackNavigationOptions,
  TransitionPresets,
} from '@react-navigation/stack';
import { Animated } from 'react-native';

const clamped = (progress: Animated.AnimatedInterpolation<number>) =>
  progress.interpolate({ inputRange: [0, 1], outputRange: [0, 1], extrapolate: 'clamp' });

/** A card slides in from the right while the one below moves three tenths of the width to the left. */
const forSlide: StackCardStyleInterpolator = ({
  current,
  next,
  inverted,
  layouts: { screen },
}: StackCardInterpolationProps) => {
  const progress = next ? Animated.add(clamped(current.progress), clamped(next.progress)) : clamped(current.progress);
  const offset = progress.interpolate({
    inputRange: [0, 1, 2],
    outputRange: [screen.width, 0, -0.3 * screen.width],
    extrapolate: 'clamp',
  });
  return { cardStyle: { transform: [{ translateX: Animated.multiply(offset, inverted) }] } };
};

/** In a browser a card grows with its content unless told otherwise, and what stands at its end leaves the window. */
export const windowCard = { flex: 1 } as const;

/** The patient's and the guests' stack: no header and no swiping back, unless a route says otherwise. */
export const slidingStack: StackNavigationOptions = {
  ...TransitionPresets.SlideFromRightIOS,
  animation: 'default',
  cardStyle: windowCard,
  cardStyleInterpolator: forSlide,
  cardOverlayEnabled: false,
  cardShadowEnabled: false,
  headerMode: 'screen',
  headerShown: false,
  gestureEnabled: false,
};
