/*
 * Lists the device manuals that suit the vital groups held in the store, and opens the one that is
 * pressed. The groups are read through a selector, so the list follows the store when they change.
 * A press first reports the click and then dispatches the navigation.
 */
import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_MANUAL_ITEM_ON_USER_MANUALS_PAGE, PROPERTIES_USER_MANUAL_TITLE } from '#/analytics/events';
import { ListRow } from '#/components/layout/ListRow';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { DEVICE_DESCRIPTIONS } from '#/devices/knowledgeBase';
import { goToViewDeviceManualPage, MANUAL_MODELS, type ManualModel } from '#/features/settings/userManualsSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { DevicePicture } from '../../devices/knowledgeBasePictures';

/** The manuals for what the programme measures, whichever devices the patient has. */
function UserManualsPage() {
  const dispatch = useAppDispatch();
  const groups = useAppState((state) => state.measurements.supportedVitalGroups);
  // The filter keeps the order of MANUAL_MODELS, whatever the order of the groups. With no groups,
  // or none that a manual's device belongs to, the page is empty.
  const supportedDevices = MANUAL_MODELS.filter((model) =>
    groups.some(({ name }) => name === DEVICE_DESCRIPTIONS[model].group),
  );

  const open = (model: ManualModel) => {
    // The title is sent as it stands in the descriptions, while the row shows it translated, so
    // the event has the same value in every language.
    trackWithProperties(CLICK_MANUAL_ITEM_ON_USER_MANUALS_PAGE, {
      [PROPERTIES_USER_MANUAL_TITLE]: DEVICE_DESCRIPTIONS[model].title,
    });
    dispatch(goToViewDeviceManualPage(model));
  };

  return (
    <ScrollView style={styles.page}>
      {supportedDevices.map((model) => (
        <ListRow
          key={model}
          left={<DevicePicture model={model} />}
          title={t(DEVICE_DESCRIPTIONS[model].title)}
          aria-label={t(DEVICE_DESCRIPTIONS[model].title)}
          onPress={() => open(model)}
        />
      ))}
    </ScrollView>
  );
}

export const UserManualsScreen = preventEarlyMounting()(UserManualsPage, 'UserManuals');

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.background } });
