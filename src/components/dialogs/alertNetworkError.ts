import { t } from '#/i18n/translator';
import { SafeAlert } from './SafeAlert';

/** Tells that what the patient has just asked for didn't reach the clinic. */
export const alertNetworkError = () => SafeAlert.alert(t('Network error'), t('Please check your network connection'));
