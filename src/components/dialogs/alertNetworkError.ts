import { t } from '#/i18n/translator';
import type { Thunk } from '#/store/store';
import { SafeAlert } from './SafeAlert';

/** Tells that what the patient has just asked for didn't reach the clinic. A session's end has an alert of its own. */
export const alertNetworkError: Thunk<void> = (_, getState) => {
  if (getState().auth.sessionExpiredModalVisible) return;
  SafeAlert.alert(t('Network error'), t('Please check your network connection'));
};
