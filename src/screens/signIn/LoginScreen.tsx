import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_CALL_SUPPORT_ON_LOGIN_PAGE, CLICK_FORGET_PASSWORD_ON_LOGIN_PAGE } from '#/analytics/events';
import { clearExpiresAt, fieldChange } from '#/auth/loginFormSlice';
import { toggleLoginViaSMS } from '#/auth/rememberMeSlice';
import { LoginHeaderBackButton } from '#/components/buttons/LoginHeaderBackButton';
import { TextLink } from '#/components/buttons/TextLink';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { LoginForm } from './LoginForm';
import { SignInPage } from './SignInParts';

export function LoginScreen() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { expiresAt, submitting } = useAppState((state) => state.loginForm);
  const { loginViaSMS, isLoanerPhone } = useAppState((state) => state.rememberMe);
  const bySMS = loginViaSMS && !isLoanerPhone;
  const inFront = useIsFocused();
  const enteringCode = inFront && bySMS && typeof expiresAt === 'number';

  const leaveCodeEntry = () => {
    dispatch(clearExpiresAt());
    dispatch(fieldChange('verificationCode', ''));
  };

  const pressBack = useEffectEvent(() => {
    // The page in front has its own way back.
    if (!inFront) return false;
    leaveCodeEntry();
    return true;
  });
  useEffect(() => onHardwareBack(() => pressBack()), []);

  const switchWay = () => {
    if (!submitting) dispatch(toggleLoginViaSMS());
  };
  const forgetPassword = () => {
    trackWithProperties(CLICK_FORGET_PASSWORD_ON_LOGIN_PAGE, { loginViaSMS });
    leaveCodeEntry();
    navigation.navigate('ResetPassword');
  };
  const pressCallSupport = () => {
    trackWithProperties(CLICK_CALL_SUPPORT_ON_LOGIN_PAGE, { loginViaSMS });
    callSupport();
  };

  return (
    <SignInPage
      back={enteringCode && <LoginHeaderBackButton onPress={leaveCodeEntry} />}
      title={t(bySMS ? 'Log in via Mobile Number' : 'Log in via password')}
      footer={
        <>
          <TextLink label={t('Forget Password')} onPress={forgetPassword} style={styles.help} />
          <View style={styles.bar} />
          <TextLink label={t('Call Support')} onPress={pressCallSupport} style={styles.help} />
        </>
      }
    >
      <LoginForm key={String(bySMS)} bySMS={bySMS} />
      {bySMS && !enteringCode && (
        <TextLink
          {...testTag('TXT_SWITCH_PW')}
          label={t('Login via password')}
          onPress={switchWay}
          style={styles.switch}
        />
      )}
      {!bySMS && !isLoanerPhone && (
        <TextLink
          {...testTag('TXT_SWITCH_SMS')}
          label={t('Log in via Mobile Number')}
          onPress={switchWay}
          style={styles.switch}
        />
      )}
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  switch: { alignSelf: 'center', marginTop: 24 },
  help: { flex: 1, justifyContent: 'center' },
  bar: { width: 1, backgroundColor: '#C4C8CC', marginHorizontal: 12 },
});
