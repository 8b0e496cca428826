import type { ReactNode } from 'react';
import type { ErrorMessage } from '#/auth/loginFormSlice';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { SpinnerModalBody } from '#/components/dialogs/SpinnerModalBody';
import { t } from '#/i18n/translator';

interface ProgressModalProps {
  /** Goes before an error. */
  first?: ReactNode;
  error: ErrorMessage | null;
  onDismissError(): void;
  busy: boolean;
  /** Shown when there is nothing else. */
  last?: ReactNode;
}

/** The one modal of a sign-in screen. It takes every tap, so no second request starts under it. */
export function ProgressModal({ first, error, onDismissError, busy, last }: ProgressModalProps) {
  const message = error && <MessageModalBody {...error} onPress={onDismissError} />;
  const body = first || message || (busy && <SpinnerModalBody text={t('Please wait')} />) || last;
  return <DimmedModal visible={Boolean(body)}>{body}</DimmedModal>;
}
