import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { WheelColumn } from '#/screens/results/entry/WheelColumn';

interface ExportDatePickerModalProps {
  /** All in milliseconds. */
  time: number;
  minTime: number;
  maxTime: number;
  onDateChange: (time: number) => void;
  hideModal: () => void;
}

const numbersFrom = (first: number, length: number) => Array.from({ length }, (_, index) => String(first + index));

/** Picks a day of the phone's own calendar. One outside the bounds becomes the nearest one inside. */
export function ExportDatePickerModal({ time, minTime, maxTime, onDateChange, hideModal }: ExportDatePickerModalProps) {
  const [picked, setPicked] = useState(time);
  const allowed = (wanted: number) => Math.min(Math.max(wanted, minTime), maxTime);
  const day = dayjs(allowed(picked));
  const pick = (wanted: typeof day) => setPicked(allowed(wanted.valueOf()));
  const firstYear = dayjs(Math.min(minTime, maxTime)).year();
  const confirm = () => {
    onDateChange(day.valueOf());
    hideModal();
  };

  return (
    <BottomSheet
      visible
      onClose={hideModal}
      footer={
        <>
          <PillButton label={t('Confirm')} onPress={confirm} />
          <PillButton label={t('Cancel')} look="text" onPress={hideModal} />
        </>
      }
    >
      <SpokenTitle>{t('Date')}</SpokenTitle>
      <View style={styles.wheel}>
        <WheelColumn
          label={t('Month')}
          share={2}
          items={Array.from({ length: 12 }, (_, month) => t(day.month(month).format('MMMM')))}
          chosen={day.month()}
          onChoose={(month) => pick(day.month(month))}
        />
        <WheelColumn
          label={t('Day')}
          items={numbersFrom(1, day.daysInMonth())}
          chosen={day.date() - 1}
          onChoose={(index) => pick(day.date(index + 1))}
        />
        <WheelColumn
          label={t('Year')}
          items={numbersFrom(firstYear, dayjs(maxTime).year() - firstYear + 1)}
          chosen={day.year() - firstYear}
          onChoose={(index) => pick(day.year(firstYear + index))}
        />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ wheel: { flexDirection: 'row', paddingHorizontal: 12 } });
