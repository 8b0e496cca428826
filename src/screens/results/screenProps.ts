import type { NavigationProp, ParamListBase } from '@react-navigation/native';

/** What the navigator gives a screen. */
export interface ScreenProps<P extends object = {}> {
  navigation: NavigationProp<ParamListBase>;
  route: { params?: P };
}
