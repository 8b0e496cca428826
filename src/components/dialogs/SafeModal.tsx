import { useEffect, useEffectEvent, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { t } from '#/i18n/translator';
import { onBrowserBack, onEscapeKey } from '#/platform/browserWindow';
import { isBrowser } from '#/platform/os';
import { DialogNaming } from './dialogName';

interface SafeModalProps extends Omit<ModalProps, 'onRequestClose'> {
  /** Android's back key, a browser's Back button and Escape. */
  onRequestClose?: () => void;
  /** Where Escape does something else than going back. */
  onEscape?: () => void;
}

/** Browsers lay modals over each other as they were mounted, not as they were shown: there each showing mounts anew. */
export function SafeModal({ children, onRequestClose, onEscape, ...props }: SafeModalProps) {
  const visible = props.visible ?? true;
  const [showing, setShowing] = useState({ visible, count: 0 });
  const [name, setName] = useState<string>();
  if (visible !== showing.visible) setShowing({ visible, count: showing.count + Number(visible && isBrowser()) });

  const goBack = useEffectEvent(() => {
    onRequestClose?.();
    return true;
  });
  useEffect(() => (visible ? onBrowserBack(() => goBack(), 'modal') : undefined), [visible]);
  // A browser's `Modal` hears Escape only once it has faded in, and until then leaves it to the one below.
  const leave = useEffectEvent(() => (onEscape ?? onRequestClose)?.());
  useEffect(() => (visible ? onEscapeKey(() => leave()) : undefined), [visible]);

  return (
    <Modal
      key={showing.count}
      aria-label={name || t('Notice')}
      {...props}
      onRequestClose={isBrowser() ? undefined : onRequestClose}
    >
      <DialogNaming value={setName}>{children}</DialogNaming>
    </Modal>
  );
}
