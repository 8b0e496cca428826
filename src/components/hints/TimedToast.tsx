import { StyleSheet, View } from 'react-native';
import { useFontStyle } from '../theme/useFontStyle';
import { Urgent } from '../Urgent';
import { AutoDisappear } from './AutoDisappear';
import { LoneText } from './LoneText';

interface TimedToastProps {
  /** Already translated. */
  text: string;
  /** Milliseconds until `disappear` is called. */
  duration: number;
  disappear: () => void;
}

/** A few words in the middle of their place, which go by themselves. */
export function TimedToast({ text, duration, disappear }: TimedToastProps) {
  const { f16 } = useFontStyle();
  return (
    <AutoDisappear disappearTime={duration} disappear={disappear}>
      <View style={styles.place}>
        <Urgent words={text} style={styles.box}>
          <LoneText style={[styles.text, f16]}>{text}</LoneText>
        </Urgent>
      </View>
    </AutoDisappear>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  box: {
    margin: 32,
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderRadius: 8,
    backgroundColor: 'rgba(45,50,56,0.85)',
  },
  text: { color: 'white', textAlign: 'center' },
});
