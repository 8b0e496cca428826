// Run while the loading screen shows, so that the home tab only has to be drawn.
import '#/screens/home/HomePage';
import '../MainTabs';

export { GuestModeNavigator } from '../GuestMode';
export { PatientModeNavigator } from '../PatientModeNavigator';
