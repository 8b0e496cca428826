/*
 * Shows the next visit on the home page and runs the dialogues around it: help by phone,
 * rescheduling, the answer to that, and the invitation to a screening. FollowedVisit follows the
 * clock and derives from the time left whether the visit can be started or has expired; CallRow
 * starts or resumes the call. VisitCard holds the dialogue state and shows one dialogue at a time
 * in a shared modal. The appointment and the rescheduleSent flag come from the home state, while
 * the open dialogue and the chosen slot are local.
 */
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_START_VIDEO_CALL_ON_HOME_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { Card } from '#/components/layout/Card';
import { DashedLine } from '#/components/layout/DashedLine';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { returnToMeeting } from '#/features/carePlan/joinVisit';
import { rescheduleMessage } from '#/features/carePlan/rescheduling';
import { rescheduleVisit } from '#/features/carePlan/videoMeetingSlice';
import type { ListedVisit } from '#/features/carePlan/visitList';
import { FIFTEEN_MINUTES, FIVE_MINUTES, reminderTextOf } from '#/features/carePlan/visitTiming';
import { sendMessage } from '#/features/chat/outgoingMessages';
import { t } from '#/i18n/translator';
import { isMeetingRunning } from '#/platform/meetingTypes';
import { isAndroid } from '#/platform/os';
import { useKeepAwake } from '#/platform/phone';
import { useChangeHomeState, useHomeState } from '#/screens/home/homeState';
import { SelfAssignmentInvitationPop } from '#/screens/home/popups/SelfAssignmentInvitationPop';
import { useCareTeamLink } from '#/screens/readings/useCareTeamLink';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { categoryToIcon, categoryToKind } from './categories';
import { HealthScreeningEntry, invitesToScreening, startScreening } from './HealthScreeningEntry';
import { IconLine } from './IconLine';
import { ReschedulePopup, RescheduleSuccessPopup, type Slot } from './ReschedulePopup';
import { SupportCallDialog } from './SupportCallDialog';
import { usePulse } from './usePulse';
import { useTimeLeft } from './useTimeLeft';

const TOOLTIP_TIME = 3000;

interface CallRowProps {
  /** The visit's time is near enough to start it. */
  active: boolean;
  /**
   * A meeting is running, so the button leads back to it instead of starting one.
   */
  onGoing: boolean;
  onHelp: () => void;
}

function CallRow({ active, onGoing, onHelp }: CallRowProps) {
  const change = useChangeHomeState();
  const [showsTooltip, setShowsTooltip] = useState(false);
  const opacity = usePulse(0, 0.1, 0.3);
  // There the meeting's own small window leads back to it.
  const isInert = onGoing && !isAndroid();
  // Where the button is inert it only reports the running meeting; elsewhere it offers to resume
  // it.
  const runningLabel = isInert ? `${t('Ongoing')}...` : t('Resume');

  // A running meeting is returned to directly; otherwise a flag in the home state asks for the
  // appointment popup, which isn't rendered here.
  const openAppointmentPop = () => (onGoing ? returnToMeeting() : change({ showAppointmentPop: true }));
  // The press is tracked even when it comes too early. For that case the button is greyed but not
  // disabled, since a disabled one couldn't explain itself with the tooltip.
  const start = () => {
    track(CLICK_START_VIDEO_CALL_ON_HOME_PAGE);
    if (active) openAppointmentPop();
    else setShowsTooltip(true);
  };

  // The halo comes before the button so that it is drawn behind it, and just its opacity is
  // animated.
  return (
    <View style={styles.callRow}>
      <View>
        <Animated.View style={[styles.halo, { opacity }]} />
        <PillButton
          compact
          size="f16"
          label={onGoing ? runningLabel : t('Start now')}
          icon={onGoing ? undefined : 'iconphone'}
          color={active ? undefined : Colors.disabledColor}
          disabled={isInert}
          onPress={start}
          style={styles.start}
        />
      </View>
      <IconLine color={Colors.mainColor} onPress={onHelp}>
        {t('Need help?')}
      </IconLine>
      {showsTooltip && (
        <AutoDisappear disappearTime={TOOLTIP_TIME} disappear={() => setShowsTooltip(false)}>
          <TutorialPromptBubble
            notShowButtons
            content={t('You can only start the visit 5 minutes before')}
            style={styles.tooltip}
          />
        </AutoDisappear>
      )}
    </View>
  );
}

interface FollowedVisitProps {
  visit: ListedVisit;
  onHelp: () => void;
  onReschedule: () => void;
}

/** The only part of the home page that follows the clock. */
function FollowedVisit({ visit, onHelp, onReschedule }: FollowedVisitProps) {
  useKeepAwake('VisitCard');
  const { f16 } = useFontStyle();
  const timeLeft = useTimeLeft(visit.appointmentAt);
  // The selector returns a boolean, so other changes to the meeting state don't render the card
  // again.
  const onGoing = useAppState((state) => isMeetingRunning(state.videoMeeting.meetingStatus));
  // There is no lower bound here: the visit stays active after its time has passed, when the time
  // left is negative. Four minutes before and ten minutes after the start it is active and not
  // expired.
  const active = timeLeft < FIVE_MINUTES;
  // Sixteen minutes after the start the visit is expired, unless its meeting is running: a call
  // that lasts longer must not lose its button to Reschedule.
  const expired = timeLeft < -FIFTEEN_MINUTES && !onGoing;
  const category = visit.category ?? '';
  const kind = `${t(categoryToKind[category] ?? 'Online Virtual Visit')}:  ${visit.participants}`;

  // Expiry changes several parts together: the warning appears, Reschedule takes the place of the
  // call row for a virtual visit, and isDue turns false, which removes the link to an unfiled
  // screening and leaves a filed one for viewing.
  return (
    <View style={styles.place}>
      {timeLeft > 0 && <Text style={[styles.notice, f16]}>{t('You have an upcoming appointment')}</Text>}
      <Card style={styles.card}>
        {expired && (
          <IconLine icon="information-outline" color={Colors.danger}>
            {t('Your visit is expired')}
          </IconLine>
        )}
        <IconLine strong icon="iconAppointment">
          {reminderTextOf(timeLeft, visit.appointmentAt)}
        </IconLine>
        <IconLine icon={categoryToIcon[category] ?? 'iconvirtual'}>{kind}</IconLine>
        <HealthScreeningEntry visit={visit} isDue={active && !expired} />
        <DashedLine />
        {category === 'PHONE' && <Text style={[styles.notice, f16]}>{t('PhoneMsgNotice')}</Text>}
        {category === 'VIRTUAL' &&
          (expired ? (
            <PillButton look="outlined" size="f16" label={t('Reschedule')} onPress={onReschedule} />
          ) : (
            <CallRow active={active} onGoing={onGoing} onHelp={onHelp} />
          ))}
      </Card>
    </View>
  );
}

/** The next visit on the home tab, with its dialogues. The answer to a rescheduling stays when the visit has gone. */
export function VisitCard() {
  const dispatch = useAppDispatch();
  const change = useChangeHomeState();
  const { appointment, rescheduleSent } = useHomeState();
  const clinicPhoneNumber = useAppState((state) => state.userProfile.allRoles?.[0]?.organization?.phone?.number);
  const [dialog, setDialog] = useState<{ name: 'help' | 'reschedule'; visitId: string }>();
  // Kept here and not in the popup, so that a choice survives closing and reopening it. A day is a
  // local midnight, so it counts as over from its very start: tomorrow's date is dropped by open
  // once that midnight has passed.
  const [slot, setSlot] = useState<Slot>({});
  // A dialogue is about one visit, and goes with it.
  const opened = dialog?.visitId === appointment?.id ? dialog?.name : undefined;
  // Set by accepting as well as by skipping. It isn't tied to a visit, so while the card stays
  // mounted there is no further invitation, not even for a later visit.
  const [wasInvited, setWasInvited] = useState(false);
  // The invitation waits until Home is the current route, so it doesn't open over another screen.
  const invites = useAppState(
    (state) =>
      state.navService.currentRouteName === 'Home' && appointment !== null && invitesToScreening(state, appointment),
  );
  // At most one dialogue is shown, in this order: the answer to a rescheduling, then what the
  // patient opened, then the invitation. If help is open while an invitation is due, the
  // invitation appears after help is closed. The value is false, never undefined, when there is
  // nothing to show, and the next line relies on that.
  const shown = rescheduleSent ? 'sent' : (opened ?? (invites && !wasInvited && 'invitation'));
  const visible = useDialogTurn(shown !== false);
  const open = (name: 'help' | 'reschedule') => {
    // A day that was chosen on another day may be over.
    if (slot.day !== undefined && slot.day <= Date.now()) setSlot({});
    // The visit's id is stored with the name, so that the dialogue no longer counts as open once
    // another visit takes its place.
    if (appointment) setDialog({ name, visitId: appointment.id });
  };
  // Reschedule on the card calls askCareTeam, not open: the hook gets the opening of the popup as
  // its callback, and the notice it returns has to be rendered below.
  const { askCareTeam, notice } = useCareTeamLink(() => open('reschedule'));
  // This return must stay after the last hook, because React needs the same hooks in the same
  // order on every render. With rescheduleSent set, the component goes on without a visit to show
  // the answer.
  if (!appointment && !rescheduleSent) return null;

  const close = () => setDialog(undefined);
  const acceptInvitation = () => {
    setWasInvited(true);
    if (appointment) startScreening(appointment.id);
  };
  // The answer is set first and doesn't wait for the outcome of the message. It hangs on
  // rescheduleSent and not on the visit, so it stays even if the appointment leaves the home state
  // afterwards.
  const send = (day: number, minutes: number) => {
    close();
    change({ rescheduleSent: true });
    dispatch(sendMessage(rescheduleMessage(day, minutes)));
    if (appointment) dispatch(rescheduleVisit(appointment.id));
  };

  // Only a clinic follow-up passes on the clinic's number; for other visits, or when the profile
  // has none, SupportCallDialog falls back to the support number.
  return (
    <>
      {appointment && <FollowedVisit visit={appointment} onHelp={() => open('help')} onReschedule={askCareTeam} />}
      {notice}
      <DimmedModal visible={visible}>
        {shown === 'sent' && <RescheduleSuccessPopup onClose={() => change({ rescheduleSent: false })} />}
        {shown === 'reschedule' && <ReschedulePopup slot={slot} onChoose={setSlot} onSend={send} onClose={close} />}
        {shown === 'help' && (
          <SupportCallDialog
            number={appointment?.type === 'CLINIC_FOLLOW_UP' ? clinicPhoneNumber : null}
            onClose={close}
          />
        )}
        {shown === 'invitation' && (
          <SelfAssignmentInvitationPop onStart={acceptInvitation} onSkip={() => setWasInvited(true)} />
        )}
      </DimmedModal>
    </>
  );
}

/**
 * The negative inset makes the halo reach 4 beyond the button on each side. The tooltip is
 * positioned absolutely, with its bottom at the top of the row, so it appears above the row
 * without pushing the card's content.
 */
const styles = StyleSheet.create({
  place: { gap: 10, paddingHorizontal: 16 },
  notice: { color: Colors.bodyText },
  card: { gap: 12 },
  callRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  halo: { position: 'absolute', inset: -4, borderRadius: 100, backgroundColor: Colors.mainColor },
  start: { paddingHorizontal: 18 },
  tooltip: { position: 'absolute', left: 0, right: 0, bottom: '100%', marginBottom: 10, padding: 12, borderRadius: 12 },
});
