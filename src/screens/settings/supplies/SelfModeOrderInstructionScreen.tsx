/*
 * Sends the patient to a web shop and gives out a discount code to use there. The footer button
 * opens the shop's address, and a tap on the box copies the code; both presses are tracked. The
 * copy hook supplies the action as well as the `notice` element, which the page has to draw
 * itself.
 */
import { StyleSheet, View } from 'react-native';
import { track, tracked } from '#/analytics/client';
import {
  CLICK_DISCOUNT_CODE_ON_SELF_MODE_ORDER_PAGE,
  CLICK_GO_TO_PURCHASE_ON_SELF_MODE_ORDER_PAGE,
} from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useCopyNotice } from '#/components/hints/useCopyNotice';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { SHOP_URL, SUPPLIES_CODE } from '#/platform/environments';
import { openAddress } from '#/platform/openAddress';
import { Paragraph, SupplyPage } from './parts';
import { SupplyBundle } from './supplyPictures';

/**
 * The path starts with a slash, so `SHOP_URL` must not end in one. The query only tells the shop's
 * statistics where the visit came from.
 */
const SHOP_LINK = `${SHOP_URL}/collections/halvora-app-supplies?utm_source=Halvora_Purchase&utm_medium=App&utm_campaign=General`;

/**
 * The press is tracked even if the address can't be opened. Such a failure is only logged, and the
 * `catch` keeps it from becoming an unhandled rejection.
 */
function goToShop() {
  track(CLICK_GO_TO_PURCHASE_ON_SELF_MODE_ORDER_PAGE);
  openAddress(SHOP_LINK).catch((error) => console.warn('shop', error));
}

/** Without a clinic, the patient buys supplies in the maker's shop. */
export function SelfModeOrderInstructionScreen() {
  const { f16, f28 } = useFontStyle();
  const { copy, notice } = useCopyNotice();

  // `notice` stands outside `SupplyPage`, so it doesn't scroll away with the content.
  return (
    <View style={styles.page}>
      <SupplyPage footer={<PillButton label={t('Purchase Supplies')} onPress={goToShop} />}>
        <SupplyBundle />
        <Paragraph style={styles.strong}>{t('Click the button below')}</Paragraph>
        <Paragraph>{t('Self Mode Order Description')}</Paragraph>
        <TouchableOpacity
          role="button"
          style={styles.box}
          onPress={tracked(CLICK_DISCOUNT_CODE_ON_SELF_MODE_ORDER_PAGE, () => copy(SUPPLIES_CODE))}
        >
          <Text style={[styles.strong, f28]}>{SUPPLIES_CODE}</Text>
        </TouchableOpacity>
        <Text style={[styles.hint, f16]}>{t('Tap the code to copy')}</Text>
      </SupplyPage>
      {notice}
    </View>
  );
}

/**
 * The hint's negative margin takes 8 off the page's gap of 16, which leaves it 8 below the code it
 * belongs to.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  strong: { color: Colors.title, fontWeight: 'bold' },
  box: { alignItems: 'center', padding: 14, borderRadius: 12, backgroundColor: Colors.background },
  hint: { marginTop: -8, color: Colors.secondaryText, textAlign: 'center' },
});
