/*
 * Draws the boxes for a verification code with either a countdown or a resend button below them.
 * It holds no state of its own: the code and its expiry come from the parent, and typing, the end
 * of the countdown and resending are handed back to it.
 */
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { ResendCountdown } from '#/components/inputs/ResendCountdown';
import { VerifyCodeInput, type VerifyCodeInputHandle } from '#/components/inputs/VerifyCodeInput';
import { Text } from '#/components/Text';
import { DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface CodeEntryProps {
  /**
   * An ordinary prop, passed on to the input so that the parent can call its handle.
   */
  ref: Ref<VerifyCodeInputHandle>;
  code: string;
  codeLength: number;
  /**
   * Milliseconds since the epoch, as it is compared with `Date.now()`.
   */
  expiresAt: number;
  /** Android watches for the text message, */
  isRetrieving: boolean;
  /** and has picked the code up from its text message. */
  receivedByItself: boolean;
  onChange(code: string): void;
  onCountdownEnd(): void;
  onResend(): void;
}

export function CodeEntry(props: CodeEntryProps) {
  const { f16 } = useFontStyle();
  // Worked out only while rendering, so the passing of time alone doesn't bring up the button.
  // `onCountdownEnd` must make the parent render again. A time equal to now counts as over.
  const counting = props.expiresAt > Date.now();
  return (
    <View style={styles.entry}>
      <VerifyCodeInput
        ref={props.ref}
        verifyCode={props.code}
        verifyCodeLength={props.codeLength}
        onChangeText={props.onChange}
      />
      {counting ? (
        <>
          <ResendCountdown expiresAt={props.expiresAt} onTimeTick={props.onCountdownEnd} />
          {props.isRetrieving && (
            <Text role="status" style={[DefaultStyles.textContext, f16, styles.status]}>
              {t(props.receivedByItself ? 'Verifying and prepare for login' : 'Retrieving verification code')}
            </Text>
          )}
        </>
      ) : (
        <PillButton label={t('Resend code')} onPress={props.onResend} />
      )}
    </View>
  );
}

/**
 * The gap of 28 separates the boxes from whatever stands below them.
 */
const styles = StyleSheet.create({
  entry: { gap: 28, paddingTop: 12 },
  status: { textAlign: 'center' },
});
