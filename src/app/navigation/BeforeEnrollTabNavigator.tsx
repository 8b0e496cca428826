import {
  type BottomTabBarProps,
  type BottomTabHeaderProps,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { FONT_STYLES } from '#/components/theme/fontStyles';
import { t } from '#/i18n/translator';
import type { RouteParams } from '#/navigation/routes';
import { paramsOf } from '#/navigation/screenProps';
import { AccountForGPContainer } from '#/screens/onboarding/beforeEnrolment/AccountForGPContainer';
import { HistoryForGPContainer } from '#/screens/onboarding/beforeEnrolment/HistoryForGPContainer';
import { HomeForGPContainer } from '#/screens/onboarding/beforeEnrolment/HomeForGPContainer';
import { clinicOf } from '#/screens/onboarding/beforeEnrolment/parts';
import { useAppState } from '#/store/useStore';
import { optionsOf } from './MainTabs';
import { ThemeableTabBarFunctionality } from './ThemeableTabBarFunctionality';
import { tabLayout } from './tabLayout';

const LABELS = { ...FONT_STYLES.NORMAL, f18: { fontSize: 15, lineHeight: 20 } };

const ThemeableTabBarForGP = (props: BottomTabBarProps) => (
  <ThemeableTabBarFunctionality {...props} fontStyle={LABELS} />
);

function ClinicHeader({ route }: BottomTabHeaderProps) {
  const clinic = useAppState(clinicOf)?.brandedName;
  const title = paramsOf<'HomeForGP'>(route).title || (route.name === 'HomeForGP' && clinic);
  return <ThemeableHeader title={t(title || 'Orlix Halvora')} />;
}

const header = (props: BottomTabHeaderProps) => <ClinicHeader {...props} />;

const tab = (label: string, icon: string) => ({ ...optionsOf({ label, icon }), headerShown: true, header });

const Tabs = createBottomTabNavigator<Pick<RouteParams, 'HomeForGP' | 'HistoryForGP' | 'AccountForGP'>>();

/** The app of a patient without a programme. One that begins meanwhile leads on from every route named "…ForGP". */
export const BeforeEnrollTabNavigator = () => (
  <Tabs.Navigator screenLayout={tabLayout} tabBar={(props) => <ThemeableTabBarForGP {...props} />}>
    <Tabs.Screen name="HomeForGP" component={HomeForGPContainer} options={tab('Home', 'home')} />
    <Tabs.Screen name="HistoryForGP" component={HistoryForGPContainer} options={tab('History', 'gp_history')} />
    <Tabs.Screen name="AccountForGP" component={AccountForGPContainer} options={tab('Account', 'iconProfile')} />
  </Tabs.Navigator>
);
