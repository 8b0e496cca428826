import { StackActions } from '@react-navigation/routers';
import type { NavigationHandle } from '#/navigation/navService';

/** Opens a list with nothing but the health tab below it. */
export function openOverHealthTab(navigation: NavigationHandle, list: 'FoodDiary' | 'SymptomLogList') {
  navigation.dispatch(StackActions.popToTop());
  navigation.navigate('Health');
  navigation.navigate(list);
}
