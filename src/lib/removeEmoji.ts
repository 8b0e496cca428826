const PICTURES = /[\u2011-\u26ff\u2700-\u27bf\ue000-\uf8ff\u{1f000}-\u{1f7ff}\u{1f910}-\u{1f9ff}]/gu;

/** Without pictures and typographic signs, which names and addresses of the programme can't hold. */
export const removeEmoji = (text: string) => text.replace(PICTURES, '');
