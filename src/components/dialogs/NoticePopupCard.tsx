import type { ReactElement } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { Colors } from '../theme/theme';
import { PopupCard } from './PopupCard';

interface TopPicture {
  /** Goes before `icon`, and `icon` before `error`. */
  image?: ImageSourcePropType;
  icon?: ReactElement;
  error?: boolean;
}

interface NoticePopupCardProps extends TopPicture {
  description?: string;
  hideCta?: boolean;
  labelText?: string;
  disabled?: boolean;
  onPress?: () => void;
}

function TopPicture({ image, icon, error }: TopPicture) {
  if (image) return <Image source={image} style={styles.image} resizeMode="contain" />;
  if (icon) return icon;
  if (error) {
    return (
      <View style={styles.disc}>
        <Icon name="wifi-off" size={40} color="white" />
      </View>
    );
  }
  return <Icon name="iconcheck1" size={72} color={Colors.mainColor} />;
}

export function NoticePopupCard(props: NoticePopupCardProps) {
  const { image, icon, error, description, hideCta, labelText, disabled, onPress } = props;
  return (
    <PopupCard
      picture={<TopPicture image={image} icon={icon} error={error} />}
      text={description}
      buttons={[!hideCta && { label: labelText || t('Got it'), disabled, onPress }]}
      style={styles.card}
      textStyle={styles.description}
    />
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.popupGrey },
  image: { width: 90, height: 90 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: 36,
    backgroundColor: Colors.mainColor,
  },
  description: { color: 'black' },
});
