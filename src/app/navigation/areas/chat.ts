export { ChatScreen } from '#/screens/chat/ChatScreen';
export { ChatSharedFileScreen } from '#/screens/chat/ChatSharedFileScreen';
export { OnlineClassPage } from '#/screens/chat/classes/OnlineClassPage';
export { PhotoPreviewContainer, TakePhotoContainer } from '#/screens/chat/photoPages';
