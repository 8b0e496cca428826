// The tabs of a browser share one storage, so one at a time has the app. A phone runs it once.

export const askForTurn = () => {};
export const untilTurn = async () => {};
export const hasTurn = () => true;
export const isElsewhere = () => false;
export const canStore = () => true;
export const watchTurn = (_onChange: () => void) => () => {};
export const takeTurn = async () => true;
