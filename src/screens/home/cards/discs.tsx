import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';

/** Stands where the progress ring of an open goal stands. */
export const CheckDisc = ({ color }: { color: string }) => (
  <View style={[styles.disc, styles.check, { backgroundColor: color }]}>
    <Icon name="iconcheck" size={30} color="white" />
  </View>
);

/** Heads a popup's card. */
export const PictureDisc = ({ icon }: { icon: string }) => (
  <View style={[styles.disc, styles.picture]}>
    <Icon name={icon} size={50} color={Colors.mainColor} />
  </View>
);

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  check: { width: 66, height: 66, borderRadius: 33 },
  picture: { width: 90, height: 90, borderRadius: 45, backgroundColor: Colors.tint },
});
