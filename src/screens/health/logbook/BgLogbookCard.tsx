import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from '#/components/Text';
import { t } from '#/i18n/translator';
import { type LogbookCell, makeLogbookMeasurementsWithConvertedUnitSelector } from '#/measurement/readings/logbook';
import { BG_JUDGEMENTS } from '#/screens/readings/judgement';
import { VITAL_GROUPS } from '#/screens/readings/readingTexts';
import { SummaryFrame } from '#/screens/readings/SummaryFrame';
import { useAppState } from '#/store/useStore';
import { DAY_PERIODS } from '#/vitals/dayPeriods';
import { DateBox, GRID_LINE, gridStyles, LogbookScheduleHeader, MISSED } from './grid';

const DAYS = 7;
/** Wide enough for a whole date. */
const DATE_WIDTH = 56;
const SIDES = 20;

function Box({ cell, width }: { cell: LogbookCell; width: number }) {
  const shown = cell.measurements.find(({ value }) => value);
  const ground = shown ? BG_JUDGEMENTS[shown.severity].color : cell.missedSchedule && MISSED.ground;
  return (
    <View style={[gridStyles.box, { width, backgroundColor: ground || 'white' }]}>
      {shown && <Text style={[gridStyles.value, styles.value]}>{shown.value}</Text>}
      {cell.missedSchedule && <Text style={gridStyles.missed}>{MISSED.text}</Text>}
    </View>
  );
}

/** The last week of the logbook, on the health tab. */
export function BgLogbookCard() {
  const [selectDays] = useState(makeLogbookMeasurementsWithConvertedUnitSelector);
  const days = useAppState(selectDays).slice(0, DAYS);
  const width = (useWindowDimensions().width - SIDES - DATE_WIDTH) / DAY_PERIODS.length;
  return (
    <SummaryFrame
      icon={VITAL_GROUPS.BG.icon}
      title={t('BLOOD SUGAR')}
      note={`(${t('LAST 7 DAYS')})`.replaceAll(' ', '\u00A0')}
    >
      <View style={styles.grid}>
        <LogbookScheduleHeader gridBoxWidth={width} dateWidth={DATE_WIDTH} />
        {days.map(({ MEASURE_DATE, cells }) => (
          <View key={MEASURE_DATE} style={[gridStyles.row, styles.day]}>
            <DateBox date={MEASURE_DATE} width={DATE_WIDTH} />
            {DAY_PERIODS.map((period) => (
              <Box key={period} cell={cells[period]} width={width} />
            ))}
          </View>
        ))}
      </View>
    </SummaryFrame>
  );
}

const styles = StyleSheet.create({
  grid: { marginTop: 8, marginHorizontal: -10, borderLeftWidth: 1, borderColor: GRID_LINE },
  day: { height: 35 },
  value: { fontSize: 14 },
});
