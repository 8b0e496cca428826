import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, View, type ViewStyle } from 'react-native';
import { type AddressSuggestion, addressOf, type SuggestedAddress } from '#/api/placesApi';
import { shownPhoneNumber, typedPhoneNumber } from '#/auth/phoneNumberFormat';
import { PillButton } from '#/components/buttons/PillButton';
import { BottomSheet } from '#/components/dialogs/BottomSheet';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { ChoiceRow } from '#/components/inputs/ChoiceRow';
import { ScrollView } from '#/components/ScrollView';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { removeEmoji } from '#/lib/removeEmoji';
import { STATE } from '#/lib/STATE';
import { isAndroid } from '#/platform/os';

interface AddressInputProps extends Omit<TextInputProps, 'onChangeText' | 'value'> {
  /** Already translated. It names the input; the form draws it. */
  label: string;
  kind?: 'text' | 'digits' | 'phone';
  value: string;
  /** Gets the text without emoji, a phone number in its display form. */
  onChangeText: (text: string) => void;
}

export function AddressInput({
  label,
  kind = 'text',
  value,
  onChangeText,
  onFocus,
  style,
  ...input
}: AddressInputProps) {
  const { f18 } = useFontStyle();
  const [focused, setFocused] = useState(false);
  const shown = kind === 'phone' ? shownPhoneNumber(value) : value;
  const withoutWordSuggestions = isAndroid() ? 'visible-password' : 'ascii-capable';
  return (
    <TextInput
      aria-label={label}
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="done"
      keyboardType={kind === 'text' ? withoutWordSuggestions : 'numeric'}
      placeholderTextColor={Colors.secondaryText}
      {...input}
      value={shown}
      onChangeText={(text) => onChangeText(kind === 'phone' ? typedPhoneNumber(text, shown) : removeEmoji(text))}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={() => setFocused(false)}
      style={[
        styles.box,
        styles.value,
        { fontSize: f18.fontSize, height: f18.lineHeight + 20 },
        focused && styles.focused,
        style,
      ]}
    />
  );
}

interface StatePickerProps {
  value: string;
  /** Gets an empty text for the placeholder. */
  onChange: (code: string) => void;
  style?: StyleProp<ViewStyle>;
}

export function StatePicker({ value, onChange, style }: StatePickerProps) {
  const { f18 } = useFontStyle();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const choose = (code: string) => {
    onChange(code);
    close();
  };
  return (
    <>
      <TouchableOpacity
        role="button"
        aria-label={value ? `${t('State')}: ${value}` : t('State')}
        onPress={() => setOpen(true)}
        style={[styles.box, styles.picker, { height: f18.lineHeight + 20 }, style]}
      >
        <FittedText numberOfLines={1} font={f18} style={[value ? styles.value : styles.placeholder, styles.chosen]}>
          {value || t('State')}
        </FittedText>
        <Icon name="chevron-down" size={20} color={Colors.secondaryText} />
      </TouchableOpacity>
      <BottomSheet
        visible={open}
        title={t('State')}
        onClose={close}
        footer={<PillButton look="text" label={t('Done')} onPress={close} />}
      >
        {['', ...Object.values(STATE)].map((code) => (
          <ChoiceRow key={code} title={code || t('State')} checked={code === value} onPress={() => choose(code)} />
        ))}
      </BottomSheet>
    </>
  );
}

interface SuggestionListProps {
  addressData: AddressSuggestion[];
  onChoose: (address: SuggestedAddress) => void;
  /** Where it lies over the form (`top`), and how high it may grow (`maxHeight`). */
  style: StyleProp<ViewStyle>;
}

/** Belongs at the end of the form, so that it lies over the rows. */
export function SuggestionList({ addressData, onChoose, style }: SuggestionListProps) {
  const { f16, f20 } = useFontStyle();
  if (addressData.length === 0) return null;
  return (
    <View style={[styles.list, style]}>
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="always">
        {addressData.map((suggestion) => (
          <TouchableOpacity
            key={suggestion.place_id}
            role="button"
            onPress={() => onChoose(addressOf(suggestion))}
            style={[styles.suggestion, { minHeight: 2 * f20.lineHeight }]}
          >
            <Text style={[styles.value, f16]}>{suggestion.description}</Text>
          </TouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 10, borderWidth: 1, borderRadius: 6, borderColor: Colors.faint, backgroundColor: 'white' },
  focused: { borderColor: Colors.mainColor },
  value: { color: Colors.text },
  placeholder: { color: Colors.secondaryText },
  picker: { flexDirection: 'row', alignItems: 'center' },
  chosen: { flex: 1, alignSelf: 'center' },
  list: {
    position: 'absolute',
    left: 0,
    right: 0,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 6,
    borderColor: Colors.faint,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(0,0,0,0.2)',
  },
  suggestion: { justifyContent: 'center', paddingHorizontal: 12, borderBottomWidth: 1, borderColor: Colors.divider },
});
