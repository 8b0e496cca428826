import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_CONTACT_US_ON_HOME_PAGE } from '#/analytics/events';
import { isSelfMode } from '#/auth/careStatus';
import { testTag } from '#/components/testTag';
import { initChatChannel } from '#/features/chat/chatSlice';
import { unreadCountSelector } from '#/features/chat/selectors';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ChatEntryCard } from '../readings/ChatEntryCard';

function openChat() {
  track(CLICK_CONTACT_US_ON_HOME_PAGE);
  navigate('Chat');
}

/** The home page's card. It also starts the chat. A customised layout has it in its header, without faces. */
export function ContactUsEntry() {
  const dispatch = useAppDispatch();
  const unreadCount = useAppState(unreadCountSelector);
  const alone = useAppState(isSelfMode);
  const inHeader = useAppState(({ functionality }) => functionality.customized);
  const assignees = useAppState(({ userProfile }) => userProfile.userAssignees);
  useEffect(() => dispatch(initChatChannel()), [dispatch]);
  return (
    <ChatEntryCard
      {...testTag('HOME_CHAT', `${t('New chat with us')} ${unreadCount || ''}`)}
      unreadCount={unreadCount}
      isSelfMode={alone}
      patientAssignees={inHeader ? undefined : assignees}
      onPress={openChat}
      style={inHeader && styles.inHeader}
    />
  );
}

const styles = StyleSheet.create({
  inHeader: { marginHorizontal: 0 },
});
