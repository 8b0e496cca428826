import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { switchToBpMedication } from '#/measurement/measureFormSlice';
import { AnnotationRow } from '../../results/AnnotationRow';
import { ArrhythmiaPopup } from '../../results/ArrhythmiaPopup';
import { BpChart } from '../../results/BpChart';
import { CardCarousel } from '../../results/CardCarousel';
import { DimmedModal } from '../../results/DimmedModal';
import { medicationText, PressureValues } from '../../results/PressureValues';
import { notTakeAnySelector } from '../../results/takeMedicationsSlice';
import { DetailPageFrame, useEditTap } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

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
          <PressureValues
            vitals={vitals}
            units={units}
            thresholds={thresholds}
            arrhythmia={meta.arrhythmia}
            onExplain={() => setShowPop(true)}
          />
          <BpChart thresholds={thresholds} />
        </CardCarousel>
      </DetailPageFrame>
      <DimmedModal visible={showPop}>
        <ArrhythmiaPopup onClose={closeExplanation} />
      </DimmedModal>
    </>
  );
}
