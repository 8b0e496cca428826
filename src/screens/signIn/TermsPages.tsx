import { StyleSheet, View } from 'react-native';
import { TERMS_SITE } from '#/platform/environments';
import { WebPage } from '#/platform/webPage';

const TermsAndPolicy = ({ path }: { path: string }) => (
  <View style={styles.page}>
    <WebPage address={`${TERMS_SITE}${path}`} />
  </View>
);

export const TermsAndConditions = () => <TermsAndPolicy path="terms/Orlix_WebsiteApps_TermsandConditions.html" />;

export const PrivacyPolicy = () => <TermsAndPolicy path="privacy/Orlix_WebsiteApps_PrivacyPolicy.html" />;

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' } });
