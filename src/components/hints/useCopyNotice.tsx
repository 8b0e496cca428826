import { useState } from 'react';
import { t } from '#/i18n/translator';
import { copyText } from '#/platform/clipboard';
import { TimedToast } from './TimedToast';

const SHOWN_FOR = 3000;

/** Copies a code. The page draws `notice`, which says so if it worked. */
export function useCopyNotice() {
  const [copiedAt, setCopiedAt] = useState<number | null>(null);
  const hide = () => setCopiedAt(null);
  return {
    copy: async (code: string) => setCopiedAt((await copyText(code)) ? Date.now() : null),
    hide,
    notice: copiedAt !== null && (
      <TimedToast key={copiedAt} text={t('Code copied to clipboard')} duration={SHOWN_FOR} disappear={hide} />
    ),
  };
}
