import { track } from '#/analytics/client';
import { CLICK_NO_OPTION_ON_SCHEDULE_NEW_VISIT, CLICK_YES_OPTION_ON_SCHEDULE_NEW_VISIT } from '#/analytics/events';
import { ConfirmModalBody } from '#/components/dialogs/ConfirmModalBody';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { SUPPORT_PHONE } from '#/platform/environments';
import { NativeUtils } from '#/platform/nativeUtils';

/** A clinic's number of ten characters as "(555) 010-0199"; any other stays as it is. */
export function writtenClinicNumber(number: string) {
  if (number.length !== 10) return number;
  const [, area, exchange, line] = /(\d{0,3})(\d{0,3})(\d{0,4})/.exec(number.replace(/\D/g, '')) ?? [];
  return exchange ? `(${area}) ${exchange}${line && `-${line}`}` : area;
}

interface SupportCallDialogProps {
  /** The clinic's. Without one the programme's support is called. */
  number?: string | null;
  /** Already translated, with "xxx" for the number. */
  title?: string;
  onClose: () => void;
}

/** Asks before the phone's dialler opens. */
export function SupportCallDialog({ number, title, onClose }: SupportCallDialogProps) {
  const xxx = number ? writtenClinicNumber(number) : SUPPORT_PHONE.replace(/^(\d{3})(\d{3})/, '($1)$2-');
  const call = () => {
    track(CLICK_YES_OPTION_ON_SCHEDULE_NEW_VISIT);
    onClose();
    NativeUtils.openPhoneDial(number || SUPPORT_PHONE).catch((error) => console.warn('dialler', error));
  };
  const cancel = () => {
    track(CLICK_NO_OPTION_ON_SCHEDULE_NEW_VISIT);
    onClose();
  };
  return (
    <ConfirmModalBody
      title={fillMarkers(title ?? t('You’re going to call xxx for visit support'), { xxx })}
      positiveLabel={t('OK')}
      negativeLabel={t('Cancel')}
      onPositivePress={call}
      onNegativePress={cancel}
    />
  );
}
