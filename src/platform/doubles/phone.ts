import { createBackLine } from '../backLine';
import { whenInFront } from '../whenInFront';

const backLine = createBackLine();

export const useKeepAwake = () => {};
export const lockPortrait = async () => {};
export const turnScreen = () => {};
export const hideSplashScreen = () => {};
export const restartApp = () => new Promise<void>(whenInFront);

export const onHardwareBack = backLine.add;

/** Whether a screen took the press for itself. */
export const pressHardwareBack = backLine.press;
