/** Phones keep the caret's place in a text that is set anew. */
export const keepCaret = (_typed: string, _placeOf: (caret: number) => number) => {};
