import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { CareGradient } from '../../readings/CareGradient';

export interface Face {
  avatar?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  displayName?: string;
  backgroundColor?: string;
  /** The patient's own colours. */
  isGradient?: boolean;
}

export function getDefaultAvatar({ firstName, lastName, displayName }: Face) {
  const whole = typeof displayName === 'string' ? displayName.trim() : '';
  const first = firstName || whole;
  const second = lastName || whole.slice(whole.lastIndexOf(' ') + 1);
  return first.charAt(0) + (first === second ? '' : second.charAt(0));
}

/** Someone's picture, or their initials. */
export function AvatarChatComponent(face: Face) {
  const { avatar, isGradient, backgroundColor = Colors.secondaryText } = face;
  return (
    <View aria-hidden style={[styles.circle, { backgroundColor }]}>
      {isGradient && <CareGradient colors={['#337CCC', '#00C4BB']} />}
      {avatar ? (
        <CacheImage source={{ uri: avatar }} resizeMode="cover" style={styles.circle} />
      ) : (
        <Text style={styles.initials}>{getDefaultAvatar(face)}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    overflow: 'hidden',
  },
  initials: { color: 'white', fontSize: 16, fontWeight: 'bold' },
});
