import { Modal, type ModalProps } from 'react-native';

export const SafeModal = (props: ModalProps) => <Modal {...props} />;
