/*
 * Lets the patient choose a day and a time for another appointment and hands both to the caller.
 * The choice itself lives with the caller: it arrives as slot, and each pick goes out through
 * onChoose as a whole new slot. The popup's own state is which picker is open, and the days
 * offered. Its card shows both values in fields that open the pickers, and its button stays
 * disabled until both are set. RescheduleSuccessPopup is the separate answer that the caller shows
 * after sending.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track, tracked, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { Backdrop } from '#/components/dialogs/Backdrop';
import { ErrorMessagePopup } from '#/components/dialogs/ErrorMessagePopup';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { nextAvailableDates, offeredTimes, timeOn } from '#/features/carePlan/rescheduling';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { US_DF } from '#/lib/utilities';
import { WheelColumn } from '#/screens/results/entry/WheelColumn';
import { RescheduleDateList } from './RescheduleDateList';

/** What the patient has chosen so far: a local midnight, and the minutes after it. */
export interface Slot {
  day?: number;
  minutes?: number;
}

/** On a day without a change of the clocks. */
const timeText = (minutes: number) => timeOn(new Date(2001, 0, 1).getTime(), minutes).format('LT');

interface TimePickerProps {
  chosen?: number;
  onConfirm: (minutes: number) => void;
  onCancel: () => void;
}

/** Where the wheel starts: at the chosen time, else at the first one that is still to come today. */
function startOf(times: number[], chosen: number | undefined) {
  const now = dayjs();
  // The times must ascend, as the first match is taken. At 10:05 the current time counts as 605,
  // so with 600 and 630 on offer the wheel starts at 630. A chosen midnight is 0, which ?? keeps
  // where || would replace it with the current time.
  const index = times.findIndex((minutes) => minutes >= (chosen ?? 60 * now.hour() + now.minute()));
  // When every time is earlier, as may happen late in the evening, the wheel starts at the last
  // one.
  return index < 0 ? times.length - 1 : index;
}

/**
 * Turning the wheel changes just the local index; the caller hears of a time on Confirm, so Cancel
 * leaves the earlier choice as it was.
 */
function TimePicker({ chosen, onConfirm, onCancel }: TimePickerProps) {
  // Built once by the initializer, so that the index keeps pointing at the same time for as long
  // as the wheel is mounted.
  const [times] = useState(() => offeredTimes());
  const [index, setIndex] = useState(() => startOf(times, chosen));
  return (
    <View style={styles.picker}>
      <View style={styles.row}>
        <WheelColumn label={t('Time')} items={times.map(timeText)} chosen={index} onChoose={setIndex} />
      </View>
      <View style={styles.row}>
        <PillButton look="outlined" label={t('Cancel')} onPress={onCancel} style={styles.half} />
        <PillButton label={t('Confirm')} onPress={() => onConfirm(times[index])} style={styles.half} />
      </View>
    </View>
  );
}

interface FieldProps {
  caption: string;
  /**
   * False while nothing is chosen; the field then shows blank, and its spoken label is the caption
   * alone.
   */
  value: string | false;
  blank: string;
  onPress: () => void;
}

function Field({ caption, value, blank, onPress }: FieldProps) {
  const { f16 } = useFontStyle();
  return (
    <TouchableOpacity role="button" aria-label={value ? `${caption}: ${value}` : caption} onPress={onPress}>
      <Text style={[styles.caption, f16]}>{caption}</Text>
      <View style={DefaultStyles.dateTimeSelectorContainer}>
        <Text style={value ? DefaultStyles.activeDateTime : DefaultStyles.inactiveDateTime}>{value || blank}</Text>
      </View>
    </TouchableOpacity>
  );
}

interface ReschedulePopupProps {
  slot: Slot;
  onChoose: (slot: Slot) => void;
  onSend: (day: number, minutes: number) => void;
  onClose: () => void;
}

/** Fills a dimmed modal: the card, and over it the list of days or the wheel of times. */
export function ReschedulePopup({ slot: { day, minutes }, onChoose, onSend, onClose }: ReschedulePopupProps) {
  const { bottom } = useSafeAreaInsets();
  // The function itself is passed, so React calls it on the first render only and the offered days
  // stay the same while the popup is mounted.
  const [calendar] = useState(nextAvailableDates);
  // Undefined while neither picker is open, which also hides the modal.
  const [picker, setPicker] = useState<'date' | 'time'>();
  const closePicker = () => setPicker(undefined);
  // Compared with undefined because 0 minutes, midnight, is a valid choice that a plain truth test
  // would reject.
  const isComplete = day !== undefined && minutes !== undefined;

  // One tap on a day is enough: it closes the list at once, without a confirmation as for the
  // time. The minutes are passed along, since onChoose replaces the whole slot.
  const pickDay = (picked: number) => {
    closePicker();
    onChoose({ day: picked, minutes });
    trackWithProperties(events.EVENT_SELECT_VISIT_DATE, { selectedDate: dayjs(picked).format(US_DF) });
  };
  const pickTime = (picked: number) => {
    closePicker();
    onChoose({ day, minutes: picked });
    trackWithProperties(events.EVENT_SELECT_VISIT_TIME, { selectedTime: timeText(picked) });
  };
  const send = () => {
    track(events.CLICK_SEND_ON_RESCHEDULE_VISIT_POP);
    // The button is disabled until the slot is complete; the check also narrows day and minutes to
    // numbers for onSend.
    if (isComplete) onSend(day, minutes);
  };

  const dayText = day !== undefined && dayjs(day).format(US_DF);
  const minutesText = minutes !== undefined && timeText(minutes);
  const fields = () => (
    <View style={styles.fields}>
      <Field caption={t('Date')} value={dayText} blank="__ / __ / __" onPress={() => setPicker('date')} />
      <Field caption={t('Time')} value={minutesText} blank="__ : __" onPress={() => setPicker('time')} />
    </View>
  );

  return (
    <>
      <ErrorMessagePopup
        title={t('Select the time you want to reschedule to')}
        body={fields}
        labelText={t('Send')}
        disabled={!isComplete}
        onPress={send}
        onClose={tracked(events.CLICK_CLOSE_ON_RESCHEDULE_VISIT_POP, onClose)}
      />
      <SafeModal visible={picker !== undefined} onRequestClose={closePicker}>
        <Backdrop onPress={closePicker} />
        <View style={[styles.panel, { paddingBottom: bottom }]}>
          <SpokenTitle>{t(picker === 'date' ? 'Date' : 'Time')}</SpokenTitle>
          {picker === 'date' ? (
            <RescheduleDateList calendar={calendar} chosen={day} onPick={pickDay} />
          ) : (
            <TimePicker chosen={minutes} onConfirm={pickTime} onCancel={closePicker} />
          )}
        </View>
      </SafeModal>
    </>
  );
}

/**
 * The button and the closing both run onClose and differ only in the event that is tracked.
 */
export const RescheduleSuccessPopup = ({ onClose }: { onClose: () => void }) => (
  <ErrorMessagePopup
    title={t('Your message has been sent')}
    description={t('Your care team will reach out to you to confirm your Schedule')}
    labelText={t('Got it')}
    onPress={tracked(events.CLICK_GOT_IT_ON_RESCHEDULE_SUCCESS_POP, onClose)}
    onClose={tracked(events.CLICK_CLOSE_ON_RESCHEDULE_SUCCESS_POP, onClose)}
  />
);

const styles = StyleSheet.create({
  fields: { gap: 12 },
  caption: { marginBottom: 4, color: Colors.bodyText },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: 'white',
    boxShadow: '0 -2px 12px rgba(0,0,0,0.3)',
  },
  picker: { gap: 12, padding: 16 },
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1, paddingHorizontal: 4 },
});
