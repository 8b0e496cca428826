/*
 * Supplies the signs, the drawn monitor and the text styles for instructions that mix words with
 * symbols. The two signs share an inline style that sets them level with the words, and
 * PairingScreen reuses the pairing sign at a larger size inside a framed monitor. The instruction
 * styles come from a hook because the font size does, so they must be read during render.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';

/** The sign on the monitor's Bluetooth button, for a line of text. */
export const BluetoothSign = () => (
  <View style={styles.inline}>
    <Icon name="bluetooth" size={20} color={Colors.mainColor} />
  </View>
);

/** What the monitor flashes while it pairs: a "P" of straight segments. */
export const PairingSign = ({ size = 20 }: { size?: number }) => (
  <View style={styles.inline}>
    <Svg width={size} height={size} viewBox="0 0 20 20" aria-label="P">
      <Path d="M6 18V2h8v8H6" fill="none" stroke={Colors.text} strokeWidth={2.5} strokeLinejoin="bevel" />
    </Svg>
  </View>
);

/**
 * The sign is enlarged from 20 to 64 and scales through its viewBox, so the stroke thickens with
 * it.
 */
export const PairingScreen = () => (
  <View style={styles.monitor}>
    <Text style={styles.maker}>OMRON</Text>
    <View style={styles.screen}>
      <PairingSign size={64} />
    </View>
  </View>
);

/** Of the monitor's instructions, whose sentences have signs among their words. */
export const useInstructionStyles = () => ({ plain: [styles.instruction, useFontStyle().f18], strong: styles.strong });

const styles = StyleSheet.create({
  inline: { transform: [{ translateY: 3 }] },
  monitor: {
    alignItems: 'center',
    gap: 10,
    padding: 20,
    paddingTop: 12,
    borderWidth: 2,
    borderRadius: 16,
    borderColor: Colors.mainColor,
    backgroundColor: 'rgba(49,119,201,0.2)',
  },
  maker: { color: Colors.mainText, fontSize: 18, lineHeight: 24, fontWeight: 'bold', letterSpacing: 2 },
  screen: {
    width: 140,
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: 'white',
  },
  instruction: { alignSelf: 'stretch', color: Colors.text },
  strong: { fontWeight: 'bold' },
});
