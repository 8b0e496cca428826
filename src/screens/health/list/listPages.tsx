import { type ComponentType, useEffect, useState } from 'react';
import { nextTurn } from '#/lib/nextTurn';
import { viewMeasurement } from '#/measurement/form/measureFormSlice';
import { heightInMetres } from '#/measurement/form/selectors';
import { loadMeasurements, loadMore } from '#/measurement/readings/loading';
import { makeMeasurementsWithConvertedUnitSelector } from '#/measurement/readings/selectors';
import { exitLogbook, selectTimePeriod } from '#/measurement/readings/view';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import type { Thunk } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { ReadingGroupName, VitalGroup } from '#/vitals/measurementRecord';
import { VITAL_GROUP_BG, VITAL_GROUP_BP, VITAL_GROUP_HS, VITAL_GROUP_PO, VITAL_GROUP_TM } from '#/vitals/vitalGroups';
import {
  BgTrendChartContainer,
  BpTrendChartContainer,
  SpO2TrendChartContainer,
  TemperatureTrendChartContainer,
  WeightTrendChartContainer,
} from '../charts/trendChartContainers';
import { Logbook } from '../logbook/Logbook';
import { MeasurementList } from './MeasurementList';

interface ListContainerProps {
  vitalGroup: VitalGroup<ReadingGroupName>;
  Chart: ComponentType;
}

function ReadingList({ vitalGroup, Chart }: ListContainerProps) {
  const { name } = vitalGroup;
  const dispatch = useAppDispatch();
  const [selectReadings] = useState(makeMeasurementsWithConvertedUnitSelector);
  const measurements = useAppState((state) =>
    selectReadings(state, { vitalGroupName: name, height: heightInMetres(state) }),
  );
  const { lastLoadTime, loading, loadError, loadingMore, loadMoreError } = useAppState(
    (state) => state.measurements[name],
  );
  const later = (work: Thunk) => nextTurn(() => void dispatch(work));

  return (
    <MeasurementList
      measurements={measurements}
      vitalGroup={vitalGroup}
      lastLoadTime={lastLoadTime}
      loading={loading}
      loadError={loadError}
      loadingMore={loadingMore}
      loadMoreError={loadMoreError}
      preferredUnits={useAppState((state) => state.unitSelection)}
      thresholds={useAppState(thresholdsWithConvertedUnitSelector)}
      isConnected={useAppState((state) => state.netInfo.isConnected)}
      timePeriod={useAppState((state) => state.measurements.timePeriod)}
      ListHeaderComponent={Chart}
      loadMeasurements={(force) => later(loadMeasurements(name, force))}
      loadMore={() => later(loadMore(name))}
      viewMeasurement={(measurement) => dispatch(viewMeasurement(measurement))}
      selectTimePeriod={(period) => later(selectTimePeriod(name, period))}
    />
  );
}

/** Blood sugars open as a logbook. */
function MeasurementListContainer(props: ListContainerProps) {
  const { name } = props.vitalGroup;
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.measurements.viewType);
  useEffect(() => () => nextTurn(() => dispatch(exitLogbook(name))), [dispatch, name]);
  return name === 'BG' && viewType === 'LOGBOOK' ? <Logbook /> : <ReadingList {...props} />;
}

export const BpMeasurementListPage = () => (
  <MeasurementListContainer vitalGroup={VITAL_GROUP_BP} Chart={BpTrendChartContainer} />
);

export const HsMeasurementListPage = () => (
  <MeasurementListContainer vitalGroup={VITAL_GROUP_HS} Chart={WeightTrendChartContainer} />
);

export const PoMeasurementListPage = () => (
  <MeasurementListContainer vitalGroup={VITAL_GROUP_PO} Chart={SpO2TrendChartContainer} />
);

export const TmMeasurementListPage = () => (
  <MeasurementListContainer vitalGroup={VITAL_GROUP_TM} Chart={TemperatureTrendChartContainer} />
);

export const BgMeasurementListPage = () => (
  <MeasurementListContainer vitalGroup={VITAL_GROUP_BG} Chart={BgTrendChartContainer} />
);
