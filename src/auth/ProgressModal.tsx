import type { ReactNode } from 'react';
import { DimmedModal } from '#/components/DimmedModal';
import { MessageModalBody } from '#/components/MessageModalBody';
import { SpinnerModalBody } from '#/components/SpinnerModalBody';
import { t } from '#/i18n/translator';
import type { ErrorMessage } from './loginFormSlice';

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
