/*
 * Draws the form for a supply order and, once the order has gone through, a notice in its place.
 * The address being typed lives in the store's `orderSupplies` slice, not in the components: typed
 * text goes out through `onChange` to `updateAddress` and returns as the `address` prop. Street
 * suggestions are the exception, kept by a hook that the form feeds with the street text. The
 * screen dispatches `initAddress` on mounting and `clearCache` on unmounting, while submitting and
 * errors are read back from the slice.
 */
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';
import { track } from '#/analytics/client';
import {
  CLICK_GOT_IT_BUTTON_ON_CREATE_NEW_ORDER_PAGE,
  CLICK_SUBMIT_BUTTON_ON_CREATE_NEW_ORDER_PAGE,
} from '#/analytics/events';
import type { SuggestedAddress } from '#/api/placesApi';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { FittedText } from '#/components/FittedText';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Pressable, Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { type OrderAddress, orderRequestOf } from '#/features/settings/orderAddress';
import {
  clearCache,
  dismissErrorMessage,
  initAddress,
  replaceWithOrders,
  submitOrder,
  updateAddress,
} from '#/features/settings/orderSuppliesSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { AddressInput, StatePicker, SuggestionList } from '../../address/addressInputs';
import { useAddressSuggestions } from '../../address/useAddressSuggestions';
import { Notice, Paragraph, SupplyPage, Title } from './parts';

/**
 * Stands the label beside its fields, or above them when space is cramped.
 */
function Row({ label, children }: { label: string; children: ReactNode }) {
  const { f16 } = useFontStyle();
  const { width } = useWindowDimensions();
  // The hook may stand in the condition because it runs on each render, before either return.
  if (useIsCramped()) {
    return (
      <View style={styles.stacked}>
        <Text style={[styles.labelAbove, f16]}>{label}</Text>
        <View style={styles.row}>{children}</View>
      </View>
    );
  }
  // The label gets 26 % of the window's width but at most 120: a window 400 wide gives 104, and
  // from about 462 on it stays at 120. The equal widths line up the fields of all rows.
  return (
    <View style={styles.row}>
      <FittedText font={f16} style={[styles.label, { width: Math.min(120, 0.26 * width) }]}>
        {label}
      </FittedText>
      {children}
    </View>
  );
}

interface OrderFormProps {
  address: OrderAddress;
  /** Where the supplies are fetched, if they aren't shipped. */
  pickupLocation?: string;
  /**
   * Changes one field per call. Choosing a suggestion calls it three times in a row within one
   * render, so the receiver must merge into the current address, not into the one last drawn.
   */
  onChange(fieldName: keyof OrderAddress, text: string): void;
}

function OrderForm({ address, pickupLocation, onChange }: OrderFormProps) {
  const { addressData, suggest, leaveStreet, close, onPressOutside } = useAddressSuggestions();
  const { f16, f18 } = useFontStyle();
  // How far down the suggestions start, so that they hang below the street, the first row of the
  // inner View. A cramped row has its label on a line of its own, which is added: line heights of
  // 24 and 22 give 55 normally and 77 when cramped.
  const underStreet = f18.lineHeight + 31 + (useIsCramped() ? f16.lineHeight : 0);
  // Compared with undefined, not tested for truth: a clinic without a known name arrives as '' and
  // must still count as pickup.
  const pickup = pickupLocation !== undefined;

  // Props shared by the text inputs. Each one except the street's calls `leaveStreet` on focus.
  const input = (fieldName: keyof OrderAddress, label: string) => ({
    label,
    value: address[fieldName],
    // Every change is stored, but only street text asks for suggestions.
    onChangeText: (text: string) => {
      onChange(fieldName, text);
      if (fieldName === 'streetName') suggest(text);
    },
    onFocus: fieldName === 'streetName' ? undefined : leaveStreet,
    style: styles.input,
  });
  const row = (fieldName: keyof OrderAddress, label: string, kind?: 'digits' | 'phone') => (
    <Row label={label}>
      <AddressInput {...input(fieldName, label)} kind={kind} />
    </Row>
  );
  // Writes straight through `onChange`, not through the input's handler, so the chosen street
  // doesn't start another search. The unit and zip code keep what they held.
  const choose = (chosen: SuggestedAddress) => {
    for (const fieldName of ['streetName', 'state', 'city'] as const) onChange(fieldName, chosen[fieldName]);
    close();
  };

  // Presses that no field takes land on the outer Pressable and reach `onPressOutside`. It is not
  // `accessible`, as a screen reader would otherwise take the whole form for one element and miss
  // the inputs. The suggestions come last so that they are painted over the rows they overlap.
  return (
    <Pressable accessible={false} style={styles.form} onPress={onPressOutside}>
      <Title>{t('Where you want to ship your supply?')}</Title>
      <View style={styles.form}>
        {pickup ? (
          <Paragraph>{pickupLocation}</Paragraph>
        ) : (
          <>
            {row('streetName', t('Address'))}
            {row('unit', t('Apt/Suite'))}
            <Row label={t('City/State')}>
              <AddressInput {...input('city', t('City'))} placeholder={t('City')} />
              <StatePicker
                value={address.state}
                style={[styles.state, { width: (address.state ? 4 : 5) * f18.fontSize }]}
                onChange={(code) => onChange('state', code)}
              />
            </Row>
            {row('postCode', t('Zip code'), 'digits')}
          </>
        )}
        <Title style={styles.second}>{t(pickup ? 'Who will pick up the supplies?' : 'Who will receive it?')}</Title>
        {row('name', t('Recipient’s name'))}
        {row('phoneNumber', t('Phone'), 'phone')}
        <SuggestionList addressData={addressData} style={{ top: underStreet, maxHeight: 240 }} onChoose={choose} />
      </View>
    </Pressable>
  );
}

export function CreateNewOrderScreen() {
  const dispatch = useAppDispatch();
  const { submitting, errorMessage, submittedSuccess, pickup, address } = useAppState((state) => state.orderSupplies);
  // Falls back to '' when there is no programme or it names no organization.
  const organizationName = useAppState((state) => state.carePlan.programs[0]?.organization?.name ?? '');

  // An answer that came after the form had closed must not pass for that of the next order.
  const forgetOldSuccess = useEffectEvent(() => submittedSuccess && dispatch(clearCache()));
  // A layout effect runs before the first paint, so the old notice never flashes up, and before
  // the effect below, so this `clearCache` can't undo `initAddress`. The empty list limits it to
  // mounting; a success that comes later must stay.
  useLayoutEffect(() => void forgetOldSuccess(), []);

  useEffect(() => {
    dispatch(initAddress());
    return () => void dispatch(clearCache());
  }, [dispatch]);

  const submit = () => {
    // What has been typed last may not be drawn yet.
    dispatch((send, getState) => {
      // The address is read from the store at the time of the press, whereas `pickup` and the
      // clinic's name come from the last render, as typing doesn't change them.
      void send(submitOrder(orderRequestOf(getState().orderSupplies.address, pickup, organizationName)));
    });
    Keyboard.dismiss();
    track(CLICK_SUBMIT_BUTTON_ON_CREATE_NEW_ORDER_PAGE);
  };
  const leave = () => {
    track(CLICK_GOT_IT_BUTTON_ON_CREATE_NEW_ORDER_PAGE);
    dispatch(replaceWithOrders());
  };

  // Returns only after the hooks above, whose number and order must be the same on each render.
  if (submittedSuccess) {
    return (
      <SupplyPage footer={<PillButton label={t('Got it')} onPress={leave} />}>
        <Notice title={t('You’ve successfully placed an order')} />
      </SupplyPage>
    );
  }
  // The error lies over the form, which stays mounted beneath it. `errorMessage` is spread into
  // the dialog, so its fields must be props of `MessageModalBody`.
  return (
    <LoadingOverlay loading={submitting}>
      <SupplyPage
        footer={
          <PillButton
            label={t(submitting ? 'Please wait' : 'Submit')}
            disabled={!address.name || !address.phoneNumber}
            onPress={submit}
          />
        }
      >
        <OrderForm
          address={address}
          pickupLocation={pickup ? organizationName : undefined}
          onChange={(fieldName, text) => dispatch(updateAddress(fieldName, text))}
        />
      </SupplyPage>
      <DimmedModal waitsForPage visible={errorMessage !== null}>
        {errorMessage && <MessageModalBody {...errorMessage} onPress={() => dispatch(dismissErrorMessage())} />}
      </DimmedModal>
    </LoadingOverlay>
  );
}

/**
 * `minWidth: 0` lets an input shrink below its content's width, which the city needs beside the
 * state picker. `cursor: 'auto'` keeps the browser from showing a hand over the whole pressable
 * form.
 */
const styles = StyleSheet.create({
  form: { flexGrow: 1, gap: 12, cursor: 'auto' },
  second: { marginTop: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { alignSelf: 'center', color: Colors.title },
  stacked: { gap: 2 },
  labelAbove: { color: Colors.title },
  input: { flex: 1, minWidth: 0 },
  state: { paddingRight: 2 },
});
