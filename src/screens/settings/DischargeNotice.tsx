import { StyleSheet, View } from 'react-native';
import { parseTime } from '#/api/parsers/parseTime';
import { shownPhoneNumber } from '#/auth/phoneNumberFormat';
import { PillButton } from '#/components/buttons/PillButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { callSupport } from '#/lib/support';
import { US_DF } from '#/lib/utilities';
import { SUPPORT_PHONE } from '#/platform/environments';
import { useAppState } from '#/store/useStore';

/** Tells a patient whose programme has ended since when, and whom to ask. */
export function DischargeNotice() {
  const updatedAt = useAppState((state) => state.carePlan.programs[0]?.updatedAt);
  const { f16 } = useFontStyle();
  const date = updatedAt ? dayjs(parseTime(updatedAt)).format(US_DF) : '';
  const since = `${t("You've discharged from the Halvora Program since")} ${date}.`;
  const question = `${t('If you have any question, please contact us at')} ${shownPhoneNumber(SUPPORT_PHONE)}.`;
  return (
    <View style={styles.notice}>
      <Text style={[styles.text, f16]}>{`${since} ${question}`}</Text>
      <PillButton label={t('Contact us')} onPress={callSupport} />
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { gap: 12, padding: 20, backgroundColor: '#FFF6E0' },
  text: { color: Colors.title },
});
