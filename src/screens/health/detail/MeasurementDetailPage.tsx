import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import type { Thunk } from '#/app/store';
import { useAppDispatch, useAppState } from '#/app/useStore';
import { exitView, measurementWithConvertedUnitsSelector, setNoteField } from '#/measurement/measureFormSlice';
import { isReading, type PartialReading, shownReading } from '#/measurement/measureFormState';
import type { VitalGroupName } from '#/measurement/measurementRecord';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import { isDischarged } from '../../carePlan/careStatus';
import { BpDetailPage } from './BpDetailPage';
import type { DetailPageProps } from './detailProps';
import { NotSentHint, useNotSentIcon } from './notSentHint';

const PAGES: { [N in VitalGroupName]?: ComponentType<DetailPageProps> } = { BP: BpDetailPage };

/** The phone's own name of a reading outlives its upload. */
const nameOf = ({ tempId, id }: PartialReading) => tempId ?? id;

/** Hands the edits over. The screen may close late, when another reading is shown already: that one is left alone. */
const leaveReading =
  (name: string | undefined): Thunk<void> =>
  (dispatch, getState) => {
    if (nameOf(shownReading(getState().measureForm)) !== name) return;
    dispatch(setNoteField(null));
    dispatch(exitView());
  };

interface MeasurementDetailPageProps {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

/** All five detail routes: the page of the vital group whose reading the measure form holds for viewing. */
export function MeasurementDetailPage({ navigation, route }: MeasurementDetailPageProps) {
  const dispatch = useAppDispatch();
  const measurement = useAppState(measurementWithConvertedUnitsSelector);
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const noteField = useAppState((state) => state.measureForm.noteField);
  const isDischarge = useAppState(isDischarged);

  useNotSentIcon({ navigation, route }, Boolean(measurement.resultId));
  const [name] = useState(nameOf(measurement));
  useEffect(() => () => dispatch(leaveReading(name)), [dispatch, name]);

  const Page = isReading(measurement) && PAGES[measurement.vitalGroup.name];
  if (!Page) return null;
  return (
    <>
      <Page
        measurement={measurement}
        units={units}
        thresholds={thresholds}
        noteField={noteField}
        isDischarge={isDischarge}
        viewShareData={Boolean((route.params as { viewShareData?: boolean } | undefined)?.viewShareData)}
        navigation={navigation}
      />
      <NotSentHint />
    </>
  );
}
