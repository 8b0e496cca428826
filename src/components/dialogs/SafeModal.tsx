import { useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { isBrowser } from '#/platform/os';

/** Browsers lay modals over each other as they were mounted, not as they were shown: there each showing mounts anew. */
export function SafeModal(props: ModalProps) {
  const visible = props.visible ?? true;
  const [showing, setShowing] = useState({ visible, count: 0 });
  if (visible !== showing.visible) setShowing({ visible, count: showing.count + Number(visible && isBrowser()) });
  return <Modal key={showing.count} {...props} />;
}
