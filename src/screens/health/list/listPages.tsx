import { type ComponentType, useEffect, useState } from 'react';
import { nextTurn } from '#/app/nextTurn';
import type { Thunk } from '#/app/store';
import { useAppDispatch, useAppState } from '#/app/useStore';
import {
  VITAL_GROUP_BG,
  VITAL_GROUP_BP,
  VITAL_GROUP_HS,
  VITAL_GROUP_PO,
  VITAL_GROUP_TM,
} from '#/devices/knowledgeBase';
import { heightInMetres } from '#/measurement/measureFormSelectors';
import { viewMeasurement } from '#/measurement/measureFormSlice';
import type { ReadingGroupName, VitalGroup } from '#/measurement/measurementRecord';
import { makeMeasurementsWithConvertedUnitSelector } from '#/measurement/measurementSelectors';
import { loadMeasurements, loadMore } from '#/measurement/measurementsLoading';
import { exitLogbook, selectTimePeriod, selectView } from '#/measurement/measurementsView';
import { thresholdsWithConvertedUnitSelector } from '#/measurement/thresholdsSlice';
import {
  BgTrendChartContainer,
  BpTrendChartContainer,
  SpO2TrendChartContainer,
  TemperatureTrendChartContainer,
  WeightTrendChartContainer,
} from '../charts/trendChartContainers';
import { MeasurementList } from './MeasurementList';

interface ListContainerProps {
  vitalGroup: VitalGroup<ReadingGroupName>;
  Chart: ComponentType;
}

function MeasurementListContainer({ vitalGroup, Chart }: ListContainerProps) {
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

  useEffect(() => () => nextTurn(() => dispatch(exitLogbook(name))), [dispatch, name]);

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

/** Without the logbook the page shows its list from the start. */
export function BgMeasurementListPage() {
  const dispatch = useAppDispatch();
  useEffect(() => dispatch(selectView('LIST')), [dispatch]);
  return <MeasurementListContainer vitalGroup={VITAL_GROUP_BG} Chart={BgTrendChartContainer} />;
}
