import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useFontStyle } from '../theme/useFontStyle';
import { BUBBLE_COLOR, bubbleText, PointingHand } from './bubble';
import { LoneText } from './LoneText';

export interface HintBubbleProps {
  content?: string;
  style?: StyleProp<ViewStyle>;
}

export function TooltipBubble({ content, style }: HintBubbleProps) {
  const { f16 } = useFontStyle();
  return (
    <View style={[styles.box, style]}>
      <LoneText numberOfLines={10} style={[bubbleText, f16]}>
        {content}
      </LoneText>
      <PointingHand size={35} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', height: 80, paddingTop: 8, paddingHorizontal: 16, backgroundColor: BUBBLE_COLOR },
});
