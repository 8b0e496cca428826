import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { Text, TouchableOpacity } from '../Text';
import { useFontStyle } from '../theme/useFontStyle';
import { ACCENT_COLOR, BUBBLE_COLOR, bubbleShadow, bubbleText } from './bubble';
import { LoneText } from './LoneText';

interface TutorialTipBoxProps {
  imageName?: string;
  content?: string;
  contentStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** Without it there is no skip link. */
  onSkip?: () => void;
}

export function TutorialTipBox({ imageName, content, contentStyle, style, onSkip }: TutorialTipBoxProps) {
  const { f18 } = useFontStyle();
  return (
    <View style={[styles.box, style]}>
      <View style={styles.row}>
        {imageName ? <Icon name={imageName} size={40} color="white" /> : null}
        <View style={[styles.content, contentStyle]}>
          <LoneText style={[bubbleText, f18]}>{content}</LoneText>
        </View>
      </View>
      {onSkip && (
        <TouchableOpacity role="button" style={styles.skip} onPress={onSkip}>
          <Text style={[styles.skipLabel, f18]}>{t('Skip tutorial for now')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 16, backgroundColor: BUBBLE_COLOR, ...bubbleShadow },
  row: { flexDirection: 'row', alignItems: 'center' },
  content: { width: '80%', flexShrink: 1, marginLeft: 12 },
  skip: { marginTop: 12, alignItems: 'center' },
  skipLabel: { color: ACCENT_COLOR, textAlign: 'center' },
});
