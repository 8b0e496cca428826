/*
 * Holds the frame, text styles and link that the supply pages share. `SupplyPage` hands its footer
 * to the scrolling page separately from the content. `LinkLine` and `Notice` are built on
 * `Paragraph` and `Title`, so a change to those two shows in them as well.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type TextProps, View } from 'react-native';
import { Illustration } from '#/components/illustrations/Illustration';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';

/** A page that scrolls over its button. */
export const SupplyPage = ({ children, footer }: { children: ReactNode; footer: ReactNode }) => (
  <ScrollingPage contentContainerStyle={styles.content} foot={<View style={styles.footer}>{footer}</View>}>
    {children}
  </ScrollingPage>
);

/**
 * The caller's style comes last and wins over the defaults. `role` stands before the spread, so a
 * caller can replace it too.
 */
export function Title({ style, ...props }: TextProps) {
  const { f20 } = useFontStyle();
  return <Text role="heading" {...props} style={[styles.title, f20, style]} />;
}

/**
 * Merges styles as `Title` does, but has no role of its own.
 */
export function Paragraph({ style, ...props }: TextProps) {
  const { f18 } = useFontStyle();
  return <Text {...props} style={[styles.paragraph, f18, style]} />;
}

interface LinkLineProps {
  /** Plain words before the underlined ones. */
  lead?: string;
  /**
   * The underlined part; a press anywhere on the line counts, though.
   */
  text: string;
  centred?: boolean;
  onPress(): void;
}

/**
 * The underlined text is nested in the paragraph, so both parts wrap as one run and a line break
 * at the end of `lead` puts `text` on the next line.
 */
export const LinkLine = ({ lead, text, centred, onPress }: LinkLineProps) => (
  <TouchableOpacity role="button" hitSlop={8} onPress={onPress}>
    <Paragraph style={centred && styles.centred}>
      {lead}
      <Text style={styles.link}>{text}</Text>
    </Paragraph>
  </TouchableOpacity>
);

/** Word from the care team, in place of a page's usual content. */
export const Notice = ({ title }: { title: string }) => (
  <>
    <Illustration name="care_team.png" width="100%" height={170} style={styles.picture} />
    <Title style={styles.centred}>{title}</Title>
  </>
);

/**
 * `flexGrow` lets short content fill the page's height, which the order form needs to catch
 * presses below its last field.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: 16, padding: 20 },
  footer: { gap: 14, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  title: { color: Colors.title, fontWeight: 'bold' },
  paragraph: { color: Colors.bodyText },
  centred: { textAlign: 'center' },
  link: { color: Colors.mainText, textDecorationLine: 'underline' },
  picture: { marginTop: 16 },
});
