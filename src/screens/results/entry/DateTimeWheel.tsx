import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { tagOf } from '#/i18n/languages';
import { t, translator } from '#/i18n/translator';
import { WheelColumn } from './WheelColumn';

type Dayjs = ReturnType<typeof dayjs>;

const HOURS = ['12', '1', '2', '3', '4', '5', '6', '7', '8', '9', '10', '11'];
const MINUTES = Array.from({ length: 60 }, (_, minute) => String(minute).padStart(2, '0'));

interface DateTimeWheelProps {
  value: Date;
  minimumDate: Date;
  maximumDate: Date;
  /** Called with every change. A moment outside the bounds becomes the nearest one inside. */
  onChange: (date: Date) => void;
}

const dayNumber = (day: Dayjs, first: Dayjs) => Math.round(day.startOf('day').diff(first, 'day', true));

/** Date and time in one wheel. */
export function DateTimeWheel({ value, minimumDate, maximumDate, onChange }: DateTimeWheelProps) {
  const { f18 } = useFontStyle();
  const present = dayjs(value);
  const firstDay = dayjs(minimumDate).startOf('day');
  const language = tagOf(translator.locale);
  const dayFormat = new Intl.DateTimeFormat(language, { year: 'numeric', month: 'short', day: '2-digit' });
  const days = Array.from({ length: dayNumber(dayjs(maximumDate), firstDay) + 1 }, (_, index) =>
    dayFormat.format(firstDay.add(index, 'day').toDate()),
  );
  const hour = present.hour();

  // Several columns may be turned before the wheel is drawn anew.
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  }, [value]);
  const turn = (change: (time: Dayjs) => Dayjs) => {
    const moment = change(dayjs(latest.current)).second(0).millisecond(0).valueOf();
    latest.current = new Date(Math.min(Math.max(moment, minimumDate.getTime()), maximumDate.getTime()));
    onChange(latest.current);
  };

  const halves = (
    <WheelColumn
      label={t('AM/PM')}
      items={[t('Before noon'), t('After noon')]}
      share={1.3}
      chosen={hour < 12 ? 0 : 1}
      onChoose={(index) => turn((time) => time.hour((time.hour() % 12) + 12 * index))}
    />
  );
  const halfComesFirst = language.startsWith('zh');

  return (
    <View style={styles.wheel}>
      <View style={[styles.band, { height: f18.lineHeight + 14 }]} />
      <WheelColumn
        label={t('Date')}
        items={days}
        share={3.6}
        chosen={dayNumber(present, firstDay)}
        onChoose={(index) => turn((time) => firstDay.add(index, 'day').hour(time.hour()).minute(time.minute()))}
      />
      {halfComesFirst && halves}
      <WheelColumn
        label={t('Hours')}
        items={HOURS}
        chosen={hour % 12}
        onChoose={(index) => turn((time) => time.hour(index + (time.hour() < 12 ? 0 : 12)))}
      />
      <WheelColumn
        label={t('Minutes')}
        items={MINUTES}
        chosen={present.minute()}
        onChoose={(index) => turn((time) => time.minute(index))}
      />
      {!halfComesFirst && halves}
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12 },
  band: { position: 'absolute', left: 12, right: 12, borderRadius: 8, backgroundColor: Colors.background },
});
