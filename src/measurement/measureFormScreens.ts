import { StackActions } from '@react-navigation/native';
import { nextTurn } from '#/app/nextTurn';
import type { PlainAction, Thunk } from '#/app/store';
import { actions, app, type MedicationAnswer } from './measureFormState';
import type { VitalGroup } from './measurementRecord';

const READING_ROUTES = /^(MeasureWith|MeasurementResult|Triage|BpMedication|MedicationAndActivities|TimePeriod)/;

/** Whether the route is one of those that a new reading goes through, from the device to its result. */
export const isReadingRoute = (routeName: string) => READING_ROUTES.test(routeName);

/** Puts a screen in the place of the present one, so that going back never returns there. */
export const replaceScreen = (routeName: string, params?: object) =>
  app.navigation.dispatch(StackActions.replace(routeName, params));

/** `BP` gives `Bp`, as the routes of the groups are named. */
export const routeSuffix = (name: string) => name.charAt(0) + name.slice(1).toLowerCase();

export const resultRoute = (group: VitalGroup | null) => `MeasurementResult${routeSuffix(group?.name ?? '')}`;

const open =
  (routeName: string, params: object): Thunk<void> =>
  () =>
    nextTurn(() => app.navigation.navigate({ routeName, params }));

export const goHome = () => nextTurn(() => app.navigation.navigate('Home'));

export const switchToNoteField = (title = 'Notes for myself') => open('NoteTextInput', { title });

/** `from` tells whose tags are edited: "measureform" stands for the new reading, anything else for a stored one. */
export const switchToMoodField = (from: string, title: string, params: object) =>
  open('MoodInput', { from, title, params });

export const switchToBpMedication = (
  measuredAt: number,
  from: string,
  title: string,
  hadMedicine: MedicationAnswer | null,
  firstEdit?: boolean,
) => open('BpMedication', { measuredAt, from, title, hadMedicine, firstEdit });

export const replaceWithTimePeriod = (): Thunk<void> => () => replaceScreen('TimePeriod', { firstEdit: true });

export const replaceWithMeasurementResult = (): Thunk<void> => (_dispatch, getState) =>
  replaceScreen(resultRoute(getState().measureForm.vitalGroup));

/** Leaves an annotation page. The page's navigation object isn't needed. */
export const switchToPreScreen = (_navigation?: unknown, firstEdit = false): PlainAction => ({
  type: actions.SWITCH_TO_PRE_SCREEN,
  firstEdit,
});
