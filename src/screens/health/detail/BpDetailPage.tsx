import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { Text } from '#/components/Text';
import { t } from '#/i18n/translator';
import { switchToBpMedication } from '#/measurement/measureFormSlice';
import { AnnotationRow } from '../../results/AnnotationRow';
import { ArrhythmiaPopup } from '../../results/ArrhythmiaPopup';
import { BpChart } from '../../results/BpChart';
import { BpStageBar } from '../../results/BpStageBar';
import { CardCarousel } from '../../results/CardCarousel';
import { DimmedModal } from '../../results/DimmedModal';
import { HeartbeatMarker } from '../../results/HeartbeatMarker';
import { notTakeAnySelector } from '../../results/takeMedicationsSlice';
import { VitalRow } from '../../results/VitalRow';
import { roundedText } from '../readingTexts';
import { DetailPageFrame, useEditTap } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

const ROWS = [
  { label: 'SYS', vital: 'systolic' },
  { label: 'DIA', vital: 'diastolic' },
  { label: 'PULSE', vital: 'heart_rate' },
] as const;

const medicationText = (hadMedicine: boolean, notTakeAny: boolean) => {
  if (hadMedicine) return t('Took medication');
  return t(notTakeAny ? "I'm not taking any" : 'Did not take medication');
};

export function BpDetailPage(detail: DetailPageProps) {
  const { measurement, units, thresholds, isDischarge } = detail;
  const { vitals, meta, measuredAt } = measurement;
  const hadMedicine = Boolean(measurement.hadMedicine);
  const dispatch = useAppDispatch();
  const notTakeAny = useAppState((state) => notTakeAnySelector(state, { measuredAt }));
  const [showPop, setShowPop] = useState(false);

  const editMedication = useEditTap(isDischarge)(() => {
    track(events.CLICK_MEDICATION_ON_BLOOD_PRESSURE_DETAIL_PAGE);
    dispatch(switchToBpMedication(measuredAt, 'measurement', 'Medication', hadMedicine));
  });
  const closeExplanation = () => {
    track(events.CLICK_ARRHYTHMIA_ICON_ON_BLOOD_PRESSURE_DETAIL_PAGE);
    setShowPop(false);
  };

  return (
    <>
      <DetailPageFrame
        detail={detail}
        contactEvent={events.CLICK_CONTACT_US_ON_BLOOD_PRESSURE_DETAIL_PAGE}
        rows={
          <AnnotationRow
            title="Medication"
            action="Edit"
            description={medicationText(hadMedicine, notTakeAny)}
            onPress={editMedication}
          />
        }
      >
        <CardCarousel peekAfter={150}>
          <View>
            <BpStageBar measurement={measurement} thresholds={thresholds} />
            {ROWS.map(({ label, vital }) => (
              <VitalRow
                key={vital}
                label={label}
                unit={units[vital]}
                marker={
                  vital === 'heart_rate' && (
                    <HeartbeatMarker arrhythmia={meta.arrhythmia} onExplain={() => setShowPop(true)} />
                  )
                }
              >
                <Text style={styles.value}>{roundedText(vitals[vital])}</Text>
              </VitalRow>
            ))}
          </View>
          <BpChart thresholds={thresholds} />
        </CardCarousel>
      </DetailPageFrame>
      <DimmedModal visible={showPop}>
        <ArrhythmiaPopup onClose={closeExplanation} />
      </DimmedModal>
    </>
  );
}

const styles = StyleSheet.create({
  value: { color: '#2D3238', fontSize: 44, lineHeight: 54, fontWeight: 'bold' },
});
