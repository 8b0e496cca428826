import { CommonActions } from '@react-navigation/routers';
import { dispatchNavAction, rootRoutes } from './navService';

export type LayoutRoute = 'Main' | 'MainFunctionality' | 'MainFunctionalityWithEducation' | 'BeforeEnrollPage';

/**
 * Leaves the signed-in patient with this one screen. Right after sign-in the patient's stack may not have mounted: it
 * then starts with the screen. In guest mode nothing happens, as every entry of patient mode chooses its layout anew.
 */
export function resetPatientStack(routeName: LayoutRoute) {
  const patientMode = rootRoutes().find(({ name }) => name === 'PatientMode');
  if (!patientMode) return;
  // Every load that finds no programme asks for these tabs: they don't slide in over themselves.
  const open = patientMode.state?.routes.map(({ name }) => name).join();
  if (routeName === 'BeforeEnrollPage' && open === routeName) return;
  const layout = { index: 0, routes: [{ name: routeName }] };
  const stack = patientMode.state?.key;
  if (stack) dispatchNavAction({ ...CommonActions.reset(layout), target: stack });
  else dispatchNavAction({ ...CommonActions.setParams({ state: layout }), source: patientMode.key });
}
