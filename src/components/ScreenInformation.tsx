import { Image, type ImageProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from './icons/Icon';
import { Text } from './Text';
import { Colors } from './theme/theme';

interface ScreenInformationProps {
  /** A glyph when it has a name, else a picture. */
  icon?: {
    name?: string;
    size?: number;
    style?: StyleProp<ViewStyle>;
    imageUri?: string;
    imageDefaultSource?: ImageProps['defaultSource'];
  };
  title?: string;
  content: string;
  onImageError?: () => void;
}

const GREY = Colors.secondaryText;

export function ScreenInformation({ icon = {}, title, content, onImageError }: ScreenInformationProps) {
  const { name, size = 28, style, imageUri, imageDefaultSource } = icon;
  return (
    <View style={styles.row}>
      <View style={styles.slot}>
        {name ? (
          <Icon name={name} size={size} color={GREY} style={style} />
        ) : (
          <Image
            source={{ uri: imageUri }}
            defaultSource={imageDefaultSource}
            resizeMode="contain"
            style={{ width: size, height: size }}
            onError={onImageError}
          />
        )}
      </View>
      <View style={styles.texts}>
        {title ? <Text style={[styles.text, styles.title]}>{title}</Text> : null}
        <Text style={styles.text}>{content}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', padding: 20, backgroundColor: 'white' },
  slot: { height: 28, justifyContent: 'center', marginRight: 12 },
  texts: { flex: 1 },
  text: { fontSize: 16, lineHeight: 22, color: GREY, fontWeight: '400' },
  title: { fontWeight: '600', marginBottom: 4 },
});
