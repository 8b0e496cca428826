import type { ReactElement } from 'react';
import { Dimensions, Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { PillButton } from '../buttons/PillButton';
import { Icon } from '../icons/Icon';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';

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
  const { f18 } = useFontStyle();
  return (
    <View style={styles.card}>
      <TopPicture image={image} icon={icon} error={error} />
      <Text style={[styles.description, f18]}>{description}</Text>
      {!hideCta && (
        <PillButton label={labelText || t('Got it')} labelStyle={f18} disabled={disabled} onPress={onPress} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    width: Dimensions.get('window').width - 40,
    borderRadius: 16,
    padding: 24,
    backgroundColor: 'rgb(239,239,239)',
  },
  image: { width: 90, height: 90 },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: 36,
    backgroundColor: Colors.mainColor,
  },
  description: { marginVertical: 20, color: 'black', textAlign: 'center' },
});
