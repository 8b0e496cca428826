/*
 * Draws two pages that lead up to an order: one names the clinic where supplies can be picked up,
 * the other shows what an order brings. Both ask for the orders when they mount and read the
 * results from the store. If a selector finds an order within the month, the second page becomes a
 * notice without a way on to the form. Moves between pages are dispatched as actions, while the
 * popups for calls, history and pictures are opened by local state in the component that shows
 * them.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { parseTime } from '#/api/parsers/parseTime';
import type { SupplyOrder } from '#/api/records/orderRecords';
import { shownPhoneNumber } from '#/auth/phoneNumberFormat';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import {
  latestOrderSelector,
  loadOrders,
  orderWithinMonthSelector,
  replaceWithSettings,
  switchToCreateNewOrder,
  switchToReviewSupplies,
} from '#/features/settings/orderSuppliesSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { SUPPORT_PHONE } from '#/platform/environments';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { PhoneCallAlert } from '../PhoneCallAlert';
import { LinkLine, Notice, Paragraph, SupplyPage, Title } from './parts';
import { SupplyPicture } from './supplyPictures';

/**
 * For display only; the call itself is given the unformatted `SUPPORT_PHONE`.
 */
const SUPPORT_NUMBER = shownPhoneNumber(SUPPORT_PHONE);

/**
 * 'L' is the short numeric date in the order usual for the locale, such as month/day/year in US
 * English.
 */
const dateOf = ({ createdAt }: SupplyOrder) => dayjs(parseTime(createdAt)).format('L');

/** A line that offers the call to the programme's support. */
function CallLine({ event, ...line }: { event: string; lead?: string; text: string; centred?: boolean }) {
  // Each line has its own alert, so lines on the same page open independently.
  const [showPhoneModal, setShowPhoneModal] = useState(false);
  // Counts the press on the line, whether or not a call follows.
  const ask = () => {
    track(event);
    setShowPhoneModal(true);
  };
  // `line` is what remains of the props without `event`, and matches what `LinkLine` takes besides
  // `onPress`.
  return (
    <>
      <LinkLine {...line} onPress={ask} />
      <PhoneCallAlert visible={showPhoneModal} number={SUPPORT_PHONE} onClose={() => setShowPhoneModal(false)} />
    </>
  );
}

/** For clinics that hand out supplies themselves. */
export function OrdersScreen() {
  const dispatch = useAppDispatch();
  const isCramped = useIsCramped();
  // The first role decides which clinic is shown. Missing or empty roles give undefined.
  const organization = useAppState((state) => state.userProfile.allRoles?.[0]?.organization);

  // Asks anew on each mounting, even if orders are already in the store. The flag is true here but
  // false on the review page.
  useEffect(() => {
    void dispatch(loadOrders(true));
  }, [dispatch]);

  const placeNewOrder = () => {
    track(events.CLICK_PLACE_ORDER_ON_ORDER_SUPPLIES_PAGE);
    dispatch(switchToReviewSupplies());
  };

  // The page stays blank until an organization is known. This must stay below the hooks; the
  // orders are requested all the same, as the effect doesn't depend on it.
  if (!organization) return null;
  // Made once and placed in one of two spots: above the button, or, when space is cramped, at the
  // end of the scrolling content, where it takes no height from the fixed footer.
  const offer = <Paragraph>{t('You may also place an order in the App to receive them in 5-7 days')}</Paragraph>;
  // Each translation of the phone line must keep 'xxx', since the number is put in its place;
  // without it the text would show no number. Only the first 'xxx' is replaced.
  return (
    <SupplyPage
      footer={
        <>
          {!isCramped && offer}
          <PillButton label={t('Place an order')} onPress={placeNewOrder} />
        </>
      }
    >
      <Paragraph>{t('For your convenience, you may pick up your glucose supplies in the clinic')}</Paragraph>
      <View>
        <Title>{t('Pick up location')}</Title>
        <Paragraph>{organization.name}</Paragraph>
      </View>
      <CallLine
        event={events.CLICK_PHONE_NUMBER_ON_ORDER_SUPPLIES_PAGE}
        text={t('Please call us at xxx to confirm before coming to pick-up').replace('xxx', SUPPORT_NUMBER)}
      />
      {isCramped && offer}
    </SupplyPage>
  );
}

/**
 * Takes a whole order spread into props. A pickup shows just that fact; name, phone and address
 * appear only for shipped orders.
 */
function Recipient({ pickup, phone, shipTo }: SupplyOrder) {
  const { f16 } = useFontStyle();
  // The empty object keeps the destructuring from throwing when an order has no `shipTo` or
  // address. The parts are then undefined and get filtered out before joining, so a missing unit
  // leaves no stray space either.
  const { unit, streetName, city, state, postCode } = shipTo?.address ?? {};
  return (
    <View style={styles.recipient}>
      <Text style={[styles.strong, f16]}>{pickup ? t('Pick up at Clinic') : shipTo?.name}</Text>
      {!pickup && (
        <>
          <Text style={[styles.plain, f16]}>{phone?.number}</Text>
          <Text style={[styles.plain, f16]}>{[unit, streetName, city, state, postCode].filter(Boolean).join(' ')}</Text>
        </>
      )}
    </View>
  );
}

/** The date of the last order, which opens the list of all. */
function LastOrder({ centred }: { centred?: boolean }) {
  // The selector gives the single order for the line, while the popup lists the whole `orders`
  // array in the order the store holds it.
  const latestOrder = useAppState(latestOrderSelector);
  const orders = useAppState((state) => state.orderSupplies.orders);
  const { f16 } = useFontStyle();
  const [showHistoryModal, setShowHistoryModal] = useState(false);
  const close = () => setShowHistoryModal(false);
  const isCramped = useIsCramped();
  const row = [styles.order, isCramped && styles.stacked];
  // A fixed width makes the recipients line up under their heading, and `flexShrink: 0` stops a
  // long address from squeezing the date. At a font size of 16 the column is 104 wide.
  const dateColumn = [f16, { flexShrink: 0, width: 6.5 * f16.fontSize }];
  // Without an order there is neither line nor popup, so the history needs no text for an empty
  // list.
  if (!latestOrder) return null;
  // Orders without an id use their place in the list as key. The column headings are left out when
  // cramped, because date and recipient are then stacked and no longer form columns.
  return (
    <>
      <LinkLine
        centred={centred}
        text={`${t('Last order placed on')} ${dateOf(latestOrder)}`}
        onPress={() => setShowHistoryModal(true)}
      />
      <DimmedModal visible={showHistoryModal}>
        <PopupCard
          title={t('Order History')}
          text={t('Each order will include 4 Boxes of Lancets and Strips')}
          buttons={[{ label: t('Close'), onPress: close }]}
          onClose={close}
        >
          <View style={styles.history}>
            {!isCramped && (
              <View style={row}>
                <Text style={[styles.strong, dateColumn]}>{t('Date')}</Text>
                <Text style={[styles.strong, f16]}>{t('Recipient')}</Text>
              </View>
            )}
            {orders.map((order, index) => (
              <View key={order.id || index} style={row}>
                <Text style={[styles.plain, dateColumn]}>{dateOf(order)}</Text>
                <Recipient {...order} />
              </View>
            ))}
          </View>
        </PopupCard>
      </DimmedModal>
    </>
  );
}

/**
 * `name` picks the picture as well as the translation, so it must arrive untranslated.
 */
function SupplyRow({ name, specs }: { name: string; specs: string }) {
  const { f18 } = useFontStyle();
  const [showPictureModal, setShowPictureModal] = useState(false);
  return (
    <>
      <TouchableOpacity role="button" style={styles.supply} onPress={() => setShowPictureModal(true)}>
        <SupplyPicture name={name} size={50} />
        <Text style={[styles.strong, styles.rest, f18]}>{`${t(name)} (${t(specs)})`}</Text>
      </TouchableOpacity>
      <DimmedModal visible={showPictureModal}>
        <PopupCard
          picture={<SupplyPicture name={name} size={240} />}
          title={t(name)}
          onClose={() => setShowPictureModal(false)}
        />
      </DimmedModal>
    </>
  );
}

/** What an order brings, or that this month's has been placed. */
export function ReviewSuppliesScreen() {
  const dispatch = useAppDispatch();
  const supportedSupplies = useAppState((state) => state.orderSupplies.supportedSupplies);
  const isCramped = useIsCramped();
  const orderWithinMonth = useAppState(orderWithinMonthSelector);

  // The page is drawn before the answer is in, so it may first show the supplies and then change
  // to the notice.
  useEffect(() => {
    void dispatch(loadOrders(false));
  }, [dispatch]);

  const next = () => {
    track(events.CLICK_NEXT_BUTTON_ON_REVIEW_SUPPLIES_PAGE);
    dispatch(switchToCreateNewOrder());
  };
  // Leads back to the settings, not on to the form as `next` does.
  const leave = () => {
    track(events.CLICK_GOT_IT_BUTTON_ON_REVIEW_SUPPLIES_PAGE);
    dispatch(replaceWithSettings());
  };
  // Used by both versions of the page. The number goes on a line of its own when the text is
  // centred or space is cramped; otherwise a space joins it to the words before it.
  const needMore = (
    <CallLine
      event={events.CLICK_NEED_MORE_ON_REVIEW_SUPPLIES_PAGE}
      lead={`${t('Need more? Call us at')}${orderWithinMonth || isCramped ? '\n' : ' '}`}
      text={SUPPORT_NUMBER}
      centred={orderWithinMonth}
    />
  );

  // An order within the month leaves only 'Got it', so no second order can be started from this
  // page.
  if (orderWithinMonth) {
    return (
      <SupplyPage
        footer={
          <>
            <LastOrder centred />
            <PillButton label={t('Got it')} onPress={leave} />
          </>
        }
      >
        <Notice title={t('You’ve already placed an order in the past 30 days')} />
        {needMore}
      </SupplyPage>
    );
  }
  // Supplies are keyed by name, so no two in the list may share one.
  return (
    <SupplyPage footer={<PillButton label={t('Next')} onPress={next} />}>
      <Title>{t('Here is the supply set you will get')}</Title>
      <LastOrder />
      {supportedSupplies.map((supply) => (
        <SupplyRow key={supply.name} {...supply} />
      ))}
      <Paragraph>{t('4 Boxes are good for 200 times uses')}</Paragraph>
      {needMore}
    </SupplyPage>
  );
}

/**
 * `stacked` overrides the row direction of `order` only because it comes later in the style array.
 * `rest` and `recipient` let long text wrap within the row instead of running out of it.
 */
const styles = StyleSheet.create({
  supply: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 12,
    borderRadius: 12,
    backgroundColor: Colors.tint,
  },
  strong: { color: Colors.title, fontWeight: 'bold' },
  plain: { color: Colors.bodyText },
  history: { alignSelf: 'stretch' },
  order: { flexDirection: 'row', paddingVertical: 10, borderBottomWidth: 1, borderColor: Colors.divider },
  stacked: { flexDirection: 'column' },
  recipient: { flexShrink: 1 },
  rest: { flex: 1 },
});
