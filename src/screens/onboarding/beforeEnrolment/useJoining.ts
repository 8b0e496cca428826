import { useState } from 'react';
import { track } from '#/analytics/client';
import { CLICK_START_VIDEO_CALL_ON_GP_HOME_PAGE } from '#/analytics/events';
import { askForCameraAndMicrophone, checkPermissions } from '#/devices/permissionGate';
import { joinVisit } from '#/features/carePlan/joinVisit';
import type { Thunk } from '#/store/store';
import { useAppDispatch } from '#/store/useStore';

export type PermissionPop = 'denied' | 'blocked' | 'tutorial';

const askAndJoin =
  (visitId: string): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    await dispatch(askForCameraAndMicrophone());
    const { cameraStatus, microphoneStatus } = getState().authorityStatus;
    const isAllowed = cameraStatus === 'granted' && microphoneStatus === 'granted';
    if (isAllowed) dispatch(joinVisit(visitId));
    return isAllowed;
  };

/** From the join button, past camera and microphone, into the visit. */
export function useJoining(visitId: string | undefined) {
  const dispatch = useAppDispatch();
  const [permissionPop, setPermissionPop] = useState<PermissionPop | null>(null);

  const ask = async () => {
    setPermissionPop(null);
    if (visitId && !(await dispatch(askAndJoin(visitId)))) setPermissionPop('blocked');
  };

  const join = async () => {
    track(CLICK_START_VIDEO_CALL_ON_GP_HOME_PAGE);
    // The phone is asked every time: the patient may be back from its settings.
    const { camera, microphone } = await checkPermissions(['camera', 'microphone']);
    const both = camera === microphone && camera;
    if (both === 'granted' && visitId) dispatch(joinVisit(visitId));
    else if (both === 'denied' || both === 'blocked') setPermissionPop(both);
    else await ask();
  };

  return { permissionPop, setPermissionPop, join, ask };
}
