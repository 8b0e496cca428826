import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { Pressable } from '#/components/Text';
import { t } from '#/i18n/translator';
import { hideModal, selectManualTime, selectPeriodOfTheDay } from '#/measurement/form/measureFormSlice';
import { useAppDispatch } from '#/store/useStore';
import { DateTimePickerModal } from './DateTimePickerModal';
import type { EntryPageProps } from './entryProps';
import { PeriodOfDayPicker } from './PeriodOfDayPicker';

interface EntryModalProps {
  entry: EntryPageProps;
  /** Why the typed values were refused, as keys for the translator. It goes before the pickers. */
  refusal: { title?: string; description: string } | null;
  onAccept: () => void;
}

/** The pop-ups of an entry page: one at a time, since a phone shows no more. */
export function EntryModal({ entry: { modal, manualTime, meta }, refusal, onAccept }: EntryModalProps) {
  const dispatch = useAppDispatch();
  const { height } = useWindowDimensions();
  const hide = () => dispatch(hideModal());
  const cardHeight = Math.round(height * 0.8);

  const content = (): ReactNode => {
    if (refusal) {
      return (
        <View style={styles.centre}>
          <MessageModalBody
            title={refusal.title && t(refusal.title)}
            description={t(refusal.description)}
            onPress={onAccept}
          />
        </View>
      );
    }
    if (modal === 'date-selection') {
      return (
        <DateTimePickerModal
          manualTime={manualTime}
          selectManualTime={(date) => dispatch(selectManualTime(date))}
          hideModal={hide}
        />
      );
    }
    if (modal === 'bg-meal-selection') {
      return (
        <View style={[styles.card, { maxHeight: cardHeight, marginBottom: height / 10 }]}>
          <PeriodOfDayPicker
            periodOfTheDay={meta.periodOfTheDay}
            selectPeriodOfTheDay={(code) => dispatch(selectPeriodOfTheDay(code))}
            hideModal={hide}
            maxHeight={cardHeight - 40}
          />
        </View>
      );
    }
    return null;
  };

  const closes = !refusal;
  return (
    <SafeModal transparent animationType="fade" visible={Boolean(refusal || modal)} onRequestClose={hide}>
      <View style={styles.place}>
        <Pressable
          accessible={false}
          style={[StyleSheet.absoluteFill, styles.backdrop]}
          disabled={!closes}
          onPress={hide}
        />
        {content()}
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  card: { minHeight: 300, marginHorizontal: 20, padding: 20, borderRadius: 10, backgroundColor: 'white' },
});
