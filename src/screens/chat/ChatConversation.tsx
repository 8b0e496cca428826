import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasCareTeam, isSelfMode } from '#/auth/careStatus';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { refresh, toggleShareView } from '#/features/chat/chatSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ChatPermissionBlockedModal } from '../readings/ChatPermissionBlockedModal';
import { ContactsTutorial } from './ContactsTutorial';
import { InputBar, useDraft } from './InputBar';
import { MessageList, type ScrollBack } from './MessageList';
import { SharePanel } from './SharePanel';

const ChatLoadFailedBanner = ({ onPress }: { onPress: () => void }) => (
  <EmptyState
    picture="information-outline"
    title={t('Message Not Loaded')}
    text={t('Unable to retrieve messages')}
    button={{ label: t('New Try again'), onPress }}
  />
);

function ChatOfflineBanner() {
  const { f16, f18, f20 } = useFontStyle();
  return (
    <View style={[styles.offline, { minHeight: f20.lineHeight }]}>
      <Icon name="wifi-off" size={f18.fontSize} color="white" />
      <Text role="alert" style={[styles.offlineText, f16]}>
        {t('Offline')}
      </Text>
    </View>
  );
}

/** Other pages lead here too: whoever goes on alone is told why there is nothing to write in. */
function SelfModeNotice() {
  const isAlone = useAppState(isSelfMode);
  const [isRead, setRead] = useState(false);
  const visible = useDialogTurn(isAlone && !isRead);
  return <ChatPermissionBlockedModal visible={visible} onRequestClose={() => setRead(true)} />;
}

/** The messages, and under them what the patient writes or shares. */
export function ChatConversation(scrollBack: ScrollBack) {
  const dispatch = useAppDispatch();
  const initializing = useAppState(({ chat }) => chat.initializing);
  const hasFailed = useAppState(({ chat }) => chat.loadMoreError !== null);
  const showShareView = useAppState(({ chat }) => chat.showShareView);
  const isConnected = useAppState(({ netInfo }) => netInfo.isConnected);
  const hasTeam = useAppState(hasCareTeam);
  const { bottom } = useSafeAreaInsets();
  const draft = useDraft();

  return (
    <LoadingOverlay loading={initializing} containerStyle={styles.page}>
      {!isConnected && <ChatOfflineBanner />}
      {isConnected && hasFailed ? (
        <ChatLoadFailedBanner onPress={() => dispatch(refresh())} />
      ) : (
        <>
          <MessageList {...scrollBack} />
          <View style={[hasTeam && styles.foot, { paddingBottom: bottom }]}>
            {hasTeam &&
              (showShareView ? (
                <SharePanel onClose={() => dispatch(toggleShareView(false))} />
              ) : (
                <InputBar {...draft} onPlus={() => dispatch(toggleShareView(true))} />
              ))}
          </View>
        </>
      )}
      <ContactsTutorial />
      <SelfModeNotice />
    </LoadingOverlay>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: 'white' },
  foot: { backgroundColor: Colors.background },
  offline: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: Colors.danger,
  },
  offlineText: { color: 'white', fontWeight: 'bold' },
});
