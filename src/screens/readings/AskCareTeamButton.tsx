import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { isDischarged, isSelfMode } from '#/auth/careStatus';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { Text, TouchableOpacity } from '#/components/Text';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import { CareTeamAvatars, getAvatarsToShow } from './CareTeamAvatars';
import { ChatPermissionBlockedModal } from './ChatPermissionBlockedModal';

interface AskCareTeamButtonProps {
  disabled?: boolean;
  onPress: () => void;
}

/** Starts a conversation with the care team about what the screen shows. */
export function AskCareTeamButton({ disabled, onPress }: AskCareTeamButtonProps) {
  const { f18 } = useFontStyle();
  const alone = useAppState(isSelfMode);
  const discharged = useAppState(isDischarged);
  const assignees = useAppState((state) => state.userProfile.userAssignees);
  const [blocked, setBlocked] = useState(false);
  const inert = disabled || discharged;

  return (
    <>
      <TouchableOpacity
        role="button"
        disabled={inert}
        onPress={() => (alone ? setBlocked(true) : onPress())}
        style={[styles.card, inert && styles.inert]}
      >
        <Ground />
        {alone ? (
          <View style={styles.ring}>
            <AppLogo size={38} />
          </View>
        ) : (
          <CareTeamAvatars avatarsToShow={getAvatarsToShow(assignees)} />
        )}
        <View style={styles.pill}>
          <Text numberOfLines={2} style={[styles.label, f18]}>
            {t('New chat with us')}
          </Text>
        </View>
      </TouchableOpacity>
      <ChatPermissionBlockedModal visible={blocked} onRequestClose={() => setBlocked(false)} />
    </>
  );
}

const Ground = () => (
  <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
    <Defs>
      <LinearGradient id="askCareTeam" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#00C4BB" />
        <Stop offset="1" stopColor="#337CCC" />
      </LinearGradient>
    </Defs>
    <Rect width="100%" height="100%" fill="url(#askCareTeam)" />
  </Svg>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 88,
    marginHorizontal: 15,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    overflow: 'hidden',
  },
  inert: { opacity: 0.5 },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 64,
    height: 64,
    borderWidth: 2,
    borderRadius: 32,
    borderColor: 'rgba(255,255,255,0.3)',
  },
  pill: {
    flexShrink: 1,
    marginLeft: 'auto',
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderRadius: 100,
    backgroundColor: 'white',
  },
  label: { color: '#3177C9', fontWeight: 'bold', textAlign: 'center' },
});
