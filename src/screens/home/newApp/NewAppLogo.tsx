import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';

/** The successor's logo as the back end sends it, else this app's own with a plus. */
export function NewAppLogo({ address, size = 60 }: { address: string | null; size?: number }) {
  if (address) {
    const frame = { width: size, height: size, borderRadius: size / 5 };
    return <CacheImage source={{ uri: address }} resizeMode="contain" style={frame} />;
  }
  const plus = size * 0.4;
  return (
    <View aria-hidden>
      <AppLogo size={size} />
      <Text style={[styles.plus, { width: plus, borderRadius: plus / 2, fontSize: plus * 0.8, lineHeight: plus }]}>
        +
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  plus: {
    position: 'absolute',
    top: -4,
    right: -4,
    overflow: 'hidden',
    backgroundColor: '#F7C65C',
    color: Colors.text,
    fontWeight: 'bold',
    textAlign: 'center',
  },
});
