import { StyleSheet, View } from 'react-native';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { t } from '#/i18n/translator';

/** Congratulates on the first result of a vital group, once, for three seconds. */
export const FirstResultBubble = ({ text, onEnd }: { text: string; onEnd: () => void }) => (
  <AutoDisappear disappearTime={3000} disappear={onEnd}>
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
