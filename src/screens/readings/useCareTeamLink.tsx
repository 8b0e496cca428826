import { useState } from 'react';
import { hasCareTeam } from '#/auth/careStatus';
import { useAppState } from '#/store/useStore';
import { ChatPermissionBlockedModal } from './ChatPermissionBlockedModal';

/** For what leads to the care team. Without one the notice says so, which the page must draw. */
export function useCareTeamLink(follow: () => void) {
  const hasTeam = useAppState(hasCareTeam);
  const [isBlocked, setBlocked] = useState(false);
  return {
    askCareTeam: () => (hasTeam ? follow() : setBlocked(true)),
    notice: <ChatPermissionBlockedModal visible={isBlocked} onRequestClose={() => setBlocked(false)} />,
  };
}
