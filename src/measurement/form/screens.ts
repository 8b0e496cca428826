import { nextTurn } from '#/lib/nextTurn';
import { replaceScreen } from '#/navigation/navService';
import { groupRoutes, type NavigationTarget, type RouteParams } from '#/navigation/routes';
import type { PlainAction, Thunk } from '#/store/store';
import { isReadingGroup, type VitalGroup } from '#/vitals/measurementRecord';
import { actions, app, type MedicationAnswer } from './state';

/** A group without a result page leads home. */
export const resultRoute = (group: VitalGroup | null) =>
  group && isReadingGroup(group.name) ? groupRoutes(group.name).result : 'Home';

const open =
  (target: NavigationTarget): Thunk<void> =>
  () =>
    nextTurn(() => app.navigation.navigate(target));

export const goHome = () => nextTurn(() => app.navigation.navigate('Home'));

export const switchToNoteField = (title = 'Notes for myself') =>
  open({ routeName: 'NoteTextInput', params: { title } });

/** `from` tells whose tags are edited: "measureform" stands for the new reading, anything else for a stored one. */
export const switchToMoodField = (from: string, title: string, params: RouteParams['MoodInput']['params']) =>
  open({ routeName: 'MoodInput', params: { from, title, params } });

export const switchToBpMedication = (
  measuredAt: number,
  from: string,
  title: string,
  hadMedicine: MedicationAnswer | null,
  firstEdit?: boolean,
) => open({ routeName: 'BpMedication', params: { measuredAt, from, title, hadMedicine, firstEdit } });

export const replaceWithTimePeriod = (): Thunk<void> => () =>
  replaceScreen({ routeName: 'TimePeriod', params: { firstEdit: true } });

export const replaceWithMeasurementResult = (): Thunk<void> => (_dispatch, getState) =>
  replaceScreen(resultRoute(getState().measureForm.vitalGroup));

/** Leaves an annotation page. The page's navigation object isn't needed. */
export const switchToPreScreen = (_navigation?: unknown, firstEdit = false): PlainAction => ({
  type: actions.SWITCH_TO_PRE_SCREEN,
  firstEdit,
});
