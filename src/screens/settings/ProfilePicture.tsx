import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { useAppState } from '#/store/useStore';

/** The patient's picture in a circle, or a figure in its place. */
export function ProfilePicture({ size }: { size: number }) {
  const link = useAppState((state) => state.userProfile.avatar?.link);
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={[styles.circle, circle]}>
      {link ? (
        <CacheImage source={{ uri: link }} resizeMode="cover" style={circle} />
      ) : (
        <Icon name="iconProfile" size={0.6 * size} color="white" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: Colors.mainColor },
});
