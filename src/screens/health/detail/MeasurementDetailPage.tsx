import { type ComponentType, useEffect, useRef } from 'react';
import { isDischarged } from '#/auth/careStatus';
import { exitView, measurementWithConvertedUnitsSelector, setNoteField } from '#/measurement/form/measureFormSlice';
import { isReading, type PartialReading, shownReading } from '#/measurement/form/state';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { GroupRoute } from '#/navigation/routes';
import type { ScreenProps } from '#/navigation/screenProps';
import { NotSentHint, useNotSentIcon } from '#/screens/readings/notSentHint';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { isReadingGroup, type ReadingGroupName } from '#/vitals/measurementRecord';
import { BgDetailPage } from './BgDetailPage';
import { BpDetailPage } from './BpDetailPage';
import type { DetailPageProps } from './detailProps';
import { SpO2DetailPage, TemperatureDetailPage, WeightDetailPage } from './vitalDetailPages';

/** The icon stands beside the header's arrow. */
const ICON_LEFT = 75;

const PAGES: Record<ReadingGroupName, ComponentType<DetailPageProps>> = {
  BG: BgDetailPage,
  BP: BpDetailPage,
  HS: WeightDetailPage,
  PO: SpO2DetailPage,
  TM: TemperatureDetailPage,
};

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

/** All five detail routes: the page of the vital group whose reading the measure form holds for viewing. */
export function MeasurementDetailPage({ navigation, route }: ScreenProps<GroupRoute<'detail'>>) {
  const dispatch = useAppDispatch();
  const measurement = useAppState(measurementWithConvertedUnitsSelector);
  const units = useAppState((state) => state.unitSelection);
  const thresholds = useAppState(thresholdsWithConvertedUnitSelector);
  const noteField = useAppState((state) => state.measureForm.noteField);
  const isDischarge = useAppState(isDischarged);

  useNotSentIcon(navigation, measurement);
  const name = nameOf(measurement);
  const opened = useRef(name);
  useEffect(() => {
    if (navigation.isFocused()) opened.current = name;
  }, [navigation, name]);
  useEffect(() => () => dispatch(leaveReading(opened.current)), [dispatch]);

  const group = measurement.vitalGroup?.name;
  if (!isReading(measurement) || !isReadingGroup(group)) return null;
  const Page = PAGES[group];
  return (
    <>
      <Page
        group={group}
        measurement={measurement}
        units={units}
        thresholds={thresholds}
        noteField={noteField}
        isDischarge={isDischarge}
        viewShareData={route.params?.viewShareData === true}
        navigation={navigation}
      />
      <NotSentHint iconLeft={ICON_LEFT} />
    </>
  );
}
