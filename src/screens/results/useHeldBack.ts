import { useFocusEffect } from '@react-navigation/native';
import { onHardwareBack } from '#/platform/phone';

const holdBack = () => onHardwareBack(() => true);

/** The phone's back button does nothing while the screen is on top: it is left through its own buttons. */
export const useHeldBack = () => useFocusEffect(holdBack);
