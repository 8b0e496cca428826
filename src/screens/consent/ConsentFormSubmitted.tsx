import { PopupCard } from '#/components/dialogs/PopupCard';
import { BrandedImage } from '#/components/illustrations/BrandedImage';
import { dismissConsentFormSubmittedPop } from '#/features/carePlan/consentForm';
import { clinicLogoSelector } from '#/features/home/popupConditions';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';

interface ConsentFormSubmittedProps {
  /** For a first form; an updated one has words of its own. */
  text: string;
  button: string;
  onPress?: () => void;
  /** The clinic's, for a patient without a programme. */
  logo?: string | null;
}

export function ConsentFormSubmitted({ text, button, onPress, logo }: ConsentFormSubmittedProps) {
  const dispatch = useAppDispatch();
  const programLogo = useAppState(clinicLogoSelector);
  const updatedConsent = useAppState((state) => state.videoMeeting.consentEntry.updatedConsent);
  const dismiss = () => {
    onPress?.();
    dispatch(dismissConsentFormSubmittedPop());
  };
  return (
    <PopupCard
      picture={<BrandedImage logo={logo ?? programLogo} />}
      title={t('Great!')}
      text={updatedConsent ? t('You have successfully signed the updated consent form') : text}
      buttons={[{ label: updatedConsent ? t('Done') : button, onPress: dismiss }]}
    />
  );
}
