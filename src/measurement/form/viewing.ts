import { nextTurn } from '#/lib/nextTurn';
import { isPageOpen } from '#/navigation/navService';
import { readingStage } from '#/navigation/readingPages';
import type { GroupRoute } from '#/navigation/routes';
import type { Action, AppState, PlainAction, Thunk } from '#/store/store';
import type { MeasurementRecord, VitalGroupName } from '#/vitals/measurementRecord';
import { actions as readingActions } from '../readings/state';
import { noneOf, submitAnnotations } from './annotations';
import { actions, app, isReading, type MeasureFormState } from './state';

/** A reading of the lists, or what a chat message tells of it. */
interface Reference {
  id?: string;
  tempId?: string;
  vitalGroup?: { name: VitalGroupName };
}

const groupOf = ({ measurements }: AppState, { vitalGroup }: Reference) => vitalGroup && measurements[vitalGroup.name];

const withTempId = (readings: MeasurementRecord[] = [], tempId?: string) =>
  readings.find((reading) => tempId && reading.tempId === tempId);

function findReading(state: AppState, reading: Reference) {
  const { measurements, offlineMeasurements } = groupOf(state, reading) ?? {};
  if (reading.id) return measurements?.find(({ id }) => id === reading.id);
  return withTempId(measurements, reading.tempId) ?? withTempId(offlineMeasurements, reading.tempId);
}

/** Opens the reading's detail page, if the lists still hold the reading. */
export const viewMeasurement =
  (reading: Reference): Thunk<void> =>
  (dispatch, getState) => {
    const measurement = findReading(getState(), reading);
    if (measurement) dispatch({ type: actions.VIEW_EXISTING_MEASUREMENT, measurement });
  };

/** A message may name the reading by the id that it had on this phone before its upload. */
function findShared(state: AppState, reading: Reference) {
  const { measurements, offlineMeasurements } = groupOf(state, reading) ?? {};
  const isNamed = ({ id, tempId }: MeasurementRecord) => id === reading.id || tempId === reading.id;
  return measurements?.find(isNamed) ?? withTempId(offlineMeasurements, reading.id);
}

/** Opens a reading that was shared in the chat. */
export const viewShareMeasurement =
  (reading: Reference, routeName: GroupRoute<'detail'> = 'BgMeasurementDetail'): Thunk<void> =>
  (dispatch, getState) => {
    const measurement = reading.id && findShared(getState(), reading);
    if (!measurement) return;
    dispatch({ type: actions.VIEW_EXISTING_SHARE_MEASUREMENT, measurement });
    nextTurn(() => app.navigation.navigate({ routeName, params: { viewShareData: true } }));
  };

export const exitView = (): PlainAction => ({ type: actions.EXIT_VIEW });

function viewed(
  state: MeasureFormState,
  field: 'existingMeasurementToShow' | 'sharedMeasurementToShow',
  measurement: MeasurementRecord,
): MeasureFormState {
  const { formMode, noneMedicationAndActivity, timePeriodSelected, answeredSoFar } = state;
  return {
    ...state,
    [field]: { ...measurement, noteField: measurement.meta.note ?? '' },
    viewShareData: field === 'sharedMeasurementToShow',
    formMode: 'view',
    answeredSoFar: formMode === 'view' ? answeredSoFar : { noneMedicationAndActivity, timePeriodSelected },
    noneMedicationAndActivity: noneOf(measurement),
    timePeriodSelected: true,
  };
}

/** Under the one that was looked at, a new reading may be on its way through its pages, or another one wait. */
function returnToReadingBelow(state: MeasureFormState): MeasureFormState {
  const { formMode, cachedNewMeasurement: taken, existingMeasurementToShow: waiting, answeredSoFar } = state;
  if (formMode !== 'view') return state;
  if (!isReading(taken) || !readingStage()) return { ...state, noneMedicationAndActivity: noneOf(waiting) };
  const noneMedicationAndActivity = Boolean(answeredSoFar?.noneMedicationAndActivity) && noneOf(taken);
  return { ...state, ...answeredSoFar, noneMedicationAndActivity, formMode: 'new' };
}

export function reduceViewing(state: MeasureFormState, action: Action): MeasureFormState {
  switch (action.type) {
    case actions.VIEW_EXISTING_MEASUREMENT: {
      // Under the chat another reading's page may wait for its end, and perhaps a note that is being written.
      const isCovering = isPageOpen((page) => page.endsWith('MeasurementDetail'));
      const field = isCovering ? 'sharedMeasurementToShow' : 'existingMeasurementToShow';
      return viewed(state, field, action.measurement);
    }
    case actions.VIEW_EXISTING_SHARE_MEASUREMENT:
      return viewed(state, 'sharedMeasurementToShow', action.measurement);
    case actions.EXIT_VIEW:
      action.asyncDispatch(submitAnnotations());
      return returnToReadingBelow({ ...state, viewShareData: false });
    default:
      return state;
  }
}

export const clickLogbookBox =
  (measurements: MeasurementRecord[] = []): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: readingActions.LOGBOOK_BOX_CLICKED, measurements });
    if (measurements.length === 1) dispatch(viewMeasurement(measurements[0]));
  };

export const shareSpecificDataToChat =
  (measurement: Partial<MeasurementRecord> = {}): Thunk<void> =>
  (dispatch) => {
    dispatch({ type: readingActions.SHARE_SPECIFIC_DATA, measurement });
    dispatch(viewMeasurement(measurement as MeasurementRecord));
  };
