import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { DateTimeWheel } from './DateTimeWheel';

interface DateTimePickerModalProps {
  manualTime: Date;
  selectManualTime: (date: Date) => void;
  hideModal: () => void;
}

/** The reading's time follows the wheel at once; "Done" only closes. */
export function DateTimePickerModal({ manualTime, selectManualTime, hideModal }: DateTimePickerModalProps) {
  const { f18, f20 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  const now = dayjs();
  return (
    <View style={[styles.panel, { paddingBottom: bottom }]}>
      <SpokenTitle>{t('Date')}</SpokenTitle>
      <View style={[styles.bar, { minHeight: Math.max(2 * f20.fontSize, 44) }]}>
        <TouchableOpacity role="button" hitSlop={10} onPress={hideModal}>
          <Text style={[styles.done, f18]}>{t('Done')}</Text>
        </TouchableOpacity>
      </View>
      <DateTimeWheel
        value={manualTime}
        minimumDate={now.subtract(6, 'month').toDate()}
        maximumDate={(isAndroid() ? now.add(1, 'day') : now).toDate()}
        onChange={selectManualTime}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { width: '100%', minHeight: 250, backgroundColor: 'white' },
  bar: { alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: 20, backgroundColor: 'rgb(250,250,250)' },
  done: { color: 'rgb(0,122,255)', fontWeight: 'bold' },
});
