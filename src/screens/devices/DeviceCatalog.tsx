/*
 * Lists the device models on offer as radio rows and sends the chosen one on to the step where the
 * way of adding it is picked. The container reads the store, lets offeredDevices work out the list
 * and wraps the dispatch, so the page itself works from props and local state. A tap on a row
 * stores that device in the page's state, which highlights the row and enables Next, and Next then
 * hands the stored device to the container's callback. Nothing reaches the store before Next is
 * pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_DEVICE_ITEM_ON_DEVICE_CATALOG_PAGE, PROPERTIES_DEVICE_MODEL } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialTipBox } from '#/components/hints/TutorialTipBox';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { goToSelectAddDeviceMethodPage } from '#/devices/deviceFormSlice';
import type { SupportedDevice } from '#/devices/knowledgeBase';
import { descriptionOfModel } from '#/devices/userDevicesRegistry';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { offeredDevices } from './catalogue';
import { DevicePicture } from './knowledgeBasePictures';

interface DeviceCatalogPageProps {
  supportedDevices: SupportedDevice[];
  showAddDeviceIntroduction: boolean;
  /**
   * Takes the whole device object, not just its model name, because the container passes it
   * straight to the slice's action.
   */
  goToSelectAddDeviceMethodPage: (device: SupportedDevice) => void;
}

/** The patient picks the model that they want to add. */
export function DeviceCatalogContainer() {
  const dispatch = useAppDispatch();
  const groups = useAppState((state) => state.measurements.supportedVitalGroups);
  const models = useAppState((state) => state.userDevices.supportedDevices);
  const extendDevices = useAppState((state) => state.userProfile.extendDevices);
  const showAddDeviceIntroduction = useAppState((state) => state.appOnboarding.showAddDeviceIntroduction);
  // The list is worked out again when the container renders. Choosing a row changes state inside
  // the page alone, so a selection doesn't run offeredDevices again.
  return (
    <DeviceCatalogPage
      supportedDevices={offeredDevices(models, groups, extendDevices)}
      showAddDeviceIntroduction={showAddDeviceIntroduction}
      goToSelectAddDeviceMethodPage={(device) => dispatch(goToSelectAddDeviceMethodPage(device))}
    />
  );
}

interface ModelRowProps {
  /**
   * Looks up both the picture and the texts, and also serves as the row's key in the list, so two
   * offered devices must not share a model.
   */
  model: string;
  selected: boolean;
  onPress: () => void;
}

function ModelRow({ model, selected, onPress }: ModelRowProps) {
  const { f16, f18 } = useFontStyle();
  // May come back without a value for a model that the registry doesn't describe. The optional
  // chaining below then leaves both texts empty, while the row can still be pressed.
  const description = descriptionOfModel(model);
  return (
    <TouchableOpacity
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      style={[styles.row, selected && styles.selectedRow]}
    >
      <DevicePicture model={model} size={72} />
      <View style={styles.texts}>
        <Text style={[styles.title, f18, selected && styles.selectedText]}>{description?.title}</Text>
        <Text style={[styles.subtitle, f16, selected && styles.selectedText]}>{description?.subtitle}</Text>
      </View>
    </TouchableOpacity>
  );
}

export function DeviceCatalogPage(props: DeviceCatalogPageProps) {
  const { f18, f20 } = useFontStyle();
  // Holds the very object from the list, and a row counts as selected by identity, not by model.
  // The highlight therefore depends on the list keeping the same device objects between renders.
  const [selectedDevice, setSelectedDevice] = useState<SupportedDevice | null>(null);
  // 0 shows the tip and 1 hides it. AutoDisappear gets 3000 and the callback that sets 1. The
  // status lives in this component, so a fresh mount starts at 0 again for as long as the store
  // still asks for the introduction. The tip lies over the list and lets touches through, so a row
  // under it can be pressed meanwhile.
  const [addDeviceIntroductionStatus, setAddDeviceIntroductionStatus] = useState(0);
  const maySelect = useLeadingEdge(10);

  // This return has to stay below the hooks above: React needs the same hooks in the same order at
  // each render, and the list may change between empty and filled while the page is mounted.
  if (props.supportedDevices.length === 0) {
    return (
      <View style={[styles.page, styles.empty]}>
        <Icon name="alert-circle-outline" size={96} color={Colors.inactive} />
        <Text style={[styles.emptyText, f18]}>{t('No bluetooth devices to add at this time')}</Text>
      </View>
    );
  }

  const select = (device: SupportedDevice) => {
    // Tracked before the gate below, so a tap that maySelect turns down is still counted, though
    // it leaves the selection as it was.
    trackWithProperties(CLICK_DEVICE_ITEM_ON_DEVICE_CATALOG_PAGE, { [PROPERTIES_DEVICE_MODEL]: device.model });
    if (maySelect()) setSelectedDevice(device);
  };
  // Does nothing while no device is chosen. The button is disabled then as well, but the check is
  // also what narrows the type from null to a device.
  const goOn = () => selectedDevice && props.goToSelectAddDeviceMethodPage(selectedDevice);

  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      <ScrollView contentContainerStyle={styles.list}>
        <Text style={[styles.heading, f20]}>{t('Choose the device that you want to add')}</Text>
        {props.supportedDevices.map((device) => (
          <ModelRow
            key={device.model}
            model={device.model}
            selected={device === selectedDevice}
            onPress={() => select(device)}
          />
        ))}
      </ScrollView>
      <View style={styles.footer}>
        <PillButton label={t('Next')} disabled={!selectedDevice} onPress={goOn} />
      </View>
      {props.showAddDeviceIntroduction && addDeviceIntroductionStatus === 0 && (
        <AutoDisappear disappearTime={3000} disappear={() => setAddDeviceIntroductionStatus(1)}>
          <View pointerEvents="none" style={styles.tip}>
            <TutorialTipBox imageName="point_up" content={t('Add_device_4')} style={styles.bubble} />
          </View>
        </AutoDisappear>
      )}
    </SafeAreaView>
  );
}

/**
 * A plain row has margin 1 and border 1, a selected one margin 0 and border 2. Both add up to 2,
 * so the content doesn't shift when the selection moves. Change these values together.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  empty: { alignItems: 'center', justifyContent: 'center', gap: 20, padding: 32 },
  emptyText: { color: Colors.secondaryText, textAlign: 'center' },
  list: { gap: 12, paddingHorizontal: 20, paddingVertical: 24 },
  heading: { marginBottom: 4, color: Colors.title, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    margin: 1,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: '#D5DBE2',
  },
  selectedRow: { margin: 0, borderWidth: 2, borderColor: Colors.mainColor },
  texts: { flex: 1 },
  title: { color: Colors.bodyText, fontWeight: 'bold' },
  subtitle: { color: Colors.secondaryText },
  selectedText: { color: 'black' },
  footer: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  tip: { position: 'absolute', left: 20, right: 20, top: 180 },
  bubble: { borderRadius: 12 },
});
