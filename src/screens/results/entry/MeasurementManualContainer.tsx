import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { exitManualInput, setNoteField, vitalsWithConvertedUnitsSelector } from '#/measurement/form/measureFormSlice';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { GroupRoute } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { ReadingGroupName } from '#/vitals/measurementRecord';
import { BloodOxygenManualEntryPage } from './BloodOxygenManualEntryPage';
import { BloodPressureManualEntryPage } from './BloodPressureManualEntryPage';
import { BloodSugarManualEntryPage } from './BloodSugarManualEntryPage';
import type { EntryPageProps } from './entryProps';
import { TemperatureManualEntryPage } from './TemperatureManualEntryPage';
import { WeightManualEntryPage } from './WeightManualEntryPage';

const PAGES: Record<ReadingGroupName, ComponentType<EntryPageProps>> = {
  BG: BloodSugarManualEntryPage,
  BP: BloodPressureManualEntryPage,
  HS: WeightManualEntryPage,
  PO: BloodOxygenManualEntryPage,
  TM: TemperatureManualEntryPage,
};

/** All five routes for typing a reading in. Leaving without "Submit" keeps nothing. */
export function MeasurementManualContainer({ route }: ScreenProps<GroupRoute<'entry'>>) {
  const dispatch = useAppDispatch();
  const form = useAppState((state) => state.measureForm);
  const vitals = useAppState((state) => vitalsWithConvertedUnitsSelector(state, { manualInput: true }));
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const [tempId] = useState(form.tempId);

  const leave = useEffectEvent(() => {
    dispatch(setNoteField(null));
    dispatch(exitManualInput(tempId));
  });
  useEffect(() => () => leave(), []);

  const group = route.params?.vitalName;
  const Page = group && PAGES[group];
  if (!Page) return null;
  return (
    <Page
      {...form}
      group={group}
      vitals={vitals}
      units={units}
      thresholds={thresholds}
      manualTime={new Date(form.measuredAt ?? Date.now())}
    />
  );
}
