import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDialogTurn } from '#/components/dialogs/useDialogTurn';
import { FittedText } from '#/components/FittedText';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text, TouchableOpacity, type TouchableProps } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { CareTeamAssignee } from '#/features/settings/careTeam';
import { t } from '#/i18n/translator';
import { CareGradient } from './CareGradient';
import { CareTeamAvatars, getAvatarsToShow } from './CareTeamAvatars';
import { ChatPermissionBlockedModal } from './ChatPermissionBlockedModal';

const MOST_COUNTED = 50;

interface ChatEntryCardProps extends Omit<TouchableProps, 'onPress'> {
  unreadCount?: number;
  /** The patient has no care team any more: a tap says so. */
  isSelfMode?: boolean;
  patientAssignees?: CareTeamAssignee[];
  onPress?: () => void;
}

/** The way into the chat: the care team's faces, and how many messages are unread. */
export function ChatEntryCard(props: ChatEntryCardProps) {
  const { unreadCount = 0, isSelfMode, patientAssignees, onPress, style, ...touchable } = props;
  const { f14, f18, f20 } = useFontStyle();
  const [showPermissionBlockedModal, setBlocked] = useState(false);
  const isTold = useDialogTurn(showPermissionBlockedModal);
  const closePermissionBlockedModal = () => setBlocked(false);
  const faces = getAvatarsToShow(patientAssignees);
  const badge = { minWidth: f20.lineHeight, minHeight: f20.lineHeight };

  return (
    <>
      <TouchableOpacity
        role="button"
        {...touchable}
        onPress={() => (isSelfMode ? setBlocked(true) : onPress?.())}
        style={[styles.card, isSelfMode && styles.tall, props.disabled && styles.inert, style]}
      >
        <CareGradient />
        {isSelfMode ? (
          <View style={styles.ring}>
            <AppLogo size={48} />
          </View>
        ) : (
          faces.length > 0 && <CareTeamAvatars avatarsToShow={faces} />
        )}
        <View style={[styles.pill, !isSelfMode && faces.length === 0 && styles.alone]}>
          <FittedText numberOfLines={2} font={f18} style={styles.label}>
            {t('New chat with us')}
          </FittedText>
          {unreadCount > 0 && !isSelfMode && (
            <View style={[styles.badge, badge]}>
              <Text style={[styles.count, f14]}>{unreadCount > MOST_COUNTED ? `${MOST_COUNTED}+` : unreadCount}</Text>
            </View>
          )}
        </View>
      </TouchableOpacity>
      <ChatPermissionBlockedModal visible={isTold} onRequestClose={closePermissionBlockedModal} />
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 88,
    marginHorizontal: 15,
    paddingHorizontal: 10,
    paddingVertical: 14,
    borderRadius: 12,
    overflow: 'hidden',
  },
  tall: { minHeight: 116 },
  inert: { opacity: 0.5 },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 88,
    height: 88,
    borderWidth: 2,
    borderRadius: 44,
    borderColor: 'rgba(255,255,255,0.3)',
  },
  pill: {
    flexGrow: 1,
    flexShrink: 1,
    maxWidth: 180,
    marginLeft: 'auto',
    paddingHorizontal: 8,
    paddingVertical: 12,
    borderRadius: 100,
    backgroundColor: 'white',
  },
  alone: { maxWidth: '100%' },
  label: { color: Colors.mainColor, fontWeight: 'bold', textAlign: 'center' },
  badge: {
    position: 'absolute',
    top: -10,
    right: -6,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderWidth: 2,
    borderRadius: 100,
    borderColor: 'white',
    backgroundColor: '#DA6453',
  },
  count: { color: 'white', fontWeight: 'bold' },
});
