/** Browsers move the caret to the end of a text that is set anew. `placeOf` says where in it the caret belongs. */
export function keepCaret(typed: string, placeOf: (caret: number) => number) {
  const field = document.activeElement;
  // A browser fills in whole forms, and the patient is in one of the fields only.
  if (!(field instanceof HTMLInputElement) || field.value !== typed) return;
  const place = placeOf(field.selectionStart ?? typed.length);
  queueMicrotask(() => field.setSelectionRange(place, place));
}
