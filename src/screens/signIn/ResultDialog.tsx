import { track } from '#/analytics/client';
import { CLICK_RETURN_TO_SIGN_ON_RESET_PASSWORD_PAGE } from '#/analytics/events';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Illustration } from '#/components/illustrations/Illustration';

export type ResultType = 'RESET_PASSWORD' | 'DEFAULT';

interface ResultDialogProps {
  /** The name of a picture. */
  image: string;
  title: string;
  type: ResultType;
  ctaTxt: string;
  onClick?: () => void;
}

export function ResultDialog({ image, title, type, ctaTxt, onClick }: ResultDialogProps) {
  const press = () => {
    if (type === 'RESET_PASSWORD') track(CLICK_RETURN_TO_SIGN_ON_RESET_PASSWORD_PAGE);
    onClick?.();
  };
  return (
    <PopupCard
      picture={<Illustration name={image} width={90} height={90} />}
      title={title}
      buttons={[{ label: ctaTxt, onPress: press }]}
    />
  );
}
