import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Text, TouchableOpacity } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';
import { ACCENT_COLOR, BUBBLE_COLOR, bubbleShadow, bubbleText } from './bubble';
import { LoneText } from './LoneText';

interface TutorialPromptBubbleProps {
  content?: string;
  style?: StyleProp<ViewStyle>;
  notShowButtons?: boolean;
  onContinue?: () => void;
  mainButtonTitle?: string;
  notShowSecondButton?: boolean;
  onSkip?: () => void;
  secondButtonTitle?: string;
}

export function TutorialPromptBubble(props: TutorialPromptBubbleProps) {
  const { f18, f20 } = useFontStyle();
  return (
    <View style={[styles.box, props.style]}>
      <LoneText numberOfLines={10} style={[bubbleText, f18]}>
        {props.content}
      </LoneText>
      {!props.notShowButtons && (
        <>
          <TouchableOpacity
            role="button"
            style={[styles.mainButton, { height: 2 * f20.lineHeight }]}
            onPress={props.onContinue}
          >
            <Text style={[styles.mainLabel, f20]}>{props.mainButtonTitle || t('Continue')}</Text>
          </TouchableOpacity>
          {!props.notShowSecondButton && (
            <TouchableOpacity role="button" style={styles.secondButton} onPress={props.onSkip}>
              <Text style={[styles.label, f18]}>{props.secondButtonTitle || t('Skip tutorial for now')}</Text>
            </TouchableOpacity>
          )}
        </>
      )}
    </View>
  );
}

const label = { color: ACCENT_COLOR, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  box: { alignItems: 'center', padding: 20, backgroundColor: BUBBLE_COLOR, ...bubbleShadow },
  mainButton: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 148,
    paddingHorizontal: 20,
    marginTop: 16,
    borderWidth: 2,
    borderRadius: 100,
    borderColor: ACCENT_COLOR,
  },
  label,
  mainLabel: { ...label, fontWeight: 'bold' },
  secondButton: { marginTop: 12 },
});
