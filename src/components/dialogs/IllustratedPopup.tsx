import { StyleSheet, View } from 'react-native';
import { Illustration } from '../illustrations/Illustration';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';

interface IllustratedPopupProps {
  title?: string;
  secondTitle?: string;
  description?: string;
  textAlignCenter?: boolean;
  image?: string;
  imageStyle?: { width: number; height: number };
  primaryButtonTitle?: string;
  onPrimaryButton?: () => void;
  secondButonTitle?: string;
  onSecondButton?: () => void;
}

/** Its texts keep their size: the card has to fit on every screen. */
export function IllustratedPopup(props: IllustratedPopupProps) {
  const { image = '', imageStyle = { width: 150, height: 90 } } = props;
  const align = props.textAlignCenter && styles.centred;
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        {props.title ? <Text style={[styles.title, align]}>{props.title}</Text> : null}
        {props.secondTitle ? <Text style={[styles.title, align]}>{props.secondTitle}</Text> : null}
        {props.description ? <Text style={[styles.description, align]}>{props.description}</Text> : null}
      </View>
      <View style={imageStyle}>
        <Illustration name={image} {...imageStyle} />
      </View>
      <TouchableOpacity role="button" style={styles.primary} onPress={props.onPrimaryButton}>
        <Text style={styles.primaryLabel}>{props.primaryButtonTitle}</Text>
      </TouchableOpacity>
      <TouchableOpacity role="button" style={styles.second} onPress={props.onSecondButton}>
        <Text style={styles.secondLabel}>{props.secondButonTitle}</Text>
      </TouchableOpacity>
    </View>
  );
}

const label = { fontSize: 18, lineHeight: 24, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    width: 320,
    borderRadius: 16,
    paddingHorizontal: 20,
    paddingTop: 24,
    paddingBottom: 12,
    backgroundColor: 'white',
  },
  texts: { alignSelf: 'stretch', marginBottom: 16 },
  centred: { textAlign: 'center' },
  title: { fontSize: 20, lineHeight: 28, fontWeight: 'bold', color: '#2D3238' },
  description: { marginTop: 10, fontSize: 16, lineHeight: 22, color: '#6D7278' },
  primary: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    minHeight: 48,
    marginTop: 20,
    paddingHorizontal: 16,
    borderRadius: 100,
    backgroundColor: Colors.mainColor,
  },
  primaryLabel: { ...label, color: 'white', fontWeight: 'bold' },
  second: { justifyContent: 'center', minHeight: 48, paddingHorizontal: 16 },
  secondLabel: { ...label, color: Colors.mainColor },
});
