import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { PlainPage } from '#/app/PlainPage';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { exitManualInput, setNoteField, vitalsWithConvertedUnitsSelector } from '#/measurement/measureFormSlice';
import type { ReadingGroupName } from '#/measurement/measurementRecord';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { ScreenProps } from '../screenProps';
import { BloodPressureManualEntryPage } from './BloodPressureManualEntryPage';
import type { EntryPageProps } from './entryProps';

const PAGES: { [N in ReadingGroupName]?: ComponentType<EntryPageProps> } = {
  BP: BloodPressureManualEntryPage,
};

/** All five routes for typing a reading in. Leaving without "Submit" keeps nothing. */
export function MeasurementManualContainer({ route }: ScreenProps<{ vitalName: ReadingGroupName }>) {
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
  if (!Page) return <PlainPage />;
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
