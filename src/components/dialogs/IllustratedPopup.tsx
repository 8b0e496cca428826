import { StyleSheet, View } from 'react-native';
import { Illustration } from '../illustrations/Illustration';
import { Colors } from '../theme/theme';
import { PopupCard } from './PopupCard';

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
  const align = { textAlign: props.textAlignCenter ? 'center' : 'left' } as const;
  const button = (label?: string, onPress?: () => void) =>
    label ? { label, onPress, labelStyle: styles.label } : null;
  return (
    <PopupCard
      title={[props.title, props.secondTitle].filter(Boolean).join('\n')}
      text={props.description}
      titleStyle={[styles.title, align]}
      textStyle={[styles.description, align]}
      buttons={[
        button(props.primaryButtonTitle, props.onPrimaryButton),
        button(props.secondButonTitle, props.onSecondButton),
      ]}
      style={[styles.card, !!props.secondButonTitle && styles.overWords]}
    >
      <View style={imageStyle}>
        <Illustration name={image} {...imageStyle} />
      </View>
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 320 },
  overWords: { paddingBottom: 12 },
  title: { fontSize: 20, lineHeight: 28 },
  description: { fontSize: 16, lineHeight: 22, color: Colors.secondaryText },
  label: { fontSize: 18, lineHeight: 24 },
});
