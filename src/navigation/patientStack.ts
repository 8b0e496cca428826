import { CommonActions } from '@react-navigation/routers';
import { dispatchNavAction, rootRoutes } from './navService';
import { readingStage } from './readingPages';

export type LayoutRoute = 'Main' | 'MainFunctionality' | 'MainFunctionalityWithEducation' | 'BeforeEnrollPage';

/**
 * Leaves the signed-in patient with this one screen, and the pages of a reading over it. Right after sign-in the
 * patient's stack may not have mounted: it then starts with the screen. In guest mode nothing happens, as every entry of
 * patient mode chooses its layout anew.
 */
export function resetPatientStack(routeName: LayoutRoute) {
  const patientMode = rootRoutes().find(({ name }) => name === 'PatientMode');
  if (!patientMode) return;
  // Every load that finds no programme asks for these tabs: what is read over them, such as a message, stays open.
  if (routeName === 'BeforeEnrollPage' && patientMode.state?.routes[0].name === routeName) return;
  // One that has waited for the sign-in may have opened before the layout was known.
  const pages = readingStage() ? (patientMode.state?.routes.slice(1) ?? []) : [];
  const kept = pages.map(({ key, name, params }) => ({ key, name, params }));
  const layout = { index: kept.length, routes: [{ name: routeName }, ...kept] };
  const stack = patientMode.state?.key;
  if (stack) dispatchNavAction({ ...CommonActions.reset(layout), target: stack });
  else dispatchNavAction({ ...CommonActions.setParams({ state: layout }), source: patientMode.key });
}
