/*
 * Signs a patient in, with username and password or with a code sent by text message. What is
 * typed and the progress of requests live in the `loginForm` slice; agreement to the terms and the
 * dialogs due are local. For a code, the path runs from the phone number through a confirmation to
 * the sending, then to the code boxes, where the last digit starts the check. The confirmation,
 * error, busy state and tutorial all go through one `ProgressModal`.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import {
  CLICK_NO_OPTION_ON_SEND_SMS_CODE_DIALOG,
  CLICK_OK_ON_SMS_AUTOFILL_TUTORIAL_PAGE,
  CLICK_PRIVACY_POLICY_ON_LOGIN_PAGE,
  CLICK_RESEND_BUTTON_ON_SMS_PAGE,
  CLICK_SEND_BUTTON_ON_SMS_PAGE,
  CLICK_TERMS_AND_CONDITIONS_ON_LOGIN_PAGE,
  CLICK_YES_OPTION_ON_SEND_SMS_CODE_DIALOG,
} from '#/analytics/events';
import { clearBlock, dismissErrorMessage, fieldChange } from '#/auth/loginFormSlice';
import { setHideLoginTutorial } from '#/auth/rememberMeSlice';
import { sendVerificationCode, submit, verifyVerificationCode } from '#/auth/signIn';
import { PillButton } from '#/components/buttons/PillButton';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { useInput } from '#/components/inputs/useInput';
import type { VerifyCodeInputHandle } from '#/components/inputs/VerifyCodeInput';
import { testTag } from '#/components/testTag';
import { t } from '#/i18n/translator';
import { isAndroid, isBrowser } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { AutofillTutorial } from './AutofillTutorial';
import { CodeEntry } from './CodeEntry';
import { ProgressModal } from './ProgressModal';
import { PhoneNumberField, SignInField } from './SignInParts';
import { TermsReminder, TermsRow } from './TermsRow';

/**
 * Sets both the number of boxes and the length at which the code is checked, so the two can't
 * disagree.
 */
const CODE_LENGTH = 4;
/** The keyboard opens only once the dialog has faded out. */
const MODAL_FADE = 400;

/** Made anew for each way of signing in: the terms are agreed to each time. */
export function LoginForm({ bySMS }: { bySMS: boolean }) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const form = useAppState((state) => state.loginForm);
  const { loginViaSMS, hideLoginTutorial } = useAppState((state) => state.rememberMe);
  // `hasAgreed` is a function, asked at the moment of a press, while `agreed` is for drawing.
  const [agreed, setAgreed, hasAgreed] = useInput(false);
  const [reminding, setReminding] = useState(false);
  const [confirming, setConfirming] = useState(false);
  const [tutorialDue, setTutorialDue] = useState(false);
  // Null as long as `CodeEntry` isn't mounted.
  const codeBoxes = useRef<VerifyCodeInputHandle>(null);
  // The password recovery works on the same slice, in front of this form.
  const inFront = useIsFocused();
  // A numeric expiry marks that a code is awaited. Behind another screen this is false, so the
  // code boxes are unmounted there; the typed code survives in the slice.
  const enteringCode = inFront && bySMS && typeof form.expiresAt === 'number';
  // Never true on Android, even when `tutorialDue` is set.
  const showsTutorial = tutorialDue && !isAndroid();

  // Does nothing if the boxes have gone by the time the delay is over.
  const openNumberPad = () => setTimeout(() => codeBoxes.current?.onTouchInput(), MODAL_FADE);

  // Wraps work into a press handler. Without agreement the work is dropped, not postponed: the
  // reminder appears and the patient has to press again.
  const ifAgreed = (work: () => void) => () => (hasAgreed() ? work() : setReminding(true));

  const pressLogin = ifAgreed(() => {
    // Checked here as well as on the button, because in a browser the Enter key in the password
    // field calls this directly.
    if (!form.submitDisabled) dispatch(submit());
    Keyboard.dismiss();
  });

  // Sending and resending both come through here, and nothing is sent until the dialog is
  // confirmed. `event` tells the two apart in the statistics.
  const askToSend = (event: string) => {
    track(event);
    setConfirming(true);
    Keyboard.dismiss();
  };
  const sendCode = () => {
    track(CLICK_YES_OPTION_ON_SEND_SMS_CODE_DIALOG);
    setConfirming(false);
    // Set before the code is sent, so the tutorial is already due while the request runs.
    setTutorialDue(!hideLoginTutorial);
    // Opens the number pad only if no tutorial will do so: with the tutorial hidden on an iPhone
    // it opens here, with the tutorial shown it waits for `endTutorial`, and on Android neither
    // opens it.
    const onSent = () => {
      if (hideLoginTutorial && !isAndroid()) openNumberPad();
    };
    void dispatch(sendVerificationCode(onSent));
  };
  // Clears the tutorial as well, so none appears when nothing has been sent.
  const cancelSending = () => {
    track(CLICK_NO_OPTION_ON_SEND_SMS_CODE_DIALOG);
    setConfirming(false);
    setTutorialDue(false);
  };
  // The pad was held back while the tutorial was due, so it is opened now.
  const endTutorial = () => {
    track(CLICK_OK_ON_SMS_AUTOFILL_TUTORIAL_PAGE);
    setTutorialDue(false);
    openNumberPad();
  };

  // The code is stored first because the check takes no argument and has to find it in the store.
  // With three digits it is only stored; the fourth starts the check without a button.
  const typeCode = (code: string) => {
    dispatch(fieldChange('verificationCode', code));
    if (code.length === CODE_LENGTH) void dispatch(verifyVerificationCode());
  };

  // Returns a handler, so it can be called while rendering without navigating.
  const openPage = (event: string, route: 'AppTermsAndConditions' | 'AppPrivacyPolicy') => () => {
    track(event);
    navigation.navigate(route);
  };
  // One element for both ways of signing in; at most one of the places that use it is drawn at a
  // time.
  const terms = (
    <TermsRow
      agreed={agreed}
      missing={reminding}
      onToggle={() => setAgreed(!agreed)}
      onOpenTerms={openPage(CLICK_TERMS_AND_CONDITIONS_ON_LOGIN_PAGE, 'AppTermsAndConditions')}
      onOpenPolicy={openPage(CLICK_PRIVACY_POLICY_ON_LOGIN_PAGE, 'AppPrivacyPolicy')}
    />
  );

  // Exactly one of the three parts shows: the password fields, the phone number, or the code
  // boxes. Errors and the busy state count only in front, since the password recovery writes to
  // the same slice and would otherwise raise this form's dialogs too. A password login shows
  // 'Please wait' on its button.
  return (
    <View>
      {!bySMS && (
        <View style={styles.fields}>
          <SignInField
            {...testTag('EDIT_USER_NAME', t('Username'))}
            svg="user"
            keyboardType="email-address"
            autoComplete="username"
            placeholder={t('Username')}
            value={form.username}
            onChangeText={(text) => dispatch(fieldChange('username', text))}
          />
          <SignInField
            {...testTag('EDIT_PW', t('Password'))}
            svg="password"
            type="password"
            autoComplete="current-password"
            placeholder={t('Password')}
            value={form.password}
            onChangeText={(text) => dispatch(fieldChange('password', text))}
            onSubmitEditing={isBrowser() ? pressLogin : undefined}
          />
          {terms}
          <PillButton
            {...testTag('BTN_LOGIN')}
            label={t(form.submitting ? 'Please wait' : 'Log in')}
            disabled={form.submitDisabled}
            onPress={pressLogin}
          />
        </View>
      )}
      {bySMS && !enteringCode && (
        <View style={styles.fields}>
          <PhoneNumberField
            value={form.phoneNumber}
            onChange={(phoneNumber) => dispatch(fieldChange('phoneNumber', phoneNumber))}
          />
          {terms}
          <PillButton
            label={t('Log in')}
            disabled={form.getCodeDisabled}
            onPress={ifAgreed(() => askToSend(CLICK_SEND_BUTTON_ON_SMS_PAGE))}
          />
        </View>
      )}
      {enteringCode && (
        <CodeEntry
          ref={codeBoxes}
          code={form.verificationCode}
          codeLength={CODE_LENGTH}
          expiresAt={form.expiresAt as number}
          isRetrieving={form.isRetrieving}
          receivedByItself={form.androidGetCodeStatus === 1}
          onChange={typeCode}
          onCountdownEnd={() => dispatch(clearBlock())}
          onResend={() => askToSend(CLICK_RESEND_BUTTON_ON_SMS_PAGE)}
        />
      )}
      <TermsReminder visible={reminding} onEnd={() => setReminding(false)} />
      <ProgressModal
        first={
          confirming && (
            <ConfirmModalBody
              title={t('Send Verification Code')}
              description={`${t('A text message with your code will be sent to the following phone number')}:\n${form.phoneNumber}`}
              negativeLabel={t('Cancel')}
              positiveLabel={t('OK')}
              onNegativePress={cancelSending}
              onPositivePress={sendCode}
            />
          )
        }
        error={inFront ? form.errorMessage : null}
        onDismissError={() => {
          // A tutorial about the code makes no sense after an error, so it is dropped along with
          // the message.
          setTutorialDue(false);
          dispatch(dismissErrorMessage());
        }}
        busy={inFront && (form.pending || (loginViaSMS && form.submitting))}
        last={
          showsTutorial && (
            <AutofillTutorial onHideForever={(hide) => dispatch(setHideLoginTutorial(hide))} onEnd={endTutorial} />
          )
        }
      />
    </View>
  );
}

/**
 * Spaces the fields, terms and button alike in both forms.
 */
const styles = StyleSheet.create({ fields: { gap: 18 } });
