import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CloseButton } from '#/components/buttons/CloseButton';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { selectShareDataDuration } from '#/features/chat/outgoingMessages';
import { t } from '#/i18n/translator';
import { openCamera } from '#/navigation/openCamera';
import { useAppDispatch, useAppState } from '#/store/useStore';

const RANGES = [
  {
    vitalName: 'BG',
    image: 'icon_BG_Frame_Blue',
    description: 'BLOOD SUGAR DATA',
    event: events.CLICK_SHARE_BLOOD_SUGAR_DATA_ON_MESSAGES_PAGE,
  },
  {
    vitalName: 'BP',
    image: 'icon_BP_Frame_Blue',
    description: 'BLOOD PRESSURE DATA',
    event: events.CLICK_SHARE_BLOOD_PRESSURE_DATA_ON_MESSAGES_PAGE,
  },
];

function ChatShareButton({ image, description, onPress }: { image: string; description: string; onPress(): void }) {
  const { f18 } = useFontStyle();
  return (
    <TouchableOpacity role="button" once onPress={onPress} style={styles.row}>
      <View style={styles.tile}>
        <Icon name={image} size={28} color="white" />
      </View>
      <Text style={[styles.words, f18]}>{t(description)}</Text>
    </TouchableOpacity>
  );
}

function takePhoto() {
  track(events.CLICK_SHARE_PHOTO_ON_MESSAGES_PAGE);
  void openCamera('TakePhoto');
}

/** Two weeks of the readings that the patient's programme has, or a photo. */
export function SharePanel({ onClose }: { onClose(): void }) {
  const dispatch = useAppDispatch();
  const groups = useAppState(({ measurements }) => measurements.supportedVitalGroups);
  const { f20 } = useFontStyle();
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Text role="heading" style={[styles.words, f20]}>
          {t('Share')}
        </Text>
        <CloseButton onPress={onClose} />
      </View>
      {RANGES.filter(({ vitalName }) => groups.some(({ name }) => name === vitalName)).map(
        ({ vitalName, event, ...row }) => (
          <ChatShareButton
            key={vitalName}
            {...row}
            onPress={() => {
              track(event);
              dispatch(selectShareDataDuration({ vitalName, duration: 'TWO_WEEK' }));
            }}
          />
        ),
      )}
      <ChatShareButton image="camera-icon-small" description="PHOTO" onPress={takePhoto} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 10, paddingLeft: 16, paddingRight: 6, paddingTop: 4, paddingBottom: 16 },
  head: { flexDirection: 'row', alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderRadius: 10,
    backgroundColor: Colors.mainColor,
  },
  words: { flex: 1, color: Colors.text, fontWeight: 'bold' },
});
