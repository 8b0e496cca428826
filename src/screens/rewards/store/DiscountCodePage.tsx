import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import * as events from '#/analytics/events';
import { useTimedVisit } from '#/analytics/useTimedVisit';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { useCopyNotice } from '#/components/hints/useCopyNotice';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';

import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { getProductDetails, isRedeemed } from '#/features/rewards/rewardItems';
import { t } from '#/i18n/translator';
import { isWebOrStoreAddress, withQuery } from '#/lib/addresses';
import type { ScreenProps } from '#/navigation/screenProps';
import { openAddress } from '#/platform/openAddress';
import { useAppState } from '#/store/useStore';
import { useVideoStage, VideoStage } from '../video/VideoStage';
import { ProductPictures, ProductWords, productStyles } from './productParts';
import { Footer, useRedeem } from './redeeming';

/** The longer a code, the smaller it is written. */
const CODE_SIZES = [
  { from: 14, fontSize: 18, paddingHorizontal: 18 },
  { from: 12, fontSize: 20, paddingHorizontal: 28 },
  { from: 10, fontSize: 22, paddingHorizontal: 30 },
  { from: 0, fontSize: 24, paddingHorizontal: 36 },
];

function CodeBox({ code, onPress }: { code: string; onPress(): void }) {
  const { f14 } = useFontStyle();
  const { fontSize, paddingHorizontal } = CODE_SIZES.find(({ from }) => code.length >= from) ?? CODE_SIZES[0];
  return (
    <View style={styles.codePlace}>
      <TouchableOpacity role="button" onPress={onPress} style={[styles.box, { paddingHorizontal }]}>
        <Text style={[styles.code, { fontSize }]}>{code}</Text>
      </TouchableOpacity>
      <Text style={[productStyles.quiet, styles.hint, f14]}>{t('Tap the code to copy')}</Text>
    </View>
  );
}

/** A discount: redeemed, it shows its code and leads to the shop. */
export function DiscountCodePage({ navigation, route }: ScreenProps<'DiscountCode'>) {
  const reward = useAppState((state) => getProductDetails(state, route.params.parentTemplateId));
  const redeem = useRedeem(reward, { event: events.CLICK_REDEEM_ON_PRODUCT_DISCOUNT_PAGE });
  const isOtherCompanys = reward.action === 'THIRD_PARTY_DISCOUNT';
  const videoUrl = isOtherCompanys ? reward.microClass?.fileUrl : undefined;
  const stage = useVideoStage({ page: 'DiscountCode', hasVideo: Boolean(videoUrl), goBack: navigation.goBack });
  const { copy, hide, notice } = useCopyNotice();
  const { top } = useSafeAreaInsets();
  useTimedVisit({ timed: events.TIME_EVENT_ON_PRODUCT_DISCOUNT_PAGE });

  const code = reward.discountCode?.code ?? '';
  const goToStore = tracked(events.CLICK_GO_TO_STORE_ON_PRODUCT_DISCOUNT_PAGE, () => {
    hide();
    const link = reward.discountInfo?.storeLink;
    if (!isWebOrStoreAddress(link)) return;
    const address = isOtherCompanys ? withQuery(link, `promo=${encodeURIComponent(code)}`) : link;
    openAddress(address).catch((error) => console.log('shop', error));
  });

  return (
    <LoadingOverlay
      loading={redeem.submitting}
      containerStyle={[productStyles.page, isOtherCompanys && !videoUrl && { paddingTop: top }]}
    >
      {videoUrl ? (
        <VideoStage stage={stage} properties={redeem.properties} videoUrl={videoUrl} videoCover={reward.iconUrl} />
      ) : null}
      {!stage.fullScreen && (
        <>
          <ScrollingContent style={productStyles.body}>
            {!videoUrl && <ProductPictures images={reward.images} title={reward.title} />}
            <View style={productStyles.words}>
              <ProductWords title={reward.title} subTitle={reward.subTitle} />
              {isRedeemed(reward) && (
                <CodeBox
                  code={code}
                  onPress={tracked(events.CLICK_DISCOUNT_CODE_ON_PRODUCT_DISCOUNT_PAGE, () => copy(code))}
                />
              )}
            </View>
          </ScrollingContent>
          <Footer>
            {isRedeemed(reward) ? (
              <PillButton
                label={t(isOtherCompanys ? 'Go To Company Website' : 'Go to Orlix store')}
                onPress={goToStore}
              />
            ) : (
              redeem.button
            )}
          </Footer>
          <DimmedModal waitsForPage visible={redeem.outcome === 'failure'}>
            {redeem.failureCard}
          </DimmedModal>
          {notice}
        </>
      )}
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({
  codePlace: { alignItems: 'center', gap: 8, marginTop: 12 },
  box: {
    paddingVertical: 14,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Colors.mainColor,
    backgroundColor: Colors.tint,
  },
  hint: { textAlign: 'center' },
  code: { color: Colors.mainText, fontWeight: 'bold' },
});
