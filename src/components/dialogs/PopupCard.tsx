import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { CloseButton } from '../buttons/CloseButton';
import { PillButton, type PillButtonProps } from '../buttons/PillButton';
import { ScrollingContent } from '../layout/ScrollingContent';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { useIsCramped } from '../theme/useIsCramped';

export interface PopupCardProps {
  picture?: ReactNode;
  /** Already translated, like `text`. */
  title?: string;
  text?: string;
  /** Under the text. */
  children?: ReactNode;
  /** From the top down. The first is filled and the others are bare words, unless they name a look. */
  buttons?: (PillButtonProps | false | null | undefined)[];
  /** Draws a cross in the corner. */
  onClose?: () => void;
  crossColor?: string;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The card of a pop-up, for a `DimmedModal`. On a small screen its content scrolls over the buttons. */
export function PopupCard(props: PopupCardProps) {
  const { picture, title, text, children, onClose } = props;
  const buttons = (props.buttons ?? []).filter((button) => !!button);
  const { f16, f18, f20 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <View style={[styles.card, isCramped && styles.cramped, onClose && styles.underCross, props.style]}>
      <ScrollingContent
        contentContainerStyle={styles.content}
        foot={
          buttons.length > 0 && (
            <View style={[styles.buttons, isCramped && styles.nearButtons]}>
              {buttons.map((button, index) => (
                <PillButton key={index} look={index === 0 ? 'filled' : 'text'} {...button} />
              ))}
            </View>
          )
        }
      >
        {picture}
        {title ? (
          <Text role="heading" style={[styles.title, isCramped ? f18 : f20, props.titleStyle]}>
            {title}
          </Text>
        ) : null}
        {text ? (
          <Text role={title ? undefined : 'heading'} style={[styles.text, isCramped ? f16 : f18, props.textStyle]}>
            {text}
          </Text>
        ) : null}
        {children}
      </ScrollingContent>
      {onClose && <CloseButton onPress={onClose} color={props.crossColor} style={styles.cross} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxWidth: 400,
    maxHeight: '88%',
    paddingVertical: 24,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  cramped: { width: '94%', maxHeight: '95%', paddingVertical: 16 },
  underCross: { paddingTop: 44 },
  // The last line's letters may reach below it, and would make it scroll.
  content: { alignItems: 'center', gap: 14, paddingHorizontal: 20, paddingBottom: 4 },
  title: { alignSelf: 'stretch', color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  text: { alignSelf: 'stretch', color: Colors.bodyText, textAlign: 'center' },
  buttons: { gap: 8, marginTop: 16, paddingHorizontal: 20 },
  nearButtons: { gap: 6, marginTop: 8 },
  cross: { position: 'absolute', top: 2, right: 2 },
});
