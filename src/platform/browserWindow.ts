// What only the window of a browser needs to be told. A phone does all of it by itself.

export const onEscapeKey = (_handler: () => void) => () => {};
export const setPageLanguage = (_tag: string) => {};
export const prepareForKeyboard = () => {};
export const canReload = async () => true;
export const whenDrawn = async () => {};
export const whenIdle = async () => {};
export const fetchCodeReader = async (): Promise<unknown> => undefined;
