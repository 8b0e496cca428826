import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LoginFormState } from '#/auth/loginFormSlice';
import { isGoodPassword, PASSWORD_REQUIREMENTS } from '#/auth/passwordRules';
import { PillButton } from '#/components/buttons/PillButton';
import { TextLink } from '#/components/buttons/TextLink';
import { Icon } from '#/components/icons/Icon';
import { ResendCountdown } from '#/components/inputs/ResendCountdown';
import { VerifyCodeInput, type VerifyCodeInputHandle } from '#/components/inputs/VerifyCodeInput';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { isNonBlankString } from '#/lib/utilities';
import { PhoneNumberField, SignInField, WARNING_COLOR, Warning } from './SignInParts';

const CODE_LENGTH = 4;
/** From this refusal on, typing again is no help. */
const REFUSALS_BEFORE_SUPPORT = 3;

interface IdentityStepProps {
  form: LoginFormState;
  /** How often the back end has refused; 0 again as soon as a field is edited. */
  refusals: number;
  onChange(field: 'username' | 'phoneNumber', value: string): void;
  onSend(): void;
}

export function IdentityStep({ form, refusals, onChange, onSend }: IdentityStepProps) {
  const { f16 } = useFontStyle();
  const disabled = !isNonBlankString(form.username) || form.getCodeDisabled;
  return (
    <View style={styles.step}>
      <Text style={[DefaultStyles.textContext, f16]}>{t('Enter your username and mobile number for Halvora')}</Text>
      <SignInField
        svg="user"
        keyboardType="email-address"
        autoComplete="username"
        placeholder={t('Username')}
        aria-label={t('Username')}
        defaultValue={form.username}
        onChangeText={(text) => onChange('username', text)}
      />
      <PhoneNumberField
        value={form.phoneNumber}
        onChange={(phoneNumber) => onChange('phoneNumber', phoneNumber)}
        onSubmitEditing={disabled ? undefined : onSend}
      />
      {refusals > 0 && (
        <Warning>
          {t(
            refusals < REFUSALS_BEFORE_SUPPORT
              ? 'The username or phone number does not match our records,re-enter'
              : 'The username or phone number does not match our records, Call Support for help',
          )}
        </Warning>
      )}
      <PillButton label={t('Send verification code')} disabled={disabled} onPress={onSend} />
    </View>
  );
}

interface RecoveryCodeStepProps {
  ref: Ref<VerifyCodeInputHandle>;
  form: LoginFormState;
  refused: boolean;
  onChange(code: string): void;
  onCountdownEnd(): void;
  onResend(): void;
  onContinue(): void;
}

export function RecoveryCodeStep(props: RecoveryCodeStepProps) {
  const { phoneNumber, verificationCode, expiresAt } = props.form;
  const { f16 } = useFontStyle();
  const waiting = typeof expiresAt === 'number' && expiresAt > Date.now();
  return (
    <View style={styles.step}>
      <Text style={[DefaultStyles.textContext, f16]}>
        {t('We sent a verification code to')}
        {'\n'}
        <Text style={styles.bold}>{`+1 ${phoneNumber}`}</Text>
      </Text>
      <VerifyCodeInput
        ref={props.ref}
        verifyCode={verificationCode}
        verifyCodeLength={CODE_LENGTH}
        onChangeText={props.onChange}
      />
      {props.refused && <Warning>{t('The code you entered is invalid or expired')}</Warning>}
      <PillButton label={t('Continue')} disabled={verificationCode.length !== CODE_LENGTH} onPress={props.onContinue} />
      <TextLink
        label={t('Resend code')}
        labelStyle={waiting && styles.waiting}
        disabled={waiting}
        onPress={props.onResend}
        style={styles.resend}
      >
        {waiting && <ResendCountdown short expiresAt={expiresAt} onTimeTick={props.onCountdownEnd} />}
      </TextLink>
    </View>
  );
}

interface NewPasswordStepProps {
  password: string;
  confirmation: string;
  onChangePassword(password: string): void;
  onChangeConfirmation(confirmation: string): void;
  onConfirm(): void;
}

export function NewPasswordStep(props: NewPasswordStepProps) {
  const { password, confirmation, onChangePassword, onChangeConfirmation, onConfirm } = props;
  const { f14, f16 } = useFontStyle();
  const isGood = isGoodPassword(password);
  const differs = isNonBlankString(confirmation) && !password.startsWith(confirmation);
  const warned = differs && { borderColor: WARNING_COLOR };
  const heading = [DefaultStyles.textContext, f14, styles.heading];
  const stateOf = (isMet: (password: string) => boolean) => {
    if (!isNonBlankString(password)) return 'untried';
    return isMet(password) ? 'met' : 'unmet';
  };
  return (
    <View style={styles.step}>
      <View>
        <Text style={heading}>{t('Create password')}</Text>
        <SignInField
          svg="password"
          type="password"
          autoComplete="new-password"
          placeholder={t('Password')}
          aria-label={t('Create password')}
          defaultValue={password}
          containerStyle={warned}
          onChangeText={onChangePassword}
        />
      </View>
      <View>
        <Text style={heading}>{t('Confirm new password')}</Text>
        <SignInField
          svg="password"
          type="password"
          autoComplete="new-password"
          placeholder={t('Password')}
          aria-label={t('Confirm new password')}
          value={confirmation}
          editable={isGood}
          containerStyle={[!isGood && styles.locked, warned]}
          onChangeText={onChangeConfirmation}
        />
      </View>
      {differs && <Warning>{t('The passwords you entered do not match')}</Warning>}
      <View style={styles.requirements}>
        <Text style={[DefaultStyles.textTitle, f16]}>{`${t('Your new password must have')}:`}</Text>
        {PASSWORD_REQUIREMENTS.map(({ text, isMet }) => (
          <View key={text} style={styles.requirement}>
            <Icon {...SIGNS[stateOf(isMet)]} size={f14.lineHeight} style={styles.sign} />
            <Text style={[DefaultStyles.textContext, f14, styles.requirementText]}>{t(text)}</Text>
          </View>
        ))}
      </View>
      <PillButton label={t('Confirm password')} disabled={!isGood || confirmation !== password} onPress={onConfirm} />
    </View>
  );
}

const SIGNS = {
  untried: { name: 'check-circle-outline', color: '#A9B1B9' },
  met: { name: 'check-circle', color: '#3FA66B' },
  unmet: { name: 'close-circle', color: WARNING_COLOR },
};

const styles = StyleSheet.create({
  step: { gap: 18 },
  bold: { fontWeight: 'bold', color: Colors.text },
  resend: { alignSelf: 'center' },
  waiting: { color: Colors.secondaryText },
  heading: { marginBottom: 6, marginLeft: 4 },
  locked: { opacity: 0.55 },
  requirements: { gap: 10, padding: 16, borderRadius: 12, backgroundColor: '#F4F6F8' },
  requirement: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sign: { flexShrink: 0 },
  requirementText: { flexShrink: 1 },
});
