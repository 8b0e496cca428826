import { StyleSheet } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';

export const CallUsComponent = () => (
  <PillButton look="outlined" icon="iconcall" label={t('Call us')} onPress={callSupport} style={styles.button} />
);

const styles = StyleSheet.create({
  button: { alignSelf: 'center', maxWidth: '40%', marginLeft: 'auto', paddingHorizontal: 10, borderColor: 'white' },
});
