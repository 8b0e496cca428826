import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { CoachMark } from '#/components/hints/CoachMark';
import { ScrollView } from '#/components/ScrollView';
import { t } from '#/i18n/translator';
import { BottomSubmitBar } from '../BottomSubmitBar';
import { useHeldBack } from '../useHeldBack';

interface StepPageProps {
  /** Right after the reading "Next" leads on; later "Done" leads back. */
  firstEdit: boolean;
  /** Without an answer the button is grey, or isn't there. */
  button: 'ready' | 'inert' | 'hidden';
  /** The tour points at "Next". */
  pointsAtNext: boolean;
  onNext: () => void;
  onDone: () => void;
  children: ReactNode;
}

/** A question about a blood sugar. It is left through its own button only. */
export function StepPage({ firstEdit, button, pointsAtNext, onNext, onDone, children }: StepPageProps) {
  useHeldBack();
  return (
    <SafeAreaView edges={button === 'hidden' ? ['bottom'] : []} style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      {button !== 'hidden' && !firstEdit && <BottomSubmitBar title="Done" onPress={onDone} />}
      {button !== 'hidden' && firstEdit && (
        <SafeAreaView edges={['bottom']} style={styles.foot}>
          {pointsAtNext && <CoachMark text="BG_tutorial_8" />}
          <PillButton label={t('Next')} size="f20" disabled={button === 'inert'} style={styles.next} onPress={onNext} />
        </SafeAreaView>
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { paddingVertical: 16 },
  foot: { paddingHorizontal: 20 },
  next: { marginHorizontal: 20, marginTop: 4, marginBottom: 16 },
});
