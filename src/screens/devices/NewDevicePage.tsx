/*
 * Shows the device being added, lets the patient enter its Bluetooth address and submits the form.
 * The form lives in the store: typing dispatches fieldChange, and the validation errors and the
 * error message are read back from there. Add either opens the error pop-up at once, when the
 * address already has a validation error, or dispatches addDevice, whose failure can open the same
 * pop-up through errorMessage. Closing the pop-up clears both causes and puts the focus back in
 * the address field.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInput as TextInputHandle, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import {
  CLICK_ADD_DEVICE_ON_NEW_DEVICE_PAGE,
  CLICK_CANCEL_ON_NEW_DEVICE_PAGE,
  EVENT_ADD_DEVICE_ERROR,
  PROPERTIES_FAILED_REASON,
} from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { TextLink } from '#/components/buttons/TextLink';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { CoachMark } from '#/components/hints/CoachMark';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { addDevice, type DeviceFormState, dismissErrorMessage, fieldChange, goBack } from '#/devices/deviceFormSlice';
import { descriptionOfModel } from '#/devices/userDevicesRegistry';
import { cancelAddDeviceIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { FormRow } from './FormRow';
import { DevicePicture } from './knowledgeBasePictures';

/**
 * Serves as the translator key for the pop-up's title and as the failure reason sent to analytics,
 * so a new wording changes both.
 */
const INVALID_ADDRESS = 'Invalid MAC address';

/**
 * The order of the checks matters when several flags are set: with ble and bluetooth both true the
 * row reads Bluetooth Low Energy. With none set it reads N/A.
 */
function interfaceOf({ ble, bluetooth, jack, wifi }: DeviceFormState) {
  if (ble) return 'Bluetooth Low Energy';
  if (bluetooth) return 'Bluetooth';
  if (jack) return 'Headphone Jack';
  return wifi ? 'Wi-Fi' : 'N/A';
}

/** The patient checks or types the device's address and adds it. */
export function NewDevicePage() {
  const dispatch = useAppDispatch();
  const form = useAppState((state) => state.deviceForm);
  const showAddDeviceIntroduction = useAppState((state) => state.appOnboarding.showAddDeviceIntroduction);
  const { f16 } = useFontStyle();
  // False from a refused press of Add until the pop-up is closed. It is kept apart from the form's
  // validation errors so that an address that is still being typed doesn't open the pop-up.
  const [resultValidation, setResultValidation] = useState(true);
  const [addDeviceIntroductionStatus, setAddDeviceIntroductionStatus] = useState(0);
  const addressInput = useRef<TextInputHandle>(null);
  const description = descriptionOfModel(form.model ?? '');

  // Two sources open the same pop-up: the check made on this page and an error message in the
  // form. Null is the one value of errorMessage that means no error.
  const isInvalid = !resultValidation || form.errorMessage !== null;
  // Remembers the previous value, so that the effect can tell a pop-up that has just closed from a
  // page that has just opened. Without it the field would take the focus at the first render.
  const wasInvalid = useRef(false);
  useEffect(() => {
    // Only now: while a pop-up is open, nothing behind it can have the focus.
    if (wasInvalid.current && !isInvalid) addressInput.current?.focus();
    // Has to come after the comparison above, which still needs the old value. The input's ref is
    // empty when the form has no Bluetooth row, hence the optional call there.
    wasInvalid.current = isInvalid;
  }, [isInvalid]);

  // A known validation error stops here, so nothing is dispatched and the click isn't tracked. It
  // also takes away the coach mark beside the button. On the other path the introduction is
  // cancelled right after addDevice is dispatched, without waiting for its outcome.
  const add = () => {
    if (form.validationErrors.bluetoothMac) {
      setResultValidation(false);
      setAddDeviceIntroductionStatus(1);
      return;
    }
    track(CLICK_ADD_DEVICE_ON_NEW_DEVICE_PAGE);
    dispatch(addDevice());
    if (showAddDeviceIntroduction) dispatch(cancelAddDeviceIntroduction());
  };

  const cancel = () => {
    track(CLICK_CANCEL_ON_NEW_DEVICE_PAGE);
    goBack();
  };

  // Clears both sources, since either may have opened the pop-up and one left standing would keep
  // it open. The error event is sent here, when the patient closes the pop-up, and not when it
  // appears.
  const correct = () => {
    setResultValidation(true);
    dispatch(dismissErrorMessage());
    trackWithProperties(EVENT_ADD_DEVICE_ERROR, { [PROPERTIES_FAILED_REASON]: INVALID_ADDRESS });
  };

  return (
    <>
      <ScrollingPage style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.picture}>
          <DevicePicture model={form.model ?? ''} size={160} />
        </View>
        <FormRow label="Device" value={description?.title} />
        <FormRow label="Type" value={description?.subtitle} />
        <FormRow label="Interface" value={interfaceOf(form)} />
        {form.bluetooth && (
          <FormRow label="Bluetooth MAC">
            <TextInput
              ref={addressInput}
              aria-label={t('Bluetooth MAC')}
              value={form.bluetoothMac ?? ''}
              // The form cuts the digits: pasted separators would take their places in the field.
              onChangeText={(text) => dispatch(fieldChange('bluetoothMac', text))}
              onSubmitEditing={Keyboard.dismiss}
              editable={form.editableFields.includes('bluetoothMac')}
              placeholder={t('Type here')}
              placeholderTextColor={Colors.secondaryText}
              autoCapitalize="characters"
              autoCorrect={false}
              returnKeyType="done"
              style={[styles.input, f16]}
            />
          </FormRow>
        )}
        <View style={styles.buttons}>
          {showAddDeviceIntroduction && addDeviceIntroductionStatus === 0 && <CoachMark text="Add_device_9" />}
          <PillButton label={t('Add Device')} onPress={add} />
          <TextLink underlined label={t('Cancel')} onPress={cancel} />
        </View>
      </ScrollingPage>
      {isInvalid && (
        <DimmedModal visible>
          <MessageModalBody
            title={t(INVALID_ADDRESS)}
            description={t('Please ensure MAC accurate')}
            labelText={t('OK')}
            onPress={correct}
          />
        </DimmedModal>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Colors.background },
  content: { flexGrow: 1, paddingBottom: 20 },
  picture: { alignItems: 'center', paddingVertical: 16, backgroundColor: 'white' },
  input: { flex: 1, minWidth: 0, minHeight: 36, color: Colors.text, textAlign: 'right' },
  buttons: { gap: 12, paddingHorizontal: 20, paddingTop: 28 },
});
