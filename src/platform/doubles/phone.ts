const backHandlers: (() => boolean)[] = [];

export const useKeepAwake = () => {};
export const lockPortrait = async () => {};
export const turnScreen = () => {};
export const hideSplashScreen = () => {};
export const restartApp = async () => {};

export function onHardwareBack(handler: () => boolean) {
  backHandlers.push(handler);
  return () => {
    const index = backHandlers.indexOf(handler);
    if (index >= 0) backHandlers.splice(index, 1);
  };
}

/** Whether a screen took the press for itself. */
export const pressHardwareBack = () => [...backHandlers].reverse().some((handler) => handler());
