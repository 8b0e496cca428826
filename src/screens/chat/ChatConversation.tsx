import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isDischarged } from '#/auth/careStatus';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { refresh, toggleShareView } from '#/features/chat/chatSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ContactsTutorial } from './ContactsTutorial';
import { InputBar, useDraft } from './InputBar';
import { MessageList, type ScrollBack } from './MessageList';
import { SharePanel } from './SharePanel';

const ChatLoadFailedBanner = ({ onPress }: { onPress: () => void }) => (
  <EmptyState
    picture="information-outline"
    title={t('Message Not Loaded')}
    text={t('Unable to retrieve messages. Please try again.')}
    button={{ label: t('New Try again'), onPress }}
  />
);

function ChatOfflineBanner() {
  const { f16, f18, f20 } = useFontStyle();
  return (
    <View role="alert" style={[styles.offline, { minHeight: f20.lineHeight }]}>
      <Icon name="wifi-off" size={f18.fontSize} color="white" />
      <Text style={[styles.offlineText, f16]}>{t('Offline')}</Text>
    </View>
  );
}

/** The messages, and under them what the patient writes or shares. */
export function ChatConversation(scrollBack: ScrollBack) {
  const dispatch = useAppDispatch();
  const initializing = useAppState(({ chat }) => chat.initializing);
  const hasFailed = useAppState(({ chat }) => chat.loadMoreError !== null);
  const showShareView = useAppState(({ chat }) => chat.showShareView);
  const isConnected = useAppState(({ netInfo }) => netInfo.isConnected);
  const isDischarge = useAppState(isDischarged);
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
          <View style={[!isDischarge && styles.foot, { paddingBottom: bottom }]}>
            {isDischarge ? null : showShareView ? (
              <SharePanel onClose={() => dispatch(toggleShareView(false))} />
            ) : (
              <InputBar {...draft} onPlus={() => dispatch(toggleShareView(true))} />
            )}
          </View>
        </>
      )}
      <ContactsTutorial />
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
