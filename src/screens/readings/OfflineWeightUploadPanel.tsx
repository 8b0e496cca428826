import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_SKIP_ON_WEIGHT_OFFLINE_PAGE, CLICK_UPLOAD_ON_WEIGHT_OFFLINE_PAGE } from '#/analytics/events';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { useInput } from '#/components/inputs/useInput';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import {
  makeOfflineMeasurementsFromDeviceWithConvertedUnitSelectorRevise,
  uploadAllExceptDeselected,
} from '#/measurement/readings/deviceMemory';
import { makeNotSyncMeasurementSelector } from '#/measurement/readings/selectors';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { MeasurementRecord } from '#/vitals/measurementRecord';
import { format } from '#/vitals/units';

const WEIGHT = { vitalGroupName: 'HS' } as const;
const fromScale = makeOfflineMeasurementsFromDeviceWithConvertedUnitSelectorRevise();
const notUploaded = makeNotSyncMeasurementSelector();

const waitingWeights = (state: AppState) => fromScale(state, WEIGHT).newData;

/** Takes a reading in the patient's unit. */
export const weightText = ({ vitals: { weight = 0 } }: MeasurementRecord, unit: string) =>
  `${format(weight).autoUnit(unit).round()} ${unit}`;

interface OfflineWeightUploadPanelProps {
  /** By their `tempId`s. */
  deselected: ReturnType<typeof useInput<string[]>>;
  onUpload: () => void;
  onDismiss: () => void;
}

/** Others may have stood on the scale: the patient unticks what isn't theirs. */
function OfflineWeightUploadPanel({ onUpload, onDismiss, ...props }: OfflineWeightUploadPanelProps) {
  const dispatch = useAppDispatch();
  const weights = useAppState(waitingWeights);
  const unit = useAppState((state) => state.unitSelection.weight);
  const [deselected, setDeselected, latest] = props.deselected;

  const upload = () => {
    track(CLICK_UPLOAD_ON_WEIGHT_OFFLINE_PAGE);
    dispatch(uploadAllExceptDeselected('HS', latest()));
    onUpload();
  };
  const flip = (tempId: string) =>
    setDeselected(latest().includes(tempId) ? latest().filter((id) => id !== tempId) : [...latest(), tempId]);
  const skip = () => {
    track(CLICK_SKIP_ON_WEIGHT_OFFLINE_PAGE);
    onDismiss();
  };

  return (
    <PopupCard
      title={t('It looks like you have offline measurements data')}
      text={t('Please deselect the data that not from you')}
      buttons={[
        { label: t('Upload'), onPress: upload },
        { label: t('Skip for now'), onPress: skip, labelStyle: styles.link },
      ]}
    >
      <View style={styles.list}>
        {weights.map((reading) => {
          const { tempId = '', measuredAt } = reading;
          return (
            <ChoiceRow
              key={tempId}
              kind="checkbox"
              checked={!deselected.includes(tempId)}
              title={weightText(reading, unit)}
              subtitle={dayjs(measuredAt).format('L LT')}
              onPress={() => flip(tempId)}
            />
          );
        })}
      </View>
    </PopupCard>
  );
}

/**
 * The offer to upload what the scale has kept, as the pop-up of a page. Its success is told only once the back end has
 * every weight. `onClosed` follows "Skip for now" and "Got it".
 */
export function useScaleMemoryOffer(onClosed?: () => void) {
  const hasWeights = useAppState((state) => waitingWeights(state).length > 0);
  const isUploaded = useAppState((state) => !notUploaded(state, WEIGHT));
  const [step, setStep] = useState<'closed' | 'reminding' | 'uploading'>('closed');
  // The panel gives way to what the upload of a new weight has to say, and comes back.
  const deselected = useInput<string[]>([]);
  const close = () => {
    setStep('closed');
    onClosed?.();
  };

  const popup = () => {
    if (step === 'reminding' && hasWeights) {
      const upload = () => setStep('uploading');
      return <OfflineWeightUploadPanel deselected={deselected} onUpload={upload} onDismiss={close} />;
    }
    if (step !== 'uploading' || !isUploaded) return null;
    return (
      <PopupCard
        title={t('You have successfully uploaded your weight measurements')}
        text={t('To keep your data accurate')}
        buttons={[{ label: t('Got it'), onPress: close }]}
      />
    );
  };

  return { hasWeights, remind: () => setStep('reminding'), popup: popup() };
}

const styles = StyleSheet.create({
  list: { alignSelf: 'stretch' },
  link: { textDecorationLine: 'underline' },
});
