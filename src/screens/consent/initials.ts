/** What the field holds after a change: nothing, "A." or "A.B.". A deletion takes a letter with its full stop. */
export function formatInitials(held: string, typed: string) {
  if (typed.length < held.length) return held.slice(0, -2);
  const letters = [...typed.toUpperCase().replace(/[^A-Z]/g, '')];
  return letters.length > 2 ? '' : letters.map((letter) => `${letter}.`).join('');
}

export const areComplete = (initials: string) => /^([A-Z]\.){2}$/.test(initials);
