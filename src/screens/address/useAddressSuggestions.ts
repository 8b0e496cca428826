import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { type AddressSuggestion, suggestAddresses } from '#/api/placesApi';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { isBrowser } from '#/platform/os';
import { useAppState } from '#/store/useStore';

const PAUSE_IN_TYPING = 1000;

/** The suggestions for the street that is being typed. Their list is open while there are any. */
export function useAddressSuggestions() {
  const [addressData, setAddressData] = useState<AddressSuggestion[]>([]);
  const keyboardVisible = useAppState((state) => state.keyboard.keyboardVisible);
  const afterPause = useTrailingEdge(PAUSE_IN_TYPING);
  /** The street that waits for its suggestions. A list that opens late would lie over the fields that come after it. */
  const typed = useRef('');
  const leaveStreet = () => {
    typed.current = '';
  };
  const close = () => {
    leaveStreet();
    setAddressData([]);
  };
  return {
    addressData,
    close,
    /** For the focus of the fields that come after it. */
    leaveStreet,
    suggest(street: string) {
      typed.current = street;
      afterPause(() => {
        if (!typed.current) return close();
        suggestAddresses(street).then(
          (found) => street === typed.current && setAddressData(found),
          (error) => console.log('No address suggestions:', error),
        );
      });
    },
    onPressOutside() {
      if (!keyboardVisible) close();
      // A browser puts it away by itself, and also tells of taps that lead from field to field.
      else if (!isBrowser()) Keyboard.dismiss();
    },
  };
}
