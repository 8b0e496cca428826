import { Icon } from '../icons/Icon';
import { Illustration } from '../illustrations/Illustration';
import { Text } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { PopupCard } from './PopupCard';

interface ProcessCardProps {
  /** Already translated, like all its texts. */
  title: string;
  secondTitle?: string;
  image?: string;
  imageStyle?: { width: number; height: number };
  description?: string;
  primaryButtonTitle?: string;
  onPrimaryButton?: () => void;
  hasSecondButton?: boolean;
  secondButonTitle?: string;
  onSecondButton?: () => void;
  onClose?: () => void;
  /** A check mark in place of the picture, and no buttons. */
  processSuccess?: boolean;
}

/** One step of something that the patient is led through. */
export function ProcessCard(props: ProcessCardProps) {
  const { image = '', imageStyle = { width: 100, height: 100 }, processSuccess } = props;
  const { f18 } = useFontStyle();
  const button = (label?: string, onPress?: () => void) => (label && !processSuccess ? { label, onPress } : null);
  return (
    <PopupCard
      title={[props.title, props.secondTitle].filter(Boolean).join('\n')}
      buttons={[
        button(props.primaryButtonTitle, props.onPrimaryButton),
        props.hasSecondButton && button(props.secondButonTitle, props.onSecondButton),
      ]}
      onClose={props.onClose}
    >
      {processSuccess ? (
        <Icon name="check-circle" size={88} color={Colors.mainColor} />
      ) : (
        <Illustration name={image} {...imageStyle} />
      )}
      <Text role={props.title ? undefined : 'heading'} style={[{ color: Colors.bodyText, textAlign: 'center' }, f18]}>
        {props.description}
      </Text>
    </PopupCard>
  );
}
