import { StyleSheet, View } from 'react-native';
import { Illustration } from '../illustrations/Illustration';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { PopupCard } from './PopupCard';

interface IllustratedPopCardProps {
  /** Already translated, like all its texts. */
  title: string;
  description: string;
  image: string;
  imageStyle?: { width: number; height: number };
  primaryButtonTitle: string;
  onEnd: () => void;
  secondButonTitle?: string;
  onWatchAgain?: () => void;
}

/** Opens or ends something, with a picture. It doesn't close itself. */
export function IllustratedPopCard(props: IllustratedPopCardProps) {
  const { imageStyle = { width: 150, height: 90 }, secondButonTitle } = props;
  const { f16 } = useFontStyle();
  return (
    <PopupCard
      title={props.title}
      buttons={[
        { label: props.primaryButtonTitle, onPress: props.onEnd },
        secondButonTitle ? { label: secondButonTitle, onPress: props.onWatchAgain } : null,
      ]}
    >
      <Text style={[styles.description, f16]}>{props.description}</Text>
      <View style={imageStyle}>
        <Illustration name={props.image} {...imageStyle} />
      </View>
    </PopupCard>
  );
}

const styles = StyleSheet.create({
  description: {
    alignSelf: 'stretch',
    paddingTop: 14,
    borderTopWidth: 1,
    borderColor: Colors.divider,
    color: Colors.bodyText,
    textAlign: 'center',
  },
});
