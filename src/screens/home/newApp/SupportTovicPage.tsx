import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PillButton } from '#/components/buttons/PillButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { isWebOrStoreAddress } from '#/lib/addresses';
import { navigate } from '#/navigation/navService';
import { FAQ_SITE } from '#/platform/environments';
import { useAppState } from '#/store/useStore';
import { LANGUAGE_PATHS, SupportWebPage } from '../../settings/SupportWebPage';

export function SupportTovicPage() {
  const { f16 } = useFontStyle();
  const learnMoreUrl = useAppState((state) => state.appDownloadCheck.learnMoreUrl);
  const list = isWebOrStoreAddress(learnMoreUrl) ? learnMoreUrl : `${FAQ_SITE}/pages/tovic-faqs`;
  return (
    <SupportWebPage list={list} languagePaths={{ ...LANGUAGE_PATHS, vn: '/vi' }} startTitle={t('Support for Halvora+')}>
      <SafeAreaView edges={['bottom']} style={styles.footer}>
        <Text style={[styles.question, f16]}>{t('Have More Questions?')}</Text>
        <PillButton label={t('Chat with Care Team')} size="f16" onPress={() => navigate('Chat')} />
      </SafeAreaView>
    </SupportWebPage>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 8, paddingHorizontal: 40, paddingVertical: 16, borderTopWidth: 1, borderColor: Colors.divider },
  question: { color: Colors.secondaryText, textAlign: 'center' },
});
