/*
 * Shows one blood pressure reading with its medication row, and explains an arrhythmia in a popup.
 * The cards open the popup through `onExplain` and the popup closes itself through `onClose`; both
 * only change `showPop`, which the modal follows.
 */
import { useState } from 'react';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { switchToBpMedication } from '#/measurement/form/measureFormSlice';
import { ArrhythmiaPopup } from '#/screens/readings/ArrhythmiaPopup';
import { MedicationRow } from '#/screens/readings/MedicationRow';
import { PressureCards } from '#/screens/readings/PressureCards';
import { useAppDispatch } from '#/store/useStore';
import { DetailPageFrame, useEditTap } from './DetailPageFrame';
import type { DetailPageProps } from './detailProps';

export function BpDetailPage(detail: DetailPageProps) {
  const { measurement, units, thresholds, isDischarge } = detail;
  const { vitals, meta, measuredAt } = measurement;
  // An answer that is missing counts as no, so the row and the form both get a real boolean.
  const hadMedicine = Boolean(measurement.hadMedicine);
  const dispatch = useAppDispatch();
  const [showPop, setShowPop] = useState(false);

  // `useEditTap` is a hook and must run on every render; only the function it returns takes the
  // handler. Tracking sits inside the handler, so it is recorded only when the wrapped handler
  // really runs.
  const editMedication = useEditTap(isDischarge)(() => {
    track(events.CLICK_MEDICATION_ON_BLOOD_PRESSURE_DETAIL_PAGE);
    // `measuredAt` and the present answer go along, so the medication field gets the same values
    // that the row shows.
    dispatch(switchToBpMedication(measuredAt, 'measurement', 'Medication', hadMedicine));
  });
  const closeExplanation = () => {
    track(events.CLICK_ARRHYTHMIA_ICON_ON_BLOOD_PRESSURE_DETAIL_PAGE);
    setShowPop(false);
  };

  // The modal stands beside the frame, not within it, so the frame's children are the cards alone.
  return (
    <>
      <DetailPageFrame
        detail={detail}
        rows={<MedicationRow measuredAt={measuredAt} hadMedicine={hadMedicine} onPress={editMedication} />}
      >
        <PressureCards
          peekAfter={150}
          vitals={vitals}
          units={units}
          thresholds={thresholds}
          arrhythmia={meta.arrhythmia}
          onExplain={() => setShowPop(true)}
        />
      </DetailPageFrame>
      <DimmedModal visible={showPop}>
        <ArrhythmiaPopup onClose={closeExplanation} />
      </DimmedModal>
    </>
  );
}
