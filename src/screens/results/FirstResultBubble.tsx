import { StyleSheet, View } from 'react-native';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { t } from '#/i18n/translator';

interface FirstResultBubbleProps {
  text: string;
  /** In milliseconds. */
  time?: number;
  onEnd: () => void;
}

/** Lies over a page of the first result of a vital group, once, for some seconds. */
export const FirstResultBubble = ({ text, time = 3000, onEnd }: FirstResultBubbleProps) => (
  <AutoDisappear disappearTime={time} disappear={onEnd}>
    <View style={[StyleSheet.absoluteFill, styles.place]}>
      <TutorialPromptBubble notShowButtons content={t(text)} style={styles.bubble} />
    </View>
  </AutoDisappear>
);

const styles = StyleSheet.create({
  place: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    pointerEvents: 'none',
  },
  bubble: { borderRadius: 16 },
});
