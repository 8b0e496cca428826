import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { DimmedModal } from '../dialogs/DimmedModal';
import { PopupCard } from '../dialogs/PopupCard';
import { useIsSeen } from '../dialogs/useIsSeen';
import { Icon } from '../icons/Icon';
import { Text } from '../Text';
import { Colors, DefaultStyles } from '../theme/theme';

const CHOICES = ['Photos setting: none', 'Photos setting: limited', 'Photos setting: full'];
/** In milliseconds. */
const FRAME = 1200;

/** The phone's setting, with its tick moving to where it belongs. */
function SettingPicture() {
  const [allowed, setAllowed] = useState(false);
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!isSeen) return;
    const timer = setInterval(() => setAllowed((before) => !before), FRAME);
    return () => clearInterval(timer);
  }, [isSeen]);

  return (
    <View aria-hidden style={styles.picture}>
      <Text style={[DefaultStyles.textTitle, styles.heading]}>{t('Photos setting')}</Text>
      {CHOICES.map((choice, row) => (
        <View key={choice} style={[styles.row, allowed && row === 2 && styles.chosen]}>
          <Text style={DefaultStyles.textDark}>{t(choice)}</Text>
          {row === (allowed ? 2 : 0) && <Icon name="check" size={20} color={Colors.mainColor} />}
        </View>
      ))}
    </View>
  );
}

export const PhotoLibraryPopup = ({ visible, onGotIt }: { visible: boolean; onGotIt(): void }) => (
  <DimmedModal visible={visible}>
    <PopupCard
      title={t('Please allow using “Photos”')}
      text={
        isAndroid()
          ? t('To use a picture, please grant the Files permission in the settings')
          : t('To use a picture, please turn on the “Photos” on the next screen')
      }
      buttons={[{ label: t('Got it'), onPress: onGotIt }]}
    >
      {!isAndroid() && <SettingPicture />}
    </PopupCard>
  </DimmedModal>
);

const styles = StyleSheet.create({
  picture: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 260,
    gap: 2,
    padding: 14,
    borderRadius: 12,
    backgroundColor: Colors.background,
  },
  heading: { marginBottom: 10, textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 42,
    paddingHorizontal: 12,
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 8,
    backgroundColor: 'white',
  },
  chosen: { borderColor: Colors.mainColor },
});
