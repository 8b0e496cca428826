import { t } from '#/i18n/translator';
import { FAQ_SITE } from '#/platform/environments';
import { LANGUAGE_PATHS, SupportWebPage } from './SupportWebPage';

export const FAQsScreen = () => (
  <SupportWebPage list={`${FAQ_SITE}/pages/hv-faqs`} languagePaths={LANGUAGE_PATHS} startTitle={t('FAQs')} />
);
