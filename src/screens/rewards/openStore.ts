import { StackActions } from '@react-navigation/native';
import { dispatchNavAction, navigate } from '#/navigation/navService';

function redirectBack() {
  dispatchNavAction(StackActions.popToTop());
  navigate('Home');
}

/** From the home tab to the rewards, whichever tab of their page was chosen last. */
export const openStore = () => navigate({ routeName: 'MyPoints', params: { redirectBack, target: 'Store' } });
