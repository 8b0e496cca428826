/*
 * Shows a card with a looping picture of a code being filled in from a text message, a box to hide
 * the card in future, and an OK button. The box is reported to the parent as soon as it changes,
 * and OK only ends the tutorial, so the parent has to store the choice. The picture runs on its
 * own timer and takes no part in entering the real code.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { useIsSeen } from '#/components/dialogs/useIsSeen';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { LanguageKey } from '#/i18n/languages';
import { t, translator } from '#/i18n/translator';
import { CheckBox } from './TermsRow';

interface AutofillTutorialProps {
  /** Called with each change of the box. */
  onHideForever(hide: boolean): void;
  /**
   * Called by OK alone, without the state of the box, which `onHideForever` has already passed on.
   */
  onEnd(): void;
}

/** Shows how an iPhone offers the code of a text message above its keyboard. */
export function AutofillTutorial({ onHideForever, onEnd }: AutofillTutorialProps) {
  // Starts unchecked on each mounting, whatever was chosen before.
  const [hide, setHide] = useState(false);
  const mayToggle = useLeadingEdge(100);

  // A press that `mayToggle` turns down changes neither the box nor the parent.
  const toggle = () => {
    if (!mayToggle()) return;
    setHide(!hide);
    // `hide` still has its old value here, as `setHide` only affects the next render. Going from
    // false, both the box and the parent get true.
    onHideForever(!hide);
  };

  return (
    <View style={styles.card}>
      <SpokenTitle>{t('Enter your verification code')}</SpokenTitle>
      <AutofillPicture />
      <CheckBox checked={hide} label={t("Don't show me again")} onToggle={toggle} />
      <PillButton label={t('OK')} onPress={onEnd} />
    </View>
  );
}

/** What the phone itself writes over the code, in its languages. */
const FROM_MESSAGES: Partial<Record<LanguageKey, string>> = {
  es: 'De Mensajes',
  zh: '来自“信息”',
  'zh-Hans': '来自“信息”',
  'zh-Hant': '來自「訊息」',
};

/** No digits: patients would take them for their own. */
const CODE = '••••';
/**
 * In milliseconds; four steps make a round of 4.4 seconds.
 */
const STEP_TIME = 1100;
/** The suggestion appears, is tapped, and the boxes fill; then a pause. */
const STEPS = 4;

/**
 * Step 0 shows empty boxes, step 1 the suggestion under a finger, and steps 2 and 3 full boxes,
 * after which it starts over. There is one box for each character of `CODE`. A locale without an
 * entry in `FROM_MESSAGES` falls back to English.
 */
function AutofillPicture() {
  const [step, setStep] = useState(0);
  const isSeen = useIsSeen();
  // The timer runs only while the picture is seen, and the cleanup stops it on hiding or
  // unmounting. The step is kept, so the loop resumes where it paused.
  useEffect(() => {
    if (!isSeen) return;
    // Counts from the current step, since this closure outlives the render that made it; the
    // remainder turns 3 + 1 back into 0.
    const timer = setInterval(() => setStep((current) => (current + 1) % STEPS), STEP_TIME);
    return () => clearInterval(timer);
  }, [isSeen]);
  const filled = step >= 2;

  // Hidden from screen readers, which would otherwise read out a keyboard that can't be used.
  return (
    <View style={styles.picture} aria-hidden>
      <View style={styles.boxes}>
        {Array.from(CODE, (digit, place) => (
          <View key={place} style={[styles.box, filled && styles.filledBox]}>
            <Text style={styles.digit}>{filled ? digit : ''}</Text>
          </View>
        ))}
      </View>
      <View style={styles.keyboard}>
        <View style={[styles.suggestion, step === 1 && styles.tapped]}>
          <Text style={styles.origin}>{FROM_MESSAGES[translator.locale] ?? 'From Messages'}</Text>
          <Text style={styles.code}>{CODE}</Text>
          {step === 1 && <View style={styles.finger} />}
        </View>
        <View style={styles.keys}>
          {Array.from('123456789', (digit) => (
            <View key={digit} style={styles.key}>
              <Text style={styles.keyLabel}>{digit}</Text>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}

/**
 * The sizes fit together: the card leaves 300 − 2 × 20 = 260 for the picture, and three keys with
 * their gaps and padding take 3 × 76 + 2 × 6 + 12 = 252. A fourth key wouldn't fit, so the digits
 * wrap into rows of three. The finger is positioned absolutely so that its coming and going
 * doesn't shift the suggestion.
 */
const styles = StyleSheet.create({
  card: { width: 300, padding: 20, gap: 18, borderRadius: 16, backgroundColor: 'white', alignItems: 'flex-start' },
  picture: { alignSelf: 'stretch', borderRadius: 12, overflow: 'hidden', backgroundColor: '#F1F5FA' },
  boxes: { flexDirection: 'row', justifyContent: 'center', gap: 10, paddingVertical: 22 },
  box: {
    width: 36,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 7,
    borderColor: '#C4C8CC',
    backgroundColor: 'white',
  },
  filledBox: { borderColor: Colors.text },
  digit: { fontSize: 20, lineHeight: 26, color: Colors.text },
  keyboard: { backgroundColor: '#D3D7DD', paddingBottom: 8 },
  suggestion: { alignItems: 'center', paddingVertical: 6 },
  tapped: { backgroundColor: '#BAC1CA' },
  origin: { fontSize: 11, lineHeight: 14, color: Colors.title },
  code: { fontSize: 15, lineHeight: 19, fontWeight: 'bold', color: Colors.text },
  finger: {
    position: 'absolute',
    top: 12,
    width: 30,
    height: 30,
    borderRadius: 15,
    opacity: 0.35,
    backgroundColor: Colors.mainColor,
  },
  keys: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6, paddingHorizontal: 6 },
  key: { width: 76, paddingVertical: 5, alignItems: 'center', borderRadius: 5, backgroundColor: 'white' },
  keyLabel: { fontSize: 15, lineHeight: 19, color: Colors.text },
});
