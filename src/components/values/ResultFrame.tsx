import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '../Text';
import { Colors } from '../theme/theme';

interface ResultFrameProps {
  size?: number;
  thickness?: number;
  color?: ColorValue;
  backgroundColor?: ColorValue;
  value?: number;
  topText?: string;
  bottomText?: string;
  topTextStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
  bottomTextStyle?: StyleProp<TextStyle>;
}

const disc = (diameter: number, backgroundColor: ColorValue) => ({
  width: diameter,
  height: diameter,
  borderRadius: diameter / 2,
  backgroundColor,
});

/** A ring around a value. */
export function ResultFrame(props: ResultFrameProps) {
  const { size = 200, thickness = 10, color = 'lightgray', backgroundColor = '#FAFAFA' } = props;
  return (
    <View style={[styles.centred, disc(size, color)]}>
      <View style={[styles.centred, disc(size - 2 * thickness, backgroundColor)]}>
        <Text style={[styles.small, props.topTextStyle]}>{props.topText}</Text>
        <Text style={[styles.value, props.valueStyle]}>{props.value}</Text>
        <Text style={[styles.grey, props.bottomTextStyle]}>{props.bottomText}</Text>
      </View>
    </View>
  );
}

const grey = { color: Colors.secondaryText };

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  grey: { ...grey, fontSize: 16, lineHeight: 20 },
  small: { ...grey, fontSize: 12, lineHeight: 16 },
  value: { fontSize: 48, lineHeight: 56, fontWeight: 'bold' },
});
