import { StyleSheet } from 'react-native';
import { Pressable } from '../Text';

/** Takes the taps beside a pop-up. Screen readers pass it by. */
export const Backdrop = ({ onPress }: { onPress: () => void }) => (
  <Pressable accessible={false} style={StyleSheet.absoluteFill} onPress={() => onPress()} />
);
