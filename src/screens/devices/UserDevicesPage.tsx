/*
 * Lists the patient's devices, marks which of them are defaults for a vital group, and offers a
 * button to add another. Data and actions come in as props, so the page holds no device state of
 * its own. Over the list it can lay one step of the onboarding tour and, while addedNewDevice is
 * set, a modal that greets the new device. The parent ends that greeting by passing null, as the
 * modal has no button here.
 */
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { CLICK_ADD_NEW_ON_DEVICES_PAGE, CLICK_DEVICE_ITEM_ON_DEVICES_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CustomListRow } from '#/components/CustomListRow';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { FittedText } from '#/components/FittedText';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { type DefaultDevices, type NewDevice, titleOfModel, type UserDevice } from '#/devices/userDevicesRegistry';
import type { AppOnboardingState } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import type { VitalGroupName } from '#/vitals/measurementRecord';
import { DevicePicture } from './knowledgeBasePictures';
import { GroupIcon } from './vitalGroupLooks';

interface UserDevicesPageProps {
  devices: UserDevice[];
  loading: boolean;
  /**
   * Maps a vital group to the id of its default device. One device may stand under several groups.
   */
  defaultDeviceOf: DefaultDevices;
  isDischarge: boolean;
  onboarding: AppOnboardingState;
  addedNewDevice: Pick<NewDevice, 'model'> | null;
  reload: () => void;
  addNewDevice: () => void;
  goToViewDevicePage: (device: UserDevice) => void;
  cancelAddDeviceFinishIntroduction: () => void;
  cancelRemoveDeviceFinishIntroduction: () => void;
}

interface DeviceRowProps {
  device: UserDevice;
  /** The groups whose default device it is. */
  groups: VitalGroupName[];
  onPress: () => void;
}

function DeviceRow({ device, groups, onPress }: DeviceRowProps) {
  const { f14, f18 } = useFontStyle();
  const { model, bluetooth, ble, bluetoothMac } = device;
  // Built for Bluetooth devices of either kind. Others have no address line, so an active one of
  // them shows its title alone.
  const address = bluetooth || ble ? `${t('Bluetooth MAC')}: ${bluetoothMac}` : null;
  // A device that is no group's default reads as inactive, and that note takes the place of the
  // address. For example, a Bluetooth device with one group shows its address, and the same device
  // with none shows the note.
  const detail = groups.length > 0 ? address : `(${t('Inactive')})`;
  return (
    <CustomListRow onPress={onPress}>
      <DevicePicture model={model} size={56} />
      <View style={styles.rowTexts}>
        <FittedText font={f18} style={styles.model}>
          {t(titleOfModel(model) ?? model)}
        </FittedText>
        {detail && <Text style={[styles.detail, f14]}>{detail}</Text>}
      </View>
      {groups.map((group) => (
        <GroupIcon key={group} group={group} />
      ))}
    </CustomListRow>
  );
}

export function UserDevicesPage(props: UserDevicesPageProps) {
  const { devices, loading, defaultDeviceOf, isDischarge, addedNewDevice } = props;
  const { f18 } = useFontStyle();
  const mayAdd = useLeadingEdge(100);
  // Each row gets the groups whose default id equals its own. With two groups pointing to id 7 and
  // a third to id 9, device 7 shows two icons, device 9 one and any other device none.
  const groups = Object.keys(defaultDeviceOf) as VitalGroupName[];

  const open = (device: UserDevice) => {
    track(CLICK_DEVICE_ITEM_ON_DEVICES_PAGE);
    props.goToViewDevicePage(device);
  };
  // The click is tracked even when mayAdd turns it down, so quick repeated presses count in
  // analytics without opening the catalogue again.
  const add = () => {
    track(CLICK_ADD_NEW_ON_DEVICES_PAGE);
    if (mayAdd()) props.addNewDevice();
  };

  // The footer is left out for a discharged patient, who can still open the listed devices and
  // pull to refresh. Pulling is disabled while a load is running.
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <FlatList
        showsVerticalScrollIndicator={false}
        data={devices}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <DeviceRow
            device={item}
            groups={groups.filter((group) => defaultDeviceOf[group] === item.id)}
            onPress={() => open(item)}
          />
        )}
        ListEmptyComponent={<Text style={[styles.empty, f18]}>{t('No device added')}</Text>}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={props.reload} />}
      />
      {!isDischarge && (
        <View style={styles.footer}>
          <PillButton label={t('Add New Device')} onPress={add} />
        </View>
      )}
      <Introduction {...props} />
      <DimmedModal visible={addedNewDevice !== null}>
        {addedNewDevice && <Greeting model={addedNewDevice.model} />}
      </DimmedModal>
    </SafeAreaView>
  );
}

function Greeting({ model }: { model: string }) {
  // The replacement is a function because a plain string would have its dollar signs read as
  // patterns. The translation must keep the xxx, or the device's name is missing from the text. A
  // model without a title appears under its model name.
  const text = t('You’ve successfully added the xxx in your App!').replace('xxx', () => titleOfModel(model) ?? model);
  return (
    <PopupCard
      picture={<Icon name="iconFace_BigSmile" size={72} color={Colors.mainColor} />}
      title={t('Great!')}
      text={text}
    />
  );
}

const NOTICE_TIME = 3000;
/**
 * Coach marks and notices share this distance from the bottom, which keeps them at the same height
 * above the footer's button.
 */
const MARK_BOTTOM = 84;

/** The step of the onboarding tour that belongs to this page. */
function Introduction(props: UserDevicesPageProps) {
  const { onboarding } = props;
  // The order sets the priority: the marks for adding and removing go before the notices that end
  // the tours, so at most one step shows even if several flags are set.
  if (onboarding.showAddDeviceIntroduction) {
    return <CoachMark text="Add_device_3" bottom={MARK_BOTTOM} />;
  }
  if (onboarding.showRemoveDeviceIntroduction) {
    return <CoachMark text="Remove_Device_3" points="up" bottom={MARK_BOTTOM} />;
  }
  // Pairs the text with the callback that clears its own flag. When that flag is cleared and the
  // other is still set, the second notice follows the first.
  const notice = onboarding.showAddDeviceFinishIntroduction
    ? { text: 'Add_device_10', end: props.cancelAddDeviceFinishIntroduction }
    : onboarding.showRemoveDeviceFinishIntroduction
      ? { text: 'Remove_Device_5', end: props.cancelRemoveDeviceFinishIntroduction }
      : null;
  // The key makes React mount a new AutoDisappear when the text changes, so a second notice gets
  // its own full time and doesn't inherit what is left of the first one's.
  return (
    notice && (
      <AutoDisappear key={notice.text} disappearTime={NOTICE_TIME} disappear={notice.end}>
        <TutorialPromptBubble notShowButtons content={t(notice.text)} style={styles.notice} />
      </AutoDisappear>
    )
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  rowTexts: { flex: 1, marginHorizontal: 12 },
  model: { color: Colors.title, fontWeight: 'bold' },
  detail: { color: Colors.secondaryText },
  empty: { padding: 32, color: Colors.secondaryText, textAlign: 'center' },
  footer: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  notice: { position: 'absolute', left: 20, right: 20, bottom: MARK_BOTTOM, borderRadius: 12 },
});
