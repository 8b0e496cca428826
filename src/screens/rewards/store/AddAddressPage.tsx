import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tracked } from '#/analytics/client';
import { CLICK_SAVE_ON_ADD_ADDRESS_PAGE } from '#/analytics/events';
import type { SuggestedAddress } from '#/api/placesApi';
import { PillButton } from '#/components/buttons/PillButton';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Pressable, Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { initAddress, type OrderAddress, updateAddress } from '#/features/settings/orderSuppliesSlice';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { AddressInput, StatePicker, SuggestionList } from '../../address/addressInputs';
import { useAddressSuggestions } from '../../address/useAddressSuggestions';
import { Footer } from './redeeming';
import { isComplete } from './shipping';

/** Edits the app's one shipping address as the patient types: however she leaves, it stays. */
export function AddAddressPage({ navigation }: ScreenProps<'AddAddress'>) {
  const dispatch = useAppDispatch();
  const address = useAppState((state) => state.orderSupplies.address);
  const { addressData, suggest, leaveStreet, close, onPressOutside } = useAddressSuggestions();
  const [underStreet, setUnderStreet] = useState(0);
  const { f14 } = useFontStyle();
  useEffect(() => dispatch(initAddress()), [dispatch]);

  const field = (fieldName: keyof OrderAddress, label: string, kind?: 'digits' | 'phone') => (
    <>
      <Text style={[styles.label, f14]}>{label}</Text>
      <AddressInput
        label={label}
        kind={kind}
        value={address[fieldName]}
        onChangeText={(text) => {
          dispatch(updateAddress(fieldName, text));
          if (fieldName === 'streetName') suggest(text);
        }}
        onFocus={fieldName === 'streetName' ? undefined : leaveStreet}
      />
    </>
  );
  const choose = (chosen: SuggestedAddress) => {
    for (const fieldName of ['streetName', 'postCode', 'state', 'city'] as const) {
      const text = chosen[fieldName];
      if (text !== undefined) dispatch(updateAddress(fieldName, text));
    }
    close();
  };

  return (
    <View style={styles.page}>
      <ScrollingContent
        style={styles.form}
        contentContainerStyle={styles.content}
        foot={
          <Footer>
            <PillButton
              label={t('Save')}
              disabled={!isComplete(address)}
              onPress={tracked(CLICK_SAVE_ON_ADD_ADDRESS_PAGE, navigation.goBack)}
            />
          </Footer>
        }
      >
        <Pressable accessible={false} onPress={onPressOutside} style={styles.form}>
          <View onLayout={({ nativeEvent }) => setUnderStreet(nativeEvent.layout.height + 2)}>
            {field('name', t('Full name'))}
            {field('phoneNumber', t('Phone'), 'phone')}
            {field('streetName', t('Address'))}
          </View>
          {field('unit', t('Apt/Suite'))}
          {field('city', t('City'))}
          <View style={styles.halves}>
            <View style={styles.half}>
              <Text style={[styles.label, f14]}>{t('State')}</Text>
              <StatePicker value={address.state} onChange={(code) => dispatch(updateAddress('state', code))} />
            </View>
            <View style={styles.half}>{field('postCode', t('Zip code'), 'digits')}</View>
          </View>
          <SuggestionList addressData={addressData} style={{ top: underStreet, maxHeight: 220 }} onChoose={choose} />
        </Pressable>
      </ScrollingContent>
      <KeyboardSpacer />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, paddingHorizontal: 20, paddingBottom: 12 },
  form: { flexGrow: 1 },
  label: { marginTop: 14, marginBottom: 4, color: Colors.bodyText },
  halves: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
});
