/*
 * Chooses at most one tutorial pop-up from the authority status in the store and shows it in a
 * dimmed modal. The Bluetooth or permission tutorial goes before the one about the location
 * service, and the platform decides which form it takes. The pop-ups report back through callbacks
 * that dispatch to the slice, and the changed status then closes the modal or brings up the next
 * pop-up.
 */
import { useState } from 'react';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { closeTutorial, dismissLocationServiceTutorial, enableBluetooth } from '#/devices/authorityStatusSlice';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import {
  AndroidBluetoothTutorialComponent,
  LocationServiceTutorial,
  PermissionBlocked,
  PermissionBlockedWatchTutorial,
} from './tutorialPopups';

/** Tells the patient what keeps the phone from reaching a device, over whatever page they are on. */
export function DeviceTutorials() {
  const dispatch = useAppDispatch();
  const status = useAppState((state) => state.authorityStatus);
  const logo = useAppState((state) => state.userProfile.allRoles?.[0]?.organization?.logo);
  // Kept here and not in a pop-up, because setting it swaps PermissionBlocked for
  // PermissionBlockedWatchTutorial, and state inside either would be lost in the swap.
  const [watchTutorial, setWatchTutorial] = useState(false);
  const close = () => dispatch(closeTutorial());

  const drawTutorial = () => {
    const { displayTutorial, displayLocationServiceTutorial, unauthorized, promiseTurningOn, resolveTurningOn } =
      status;
    if (displayTutorial && isAndroid()) {
      return (
        <AndroidBluetoothTutorialComponent
          promiseTurningOn={promiseTurningOn}
          resolveTurningOn={resolveTurningOn}
          enableBluetooth={() => dispatch(enableBluetooth())}
          closeTutorial={close}
        />
      );
    }
    // Reached on platforms other than Android, as the branch above has already returned there.
    // Both variants share the same props, and just the first one needs the logo.
    if (displayTutorial) {
      const props = { unauthorized, setWatchTutorial, closeTutorial: close };
      return watchTutorial ? (
        <PermissionBlockedWatchTutorial {...props} />
      ) : (
        <PermissionBlocked {...props} logo={logo} />
      );
    }
    // With both display flags set, the location tutorial waits until displayTutorial is cleared.
    // The null returned here is what keeps the modal closed.
    if (!displayLocationServiceTutorial) return null;
    return (
      <LocationServiceTutorial dismissLocationServiceTutorial={() => dispatch(dismissLocationServiceTutorial())} />
    );
  };

  const tutorial = drawTutorial();
  return <DimmedModal visible={tutorial !== null}>{tutorial}</DimmedModal>;
}
