import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { CLICK_REDEEM_ON_HEALTH_GIFTS_PAGE, TIME_EVENT_ON_HEALTH_GIFTS_PAGE } from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { getProductDetails, isRedeemed } from '#/features/rewards/rewardItems';
import { initAddress, type OrderAddress } from '#/features/settings/orderSuppliesSlice';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ProductPictures, ProductWords, productStyles } from './productParts';
import { Footer, useRedeem } from './redeeming';
import { addressLines, isComplete, shippedTo, shippingAddressOf } from './shipping';

const editAddress = () => navigate('AddAddress');

function AddressBox({ address, children }: { address: Partial<OrderAddress>; children?: ReactNode }) {
  const { f16 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <View style={[styles.box, !isCramped && styles.sideBySide]}>
      <View style={!isCramped && styles.lines}>
        {address.name ? <Text style={[styles.strong, f16]}>{address.name}</Text> : null}
        <Text style={[styles.text, f16]}>{addressLines(address).join('\n')}</Text>
      </View>
      {children}
    </View>
  );
}

function Recipient({ address }: { address: OrderAddress }) {
  if (!isComplete(address)) return <PillButton look="outlined" label={`+ ${t('Add Address')}`} onPress={editAddress} />;
  return (
    <AddressBox address={address}>
      <PillButton compact size="f14" look="outlined" label={t('Edit')} onPress={editAddress} />
    </AddressBox>
  );
}

/** A gift that is shipped to the patient, at the address that her supplies go to. */
export function HealthGiftsPage({ route }: ScreenProps<'HealthGifts'>) {
  const dispatch = useAppDispatch();
  const gift = useAppState((state) => getProductDetails(state, route.params.parentTemplateId));
  const address = useAppState((state) => state.orderSupplies.address);
  const redeem = useRedeem(gift, {
    event: CLICK_REDEEM_ON_HEALTH_GIFTS_PAGE,
    shippingAddress: shippingAddressOf(address),
    isPossible: isComplete(address) && (gift.remaining ?? 0) > 0,
  });
  const { f14, f16 } = useFontStyle();
  useTimedVisit({ timed: TIME_EVENT_ON_HEALTH_GIFTS_PAGE, properties: redeem.properties });
  useEffect(() => dispatch(initAddress()), [dispatch]);

  return (
    <LoadingOverlay loading={redeem.submitting} containerStyle={productStyles.page}>
      <ScrollingContent style={productStyles.body}>
        <ProductPictures images={gift.images} title={gift.title} />
        <View style={productStyles.words}>
          <ProductWords title={gift.title} subTitle={gift.subTitle} />
          <Text style={[styles.strong, f16]}>{t('Ship to')}</Text>
          {isRedeemed(gift) ? <AddressBox address={shippedTo(gift.shippingInfo)} /> : <Recipient address={address} />}
          <Text style={[productStyles.quiet, f14]}>{t('The shipping usually takes about 5-7 days')}</Text>
        </View>
      </ScrollingContent>
      {!isRedeemed(gift) && <Footer>{redeem.button}</Footer>}
      <DimmedModal waitsForPage visible={redeem.outcome === 'failure'}>
        {redeem.failureCard}
      </DimmedModal>
      <DimmedModal waitsForPage visible={redeem.outcome === 'success'}>
        {redeem.successCard(t('Redeemed successfully! The shipping usually takes about 5-7 days'))}
      </DimmedModal>
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({
  sideBySide: { flexDirection: 'row', alignItems: 'center' },
  box: { gap: 8, padding: 14, borderWidth: 1, borderRadius: 12, borderColor: Colors.divider },
  lines: { flex: 1 },
  strong: { color: Colors.text, fontWeight: 'bold' },
  text: { color: Colors.bodyText },
});
