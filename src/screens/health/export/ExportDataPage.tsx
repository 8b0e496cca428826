import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { useInput } from '#/components/inputs/useInput';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { LOG_BOOK_DF } from '#/lib/utilities';
import { dismissErrorMessage, exportAndShareSpecificData } from '#/measurement/export/exportReadings';
import type { ScreenProps } from '#/navigation/screenProps';
import { isAndroid } from '#/platform/os';
import { onHardwareBack } from '#/platform/phone';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { ExportDatePickerModal } from './ExportDatePickerModal';

const PERIODS = [
  { name: 'ONE_MONTH', label: '1 month', months: 1 },
  { name: 'THREE_MONTH', label: '3 months', months: 3 },
  { name: 'SIX_MONTH', label: '6 months', months: 6 },
  { name: 'ALL', label: 'All results' },
  { name: 'OTHER', label: 'Other' },
];

/** How far back the pickers go for a profile that doesn't tell since when it is there. */
const YEARS_BACK = 10;

function DateField({ label, time, onPress }: { label: string; time: number | undefined; onPress: () => void }) {
  const { f16 } = useFontStyle();
  return (
    <TouchableOpacity role="button" style={styles.date} onPress={onPress}>
      <Text style={[styles.dateLabel, f16]}>{t(label)}</Text>
      <Text style={[styles.dateValue, f16, !time && styles.dateLabel]}>
        {time ? dayjs(time).format(LOG_BOOK_DF) : '__ / __ / __'}
      </Text>
    </TouchableOpacity>
  );
}

function Outcome({ leave }: { leave: () => void }) {
  const dispatch = useAppDispatch();
  const errorMessage = useAppState((state) => state.measurements.errorMessage);
  const succeeded = useAppState((state) => state.measurements.shareSuccess === true) && !isAndroid();
  const dismiss = () => dispatch(dismissErrorMessage());
  // The next visit begins without the outcome of this one.
  useEffect(() => () => dispatch(dismissErrorMessage()), [dispatch]);

  const close = () => {
    track(events.CLICK_CLOSE_ON_EXPORT_SUCCESS_POP);
    dismiss();
  };
  const backToHealth = () => {
    track(events.CLICK_BACK_TO_HEALTH_ON_EXPORT_SUCCESS_POP);
    dismiss();
    leave();
  };
  return (
    <DimmedModal waitsForPage visible={errorMessage !== null || succeeded}>
      {errorMessage && <MessageModalBody {...errorMessage} onPress={dismiss} />}
      {!errorMessage && succeeded && (
        <PopupCard
          title={t('Your data has been exported')}
          buttons={[{ label: t('Back to Health page'), onPress: backToHealth }]}
          onClose={close}
        />
      )}
    </DimmedModal>
  );
}

/** In two steps: which vital groups, then of which time. */
export function ExportDataPage({ navigation }: ScreenProps<'ExportData'>) {
  const dispatch = useAppDispatch();
  const { f18 } = useFontStyle();
  const supported = useAppState((state) => state.measurements.supportedVitalGroups);
  const sharing = useAppState((state) => state.measurements.sharing);
  const registeredAt = useAppState((state) => state.userProfile.registeredAt);
  const [potentialVitals] = useState(() => supported.filter(({ name }) => name !== 'CGM'));
  const [selected, setSelected] = useState<VitalGroupName[]>([]);
  const [step, setStep] = useState<'vitals' | 'period'>('vitals');
  const [period, setPeriod, latestPeriod] = useInput<(typeof PERIODS)[number] | null>(null);
  const [dates, setDates] = useState<{ start?: number; end?: number }>({});
  const [picking, setPicking] = useState<{ date: keyof typeof dates; now: number } | null>(null);
  const list = useRef<ScrollView>(null);
  const isFirstBack = useLeadingEdge(100);

  const goBack = useEffectEvent(() => {
    if (!isFirstBack()) return;
    if (step === 'period') setStep('vitals');
    else navigation.goBack();
  });
  useEffect(() => {
    const handleBackPress = () => {
      if (!navigation.isFocused()) return false;
      goBack();
      return true;
    };
    navigation.setParams({ handleBackPress });
    return onHardwareBack(handleBackPress);
  }, [navigation]);

  const isOwnPeriod = period?.name === 'OTHER';
  useEffect(() => {
    if (!isOwnPeriod) return;
    const timer = setTimeout(() => list.current?.scrollToEnd(), 100);
    return () => clearTimeout(timer);
  }, [isOwnPeriod]);

  const next = () => {
    track(events.CLICK_NEXT_ON_EXPORT_PAGE);
    setStep('period');
  };
  const isWhole = (chosen: typeof period) =>
    chosen?.name === 'OTHER' ? Boolean(dates.start && dates.end) : chosen !== null;
  const exportData = () => {
    const chosen = latestPeriod();
    if (!chosen || !isWhole(chosen)) return;
    track(events.CLICK_EXPORT_ON_EXPORT_PAGE);
    const { name, months } = chosen;
    const usual = { start: months ? dayjs().subtract(months, 'month').valueOf() : 0, end: Date.now() };
    const { start = 0, end = 0 } = name === 'OTHER' ? dates : usual;
    const groups = potentialVitals.filter(({ name }) => selected.includes(name));
    void dispatch(exportAndShareSpecificData(groups, start, end));
  };
  const pick = (date: keyof typeof dates) => setPicking({ date, now: Date.now() });

  const vitalRows = potentialVitals.map(({ name, description }) => (
    <ChoiceRow
      key={name}
      kind="checkbox"
      title={t(description)}
      checked={selected.includes(name)}
      onPress={() =>
        setSelected((held) => (held.includes(name) ? held.filter((each) => each !== name) : [...held, name]))
      }
    />
  ));
  const periodRows = PERIODS.map((each) => (
    <ChoiceRow
      key={each.name}
      title={t(each.label)}
      checked={each === period}
      onPress={() => setPeriod(each === period ? null : each)}
    />
  ));

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <LoadingOverlay loading={sharing}>
        <ScrollView ref={list}>
          <Text role="heading" style={[styles.title, f18]}>
            {t(
              step === 'vitals'
                ? 'Please choose the measurement you want to export'
                : 'Please select the time period you want to export',
            )}
          </Text>
          {step === 'vitals' ? vitalRows : periodRows}
          {step === 'period' && isOwnPeriod && (
            <View style={styles.dates}>
              <DateField label="From" time={dates.start} onPress={() => pick('start')} />
              <View style={styles.dash} />
              <DateField label="To" time={dates.end} onPress={() => pick('end')} />
            </View>
          )}
        </ScrollView>
      </LoadingOverlay>
      {step === 'vitals' ? (
        <PillButton
          key="next"
          label={t('Next')}
          disabled={selected.length === 0}
          style={styles.button}
          onPress={next}
        />
      ) : (
        <PillButton
          key="export"
          label={t('Export')}
          disabled={!isWhole(period) || sharing}
          style={styles.button}
          onPress={exportData}
        />
      )}
      {picking && (
        <ExportDatePickerModal
          time={dates[picking.date] ?? picking.now}
          minTime={(registeredAt ? dayjs(registeredAt) : dayjs(picking.now).subtract(YEARS_BACK, 'year')).valueOf()}
          maxTime={(picking.date === 'start' && dates.end) || picking.now}
          onDateChange={(time) => setDates({ ...dates, [picking.date]: time })}
          hideModal={() => setPicking(null)}
        />
      )}
      <Outcome leave={() => navigation.goBack()} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  title: { padding: 20, color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  button: { marginHorizontal: 40, marginVertical: 20 },
  dates: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, padding: 20 },
  date: { flex: 1, gap: 4 },
  dateLabel: { color: Colors.secondaryText },
  dateValue: {
    paddingVertical: 9,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Colors.secondaryText,
    color: Colors.text,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  dash: { width: 12, height: 1, marginBottom: 21, backgroundColor: Colors.secondaryText },
});
