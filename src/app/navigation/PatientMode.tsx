import { useIsFocused } from '@react-navigation/native';
import { Activity, useState } from 'react';
import { useAppState } from '#/store/useStore';
import { modes } from './modes';

const navigatorOf = modes.screen((pages) => pages.PatientModeNavigator);

/** May be drawn ahead, behind the loading screen. Until it comes to the front it is hidden, and none of its effects run. */
export function PatientMode() {
  const isInFront = useIsFocused();
  const [wasInFront, setWasInFront] = useState(isInFront);
  const isGuest = useAppState((state) => state.navService.navMode === 'guest');
  if (isInFront && !wasInFront) setWasInFront(true);
  // What was drawn for one patient isn't kept for whoever signs in next.
  if (isGuest && !wasInFront) return null;
  const Navigator = navigatorOf();
  return (
    <Activity mode={wasInFront ? 'visible' : 'hidden'}>
      <Navigator />
    </Activity>
  );
}
