/*
 * Shows the device held in the deviceForm slice, with its picture, its names, a Bluetooth address
 * where it applies and a row for each vital group it can serve. What the page displays comes from
 * the store, and changes go back as dispatched actions, so a row turns from button to label once
 * defaultDeviceOf names this device. Removal takes two steps: the link opens a modal, and the
 * modal's positive button dispatches the action. Local state covers just the modal and the coach
 * mark.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import {
  CLICK_REMOVE_DEVICE_ON_DEVICE_PAGE,
  CLICK_SET_AS_DEFAULT_DEVICE_ON_DEVICE_PAGE,
  PROPERTIES_DEVICE_MAC,
  PROPERTIES_DEVICE_TYPE,
} from '#/analytics/events';
import { isDischarged } from '#/auth/careStatus';
import { PillButton } from '#/components/buttons/PillButton';
import { TextLink } from '#/components/buttons/TextLink';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { removeDevice } from '#/devices/deviceFormSlice';
import { descriptionOfModel } from '#/devices/userDevicesRegistry';
import { setDefaultDeviceForVitalGroup } from '#/devices/userDevicesSlice';
import { cancelRemoveDeviceIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { FormRow } from './FormRow';
import { DevicePicture } from './knowledgeBasePictures';
import { GROUP_LOOKS, GroupIcon } from './vitalGroupLooks';

interface DefaultRowProps {
  group: VitalGroupName;
  /**
   * Chooses between two forms: a plain label when true, a button when false. A default can
   * therefore be replaced by choosing another device, but not switched off here.
   */
  isDefault: boolean;
  onSet: () => void;
}

/**
 * The whole sentence, device wording included, is the key given to t, so changing that wording in
 * GROUP_LOOKS changes the translation key too. A group with no wording there falls back to its own
 * name.
 */
function DefaultRow({ group, isDefault, onSet }: DefaultRowProps) {
  const { f16 } = useFontStyle();
  if (isDefault) {
    return (
      <View style={styles.defaultRow}>
        <GroupIcon group={group} size={28} />
        <Text style={[styles.defaultText, f16]}>{t(`Default ${GROUP_LOOKS[group]?.device ?? group} Device`)}</Text>
      </View>
    );
  }
  return <PillButton label={t('Set As Default Device')} look="outlined" onPress={onSet} />;
}

/** One of the patient's devices. */
export function ViewDevicePage() {
  const dispatch = useAppDispatch();
  // The form may lack an id or a model, which is why both are guarded below before use.
  const { id, model, bluetooth, ble, bluetoothMac, compatibleVitalGroups } = useAppState((state) => state.deviceForm);
  const defaultDeviceOf = useAppState((state) => state.userDevices.defaultDeviceOf);
  const showRemoveDeviceIntroduction = useAppState((state) => state.appOnboarding.showRemoveDeviceIntroduction);
  // Hides the removal link for a discharged patient; the default rows do not depend on it.
  const isDischarge = useAppState(isDischarged);
  const [showModal, setShowModal] = useState(false);
  // 0 lets the coach mark show, 1 puts it away. It never goes back to 0, but it lasts only as long
  // as this page is mounted, while the store's flag outlives it.
  const [removeDeviceIntroductionStatus, setRemoveDeviceIntroductionStatus] = useState(0);
  const description = descriptionOfModel(model ?? '');
  // An empty address becomes N/A as well as a missing one, which ?? would let through. The same
  // text goes to the form row and to analytics.
  const address = bluetoothMac || 'N/A';

  const trackDevice = (event: string) =>
    trackWithProperties(event, { [PROPERTIES_DEVICE_TYPE]: model, [PROPERTIES_DEVICE_MAC]: address });

  // The tap is tracked even when the form has no id; the dispatch is then skipped.
  const setDefault = (group: VitalGroupName) => {
    trackDevice(CLICK_SET_AS_DEFAULT_DEVICE_ON_DEVICE_PAGE);
    if (id) dispatch(setDefaultDeviceForVitalGroup(group, id));
  };
  // Puts the coach mark away before the modal opens, but leaves the store's flag alone, so
  // cancelling does not end the introduction for good.
  const askToRemove = () => {
    trackDevice(CLICK_REMOVE_DEVICE_ON_DEVICE_PAGE);
    setRemoveDeviceIntroductionStatus(1);
    setShowModal(true);
  };
  // Runs on confirmation only. The modal closes first, and the introduction is cancelled in the
  // store if it was still due, since the user has now found the way to remove a device.
  const remove = () => {
    setShowModal(false);
    dispatch(removeDevice());
    if (showRemoveDeviceIntroduction) dispatch(cancelRemoveDeviceIntroduction());
  };

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.picture}>
          <DevicePicture model={model ?? ''} size={160} />
        </View>
        <FormRow label="Device" value={t(description?.title)} />
        <FormRow label="Type" value={t(description?.subtitle)} />
        {(bluetooth || ble) && <FormRow label="Bluetooth MAC" value={address} />}
        <View style={styles.defaults}>
          {compatibleVitalGroups.map((group) => (
            <DefaultRow
              key={group}
              group={group}
              isDefault={defaultDeviceOf[group] === id}
              onSet={() => setDefault(group)}
            />
          ))}
        </View>
        <View>
          {showRemoveDeviceIntroduction && removeDeviceIntroductionStatus === 0 && (
            <AutoDisappear disappearTime={3000} disappear={() => setRemoveDeviceIntroductionStatus(1)}>
              <CoachMark text="Remove_Device_4" bottom="100%" />
            </AutoDisappear>
          )}
          {!isDischarge && <TextLink underlined label={t('Remove Device')} onPress={askToRemove} />}
        </View>
      </ScrollView>
      <DimmedModal visible={showModal}>
        <ConfirmModalBody
          title={t('Confirm Remove Device')}
          description={t('Are you sure you want to remove this device?')}
          positiveLabel={t('Remove')}
          negativeLabel={t('Cancel')}
          onPositivePress={remove}
          onNegativePress={() => setShowModal(false)}
        />
      </DimmedModal>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { flexGrow: 1, paddingBottom: 20 },
  picture: { alignItems: 'center', paddingVertical: 16, backgroundColor: 'white' },
  defaults: { gap: 12, padding: 20 },
  defaultRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  defaultText: { flexShrink: 1, color: Colors.title },
});
