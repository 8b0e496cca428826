import { type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';
import { createContext } from '#/lib/carriedContext';

/** Where a question is asked: on a page of the wizard, or on a card over the review page. */
export const QuestionPlace = createContext<{ onSkip: () => void } | 'card'>('card');

export const useIsOnCard = () => use(QuestionPlace) === 'card';

interface QuestionFrameProps {
  /** Key of a text. */
  title: string;
  /** Already translated. */
  secondLine?: string;
  /** The wizard goes on only then; a card also takes an empty answer. */
  isAnswered: boolean;
  skippable?: boolean;
  onDone: () => void;
  children: ReactNode;
}

/** The raised panel with a page's buttons. */
export function Footer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.footer, { paddingBottom: 16 + bottom }]}>{children}</View>;
}

/** Its texts keep their size, whatever the patient has chosen. */
export function QuestionFrame({ title, secondLine, isAnswered, skippable, onDone, children }: QuestionFrameProps) {
  const place = use(QuestionPlace);
  const body = (
    <>
      {secondLine ? <Text style={styles.secondLine}>{secondLine}</Text> : null}
      <View style={styles.controls}>{children}</View>
    </>
  );
  if (place === 'card') {
    return (
      <PopupCard
        title={t(title)}
        titleStyle={DefaultStyles.textHeader}
        buttons={[{ label: t('Done'), labelStyle: styles.next, onPress: onDone }]}
        style={styles.card}
      >
        {body}
      </PopupCard>
    );
  }
  return (
    <>
      <ScrollingContent
        style={styles.page}
        contentContainerStyle={styles.body}
        foot={
          <Footer>
            <PillButton label={t('Next')} labelStyle={styles.next} disabled={!isAnswered} onPress={onDone} />
            {skippable ? (
              <PillButton look="text" label={t('Skip')} labelStyle={DefaultStyles.textContext} onPress={place.onSkip} />
            ) : (
              <View style={styles.noSkip} />
            )}
          </Footer>
        }
      >
        <Text role="heading" style={DefaultStyles.textHeader}>
          {t(title)}
        </Text>
        {body}
      </ScrollingContent>
      <KeyboardSpacer />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  card: { flexShrink: 1 },
  body: { gap: 8, paddingHorizontal: 40, paddingVertical: 24 },
  secondLine: { ...DefaultStyles.textBlack, fontWeight: '400', textAlign: 'center' },
  controls: { alignSelf: 'stretch', gap: 16, marginTop: 12 },
  footer: {
    gap: 4,
    paddingTop: 24,
    paddingHorizontal: 40,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: 'white',
    boxShadow: `0 -2px 10px ${Colors.divider}`,
  },
  next: { fontSize: 20, lineHeight: 28 },
  noSkip: { height: 48 },
});
