import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_CALL_SUPPORT_ON_RESET_PASSWORD_PAGE } from '#/analytics/events';
import { clearExpiresAt, dismissErrorMessage, fieldChange } from '#/auth/loginFormSlice';
import { updatePassword, verifyCode, verifyUserNamePhoneNumber } from '#/auth/passwordRecovery';
import { LoginHeaderBackButton } from '#/components/buttons/LoginHeaderBackButton';
import { TextLink } from '#/components/buttons/TextLink';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import type { VerifyCodeInputHandle } from '#/components/inputs/VerifyCodeInput';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { isAndroid } from '#/platform/os';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ProgressModal } from './ProgressModal';
import { IdentityStep, NewPasswordStep, RecoveryCodeStep } from './ResetPasswordSteps';
import { ResultDialog } from './ResultDialog';
import { SignInPage } from './SignInParts';

const TITLES = { 1: 'Verify your identity', 2: 'Enter your verification code', 3: 'Create a new password' };

/** A new password in three steps: who the patient is, the code of the text message, the password. */
export function ResetPasswordScreen() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const form = useAppState((state) => state.loginForm);
  const [progress, setProgress] = useState<1 | 2 | 3>(1);
  const [newPassword, setNewPassword] = useState('');
  const [resetSuccess, setResetSuccess] = useState(false);
  const [identityRefused, setIdentityRefused] = useState(false);
  const [retryTimes, setRetryTimes] = useState(0);
  const [codeRefused, setCodeRefused] = useState(false);
  const codeBoxes = useRef<VerifyCodeInputHandle>(null);
  const isFirstTap = useLeadingEdge(100);

  // Back only ends the wait for a new code.
  useEffect(
    () =>
      onHardwareBack(() => {
        dispatch(clearExpiresAt());
        return true;
      }),
    [dispatch],
  );

  const changePassword = (password: string) => {
    dispatch(fieldChange('password', password));
    if (!password.trim()) setNewPassword('');
  };

  const sendCode = () => {
    if (!isFirstTap()) return;
    const onSuccess = () => {
      setProgress(2);
      setIdentityRefused(false);
      setRetryTimes(0);
      if (!isAndroid()) codeBoxes.current?.onTouchInput();
      changePassword('');
    };
    const onFailure = () => {
      setIdentityRefused(true);
      setRetryTimes((times) => times + 1);
    };
    void dispatch(verifyUserNamePhoneNumber(onSuccess, onFailure));
    Keyboard.dismiss();
  };

  const checkCode = () => {
    if (!isFirstTap()) return;
    const onSuccess = () => {
      setProgress(3);
      setCodeRefused(false);
      dispatch(fieldChange('verificationCode', ''));
    };
    void dispatch(verifyCode(onSuccess, () => setCodeRefused(true)));
    Keyboard.dismiss();
  };

  const savePassword = () => {
    if (!isFirstTap()) return;
    void dispatch(updatePassword(() => setResetSuccess(true)));
    Keyboard.dismiss();
  };

  const leave = () => {
    if (!isFirstTap()) return;
    navigation.goBack();
    dispatch(clearExpiresAt());
    dispatch(fieldChange('verificationCode', ''));
    dispatch(fieldChange('password', ''));
  };
  const returnToSignIn = () => {
    leave();
    setResetSuccess(false);
    dispatch(fieldChange('phoneNumber', ''));
  };

  const pressCallSupport = () => {
    track(CLICK_CALL_SUPPORT_ON_RESET_PASSWORD_PAGE);
    callSupport();
  };

  return (
    <SignInPage
      // Each step begins at its top.
      key={progress}
      back={<LoginHeaderBackButton onPress={leave} />}
      title={t(TITLES[progress])}
      footer={<TextLink label={t('Call Support')} onPress={pressCallSupport} />}
    >
      {progress === 1 && (
        <IdentityStep
          form={form}
          refusals={identityRefused ? retryTimes : 0}
          onChange={(field, value) => {
            setIdentityRefused(false);
            dispatch(fieldChange(field, value));
          }}
          onSend={sendCode}
        />
      )}
      {progress === 2 && (
        <RecoveryCodeStep
          ref={codeBoxes}
          form={form}
          refused={codeRefused}
          onChange={(code) => {
            setCodeRefused(false);
            dispatch(fieldChange('verificationCode', code));
          }}
          onCountdownEnd={() => dispatch(clearExpiresAt())}
          onResend={sendCode}
          onContinue={checkCode}
        />
      )}
      {progress === 3 && (
        <NewPasswordStep
          password={form.password}
          confirmation={newPassword}
          onChangePassword={changePassword}
          onChangeConfirmation={setNewPassword}
          onConfirm={savePassword}
        />
      )}
      <ProgressModal
        error={form.errorMessage}
        onDismissError={() => dispatch(dismissErrorMessage())}
        busy={form.pending || form.submitting}
        last={
          resetSuccess && (
            <ResultDialog
              image="success.png"
              title={t('You have successfully reset your password')}
              type="RESET_PASSWORD"
              ctaTxt={t('Return to sign in')}
              onClick={returnToSignIn}
            />
          )
        }
      />
    </SignInPage>
  );
}
