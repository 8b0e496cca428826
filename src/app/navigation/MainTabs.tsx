import {
  type BottomTabBarProps,
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';
import { track } from '#/analytics/client';
import { CLICK_EXPORT_ON_HEALTH_PAGE, CLICK_SAVED_ICON_ON_EDUCATION_PAGE } from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { HeaderIconButton, HeaderTextButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { ThemeableTabBar } from '#/components/bars/ThemeableTabBar';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { hasRewards } from '#/features/home/popupConditions';
import { t } from '#/i18n/translator';
import { hideTabBarModal, navigate, showTabBarModal } from '#/navigation/navService';
import { useAppState } from '#/store/useStore';
import * as areas from './areas';
import { TabBarMenuContainer } from './TabBarMenuContainer';
import { ThemeableTabBarFunctionality } from './ThemeableTabBarFunctionality';
import { TabPart, tabLayout } from './tabLayout';

const pressExport = () => {
  track(CLICK_EXPORT_ON_HEALTH_PAGE);
  navigate('ExportData');
};

const pressSaved = () => {
  track(CLICK_SAVED_ICON_ON_EDUCATION_PAGE);
  navigate('SavedArticles');
};

interface Tab {
  label: string;
  icon: string;
  /** Loads the screen when the tab is first opened. */
  screen: () => ComponentType;
  header?: () => React.ReactNode;
}

/** A tab is the same in every layout that has it. */
const TABS = {
  Home: {
    label: 'Home',
    icon: 'home',
    screen: () => (require('#/screens/home/HomePage') as typeof import('#/screens/home/HomePage')).HomePage,
  },
  Health: {
    label: 'Health',
    icon: 'health',
    screen: areas.health.screen((pages) => pages.HealthPage),
    header: () => (
      <ThemeableHeader title={t('Health')} headerRight={<HeaderTextButton label="Export" onPress={pressExport} />} />
    ),
  },
  Education: {
    label: 'Education',
    icon: 'education',
    screen: areas.education.screen((pages) => pages.EducationPage),
    header: () => (
      <ThemeableHeader
        title={t('Education')}
        headerRight={<HeaderIconButton icon="bookmark-outline" label="Saved Articles" onPress={pressSaved} />}
      />
    ),
  },
  Settings: {
    label: 'Profile',
    icon: 'iconProfile',
    screen: areas.settings.screen((pages) => pages.PatientSettingsScreen),
    header: () => <ThemeableHeader title={t('Profile')} />,
  },
} satisfies Record<string, Tab>;

type TabName = keyof typeof TABS;

export const optionsOf = ({ label, icon, header }: Omit<Tab, 'screen'>): BottomTabNavigationOptions => ({
  tabBarLabel: label,
  tabBarIcon: ({ color, size = 30 }) => <Icon name={icon} color={color} size={size} />,
  tabBarActiveTintColor: Colors.active,
  tabBarInactiveTintColor: Colors.inactive,
  headerShown: Boolean(header),
  header: header && (() => <TabPart>{header()}</TabPart>),
});

function MainTabBarContainer(props: BottomTabBarProps) {
  const { hasNewArticles, showRewardIndicator, showAppUpgradeIndicator } = useAppState((state) => state.rememberMe);
  return (
    <ThemeableTabBar
      {...props}
      tabBarModalVisible={useAppState((state) => state.navService.tabBarModalVisible)}
      showTabBarModal={showTabBarModal}
      hideTabBarModal={hideTabBarModal}
      ModalContent={<TabBarMenuContainer />}
      isDischarge={useAppState(isDischarged)}
      hasNewArticles={hasNewArticles}
      shouldShowRedIndicator={(useAppState(hasRewards) && showRewardIndicator) || showAppUpgradeIndicator}
      readableVersion={useAppState((state) => state.deviceInfo.readableVersion)}
    />
  );
}

const FunctionalityTabBarContainer = (props: BottomTabBarProps) => (
  <ThemeableTabBarFunctionality {...props} fontStyle={useFontStyle()} />
);

function tabNavigator(names: TabName[], TabBar: ComponentType<BottomTabBarProps>) {
  const Tabs = createBottomTabNavigator();
  return function TabNavigator() {
    return (
      <Tabs.Navigator screenLayout={tabLayout} tabBar={(props) => <TabBar {...props} />}>
        {names.map((name) => {
          const tab: Tab = TABS[name];
          return <Tabs.Screen key={name} name={name} getComponent={tab.screen} options={optionsOf(tab)} />;
        })}
      </Tabs.Navigator>
    );
  };
}

export const MainTabNavigator = tabNavigator(['Home', 'Health', 'Education', 'Settings'], MainTabBarContainer);

export const MainFunctionalityTabNavigator = tabNavigator(['Home', 'Health', 'Settings'], FunctionalityTabBarContainer);

export const MainFunctionalityWithEducationTabNavigator = tabNavigator(
  ['Home', 'Health', 'Education', 'Settings'],
  FunctionalityTabBarContainer,
);
