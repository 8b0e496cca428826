import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CacheImage } from '#/components/CacheImage';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { useInput } from '#/components/inputs/useInput';
import { ScrollView } from '#/components/ScrollView';
import { Text, TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { closeEnrollOnlineClass } from '#/features/chat/chatSlice';
import type { ClassMessage } from '#/features/chat/messages';
import { onlineClassMessagesSelector } from '#/features/chat/onlineClassSelectors';
import {
  cancelKeepOnlineClassMessageModal,
  enrollClassSession,
  markClassMessage,
  setReceiveOnlineClassMessage,
} from '#/features/chat/onlineClassSlice';
import { editUserEmailAddress } from '#/features/settings/userProfileSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { emailValidator } from '#/lib/utilities';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ClassGuide } from './ClassGuide';

type ViewType =
  | 'VIEW_TYPE_INIT'
  | 'VIEW_TYPE_SIGN_UP_EMAIL'
  | 'VIEW_TYPE_SIGN_UP_SUCCESS'
  | 'VIEW_TYPE_SET_RECEIVE'
  | 'VIEW_TYPE_CHANGE_TIME';

interface CardProps {
  message: ClassMessage;
  address: ReturnType<typeof useInput<string>>;
}

function ClassCard({ message, address: [email, setEmail, latestEmail] }: CardProps) {
  const { subjectId = '', title, picture, classSessions, manual } = message;
  const dispatch = useAppDispatch();
  const { f16, f18 } = useFontStyle();
  const isCramped = useIsCramped();
  const submitting = useAppState(({ onlineClass }) => onlineClass.submittingClassSession);
  const current = useAppState(({ onlineClass }) => onlineClass.classMap[subjectId]?.enrolled?.sessionId);
  const [viewType, show] = useState<ViewType>(manual && message.enrolled ? 'VIEW_TYPE_CHANGE_TIME' : 'VIEW_TYPE_INIT');
  const [sessionId, choose, latestSession] = useInput(message.enrolled?.sessionId ?? '');
  const [receiveTurnOffChecked, setTurnOff, isTurnedOff] = useInput(false);
  const session = classSessions.find((each) => each.sessionId === sessionId);

  const step = (event: string, next: ViewType, properties?: Record<string, unknown>) => () => {
    if (properties) trackWithProperties(event, properties);
    else track(event);
    show(next);
  };
  const dismiss = () => {
    dispatch(markClassMessage(message));
    dispatch(manual ? closeEnrollOnlineClass() : cancelKeepOnlineClassMessageModal());
  };
  const submit = async (keepModal: boolean) => {
    // A change of time doesn't ask for the address, which may be missing.
    if (emailValidator(latestEmail())) void dispatch(editUserEmailAddress(latestEmail()));
    const latest = classSessions.find((each) => each.sessionId === latestSession());
    if (!latest) return;
    const outcome = await dispatch(enrollClassSession(latest, keepModal));
    // Until then the notice stays due: off line the pop-up would vanish with it, and nobody be signed up.
    if (outcome === 'taken') dispatch(markClassMessage(message));
    else if (outcome !== 'patientLeft' && !keepModal) SafeAlert.alert(t('Submit Failed'));
  };
  const submitLabel = t(submitting ? 'Please wait' : 'Submit');

  if (viewType === 'VIEW_TYPE_SET_RECEIVE') {
    const answer = () => {
      const sendOnlineClassNotice = isTurnedOff() ? 'OFF' : 'ON';
      trackWithProperties(events.CLICK_SUBMIT_ON_ONLINE_CLASS_POPUP_SETRECEIVE_VIEW, { sendOnlineClassNotice });
      void dispatch(setReceiveOnlineClassMessage(!isTurnedOff()));
      dismiss();
    };
    const back = step(events.CLICK_GOBACK_ON_ONLINE_CLASS_POPUP_SETRECEIVE_VIEW, 'VIEW_TYPE_INIT');
    return (
      <PopupCard
        key={viewType}
        title={t('No problem! You can always check class information on the “Education page”')}
        buttons={[
          { label: t(receiveTurnOffChecked ? 'Submit' : 'Close'), onPress: answer },
          { label: t('Go back'), onPress: back },
        ]}
      >
        <ClassGuide />
        <View style={styles.wide}>
          <ChoiceRow
            kind="checkbox"
            title={t('I don’t want to receive any future virtual class information.')}
            checked={receiveTurnOffChecked}
            onPress={() => setTurnOff(!receiveTurnOffChecked)}
            containerStyle={styles.choice}
          />
        </View>
      </PopupCard>
    );
  }

  const hasEnded = viewType === 'VIEW_TYPE_SIGN_UP_SUCCESS' && !submitting;
  if (hasEnded && current === sessionId) {
    const close = () => {
      track(events.CLICK_CLOSE_ON_ONLINE_CLASS_POPUP_SUCCESS_VIEW);
      dismiss();
    };
    const event = events.CLICK_CHANGE_TIME_ON_ONLINE_CLASS_POPUP_SUCCESS_VIEW;
    return (
      <PopupCard
        key={viewType}
        title={t("Great! You've successfully signed up for the virtual class at")}
        buttons={[
          { label: t('Close'), onPress: close },
          { label: t('Change time'), onPress: step(event, 'VIEW_TYPE_CHANGE_TIME', { subjectId }) },
        ]}
      >
        <Text style={[styles.time, f18]}>{dayjs(session?.startTime).format('llll')}</Text>
        <Text style={[styles.text, f16]}>
          {t('You can find the class information by tapping the virtual class icon the ”Education page”')}
        </Text>
        <ClassGuide />
      </PopupCard>
    );
  }

  if (viewType === 'VIEW_TYPE_SIGN_UP_EMAIL' || viewType === 'VIEW_TYPE_SIGN_UP_SUCCESS') {
    const signUp = () => {
      trackWithProperties(events.CLICK_SUBMIT_ON_ONLINE_CLASS_POPUP_EMAIL_VIEW, { email: latestEmail() });
      if (!manual) show('VIEW_TYPE_SIGN_UP_SUCCESS');
      void submit(!manual);
    };
    const back = step(events.CLICK_GOBACK_ON_ONLINE_CLASS_POPUP_EMAIL_VIEW, 'VIEW_TYPE_INIT');
    return (
      <PopupCard
        key="VIEW_TYPE_SIGN_UP_EMAIL"
        title={t('Great! We’ll send you an email with further steps')}
        text={t('Please type in your email below')}
        buttons={[
          { label: submitLabel, disabled: submitting || !emailValidator(email), onPress: signUp },
          { label: t('Go Back'), onPress: back },
        ]}
      >
        <TextInput
          aria-label={t('Email')}
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={128}
          returnKeyType="done"
          value={email}
          // Keyboards leave a blank behind an address that they have suggested.
          onChangeText={(text) => setEmail(text.trim())}
          onSubmitEditing={Keyboard.dismiss}
          style={[styles.field, f18]}
        />
        {hasEnded && (
          <Text role="alert" style={[styles.failure, f16]}>
            {t('Submit Failed')}
          </Text>
        )}
      </PopupCard>
    );
  }

  const close = () => {
    const event = message.enrolled
      ? events.CLICK_CLOSE_ON_ONLINE_CLASS_POPUP_CHANGE_TIME_VIEW
      : events.CLICK_CLOSE_ON_ONLINE_CLASS_POPUP_INIT_VIEW;
    trackWithProperties(event, { subjectId });
    dismiss();
  };
  const changeTime = () => {
    trackWithProperties(events.CLICK_SUBMIT_ON_ONLINE_CLASS_POPUP_CHANGE_TIME_VIEW, { subjectId });
    void submit(false);
  };
  const { CLICK_SING_UP_NOW_ON_ONLINE_CLASS_POPUP_INIT_VIEW, CLICK_NOT_INTERESTED_ON_ONLINE_CLASS_POPUP_INIT_VIEW } =
    events;
  const goOn = step(CLICK_SING_UP_NOW_ON_ONLINE_CLASS_POPUP_INIT_VIEW, 'VIEW_TYPE_SIGN_UP_EMAIL', {
    subjectId,
    sessionId,
  });
  const skip = step(CLICK_NOT_INTERESTED_ON_ONLINE_CLASS_POPUP_INIT_VIEW, 'VIEW_TYPE_SET_RECEIVE', { subjectId });
  const isInert = !session || submitting;
  return (
    <PopupCard
      key={viewType}
      title={title}
      onClose={close}
      buttons={
        viewType === 'VIEW_TYPE_CHANGE_TIME'
          ? [{ label: submitLabel, disabled: isInert || sessionId === current, onPress: changeTime }]
          : [
              { label: t('Sign up now'), disabled: isInert, onPress: goOn },
              !manual && { label: t('Skip this time'), onPress: skip },
            ]
      }
    >
      <ClassPicture picture={picture} />
      <ScrollView
        role="radiogroup"
        aria-label={title}
        nestedScrollEnabled
        style={[styles.wide, !isCramped && styles.sessions]}
      >
        {classSessions.map((each) => (
          <ChoiceRow
            key={each.sessionId}
            title={dayjs(each.startTime).format('llll')}
            checked={each === session}
            onPress={() => choose(each === session ? '' : each.sessionId)}
            containerStyle={styles.choice}
          />
        ))}
      </ScrollView>
    </PopupCard>
  );
}

/** On a short screen it leaves room for the sessions. */
function ClassPicture({ picture }: { picture: string | null }) {
  const { height } = useWindowDimensions();
  const size = Math.min(200, Math.max(64, height - 600));
  return picture ? (
    <CacheImage source={{ uri: picture }} resizeMode="contain" style={{ width: size, height: size }} />
  ) : (
    <AppLogo size={Math.min(size, 120)} />
  );
}

/** Signs the patient up for a class. During a sign-up it stays with its notice, although that counts as dealt with. */
export function OnlineClassPop({ message }: { message: ClassMessage | null }) {
  const dispatch = useAppDispatch();
  const isKept = useAppState(({ onlineClass }) => onlineClass.keepOnlineClassMessageModal);
  const known = useAppState(({ userProfile }) => userProfile.email) ?? '';
  const address = useInput(emailValidator(known) ? known : '');
  const [held, hold] = useState(message);
  if (message && message !== held && !(isKept && held)) hold(message);

  // What was to be kept has gone with the home tab.
  useEffect(() => void dispatch(cancelKeepOnlineClassMessageModal()), [dispatch]);
  return held && <ClassCard key={held.id} message={held} address={address} />;
}

/** For the home page: the notice that is due. */
export const ClassNoticePopup = () => <OnlineClassPop message={useAppState(onlineClassMessagesSelector)} />;

const styles = StyleSheet.create({
  wide: { alignSelf: 'stretch' },
  sessions: { maxHeight: 180 },
  choice: { paddingHorizontal: 0, paddingVertical: 4, minHeight: 48 },
  time: { color: Colors.mainColor, fontWeight: 'bold', textAlign: 'center' },
  text: { color: Colors.bodyText, textAlign: 'center' },
  field: {
    alignSelf: 'stretch',
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Colors.secondaryText,
    color: Colors.text,
  },
  failure: { color: Colors.danger, fontWeight: 'bold' },
});
