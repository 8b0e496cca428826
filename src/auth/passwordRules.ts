/** A letter, a digit or one of these symbols; nothing else may stand in a password. */
const SYMBOLS = '!@#$%^&*()_+=\\-{};:\'",.<>?/|\\\\~';

const ALLOWED = new RegExp(`^[A-Za-z0-9${SYMBOLS}]{8,}$`);
const SYMBOL = new RegExp(`[${SYMBOLS}]`);

/** What the patient is shown while typing a new password. */
export const PASSWORD_REQUIREMENTS = [
  { text: 'A minimum of 8 characters', isMet: (password: string) => password.length >= 8 },
  {
    text: 'At least 1 number and 1 symbol',
    isMet: (password: string) => /[0-9]/.test(password) && SYMBOL.test(password),
  },
  {
    text: 'Both lowercase and uppercase',
    isMet: (password: string) => /[a-z]/.test(password) && /[A-Z]/.test(password),
  },
];

export const isGoodPassword = (password: string) =>
  ALLOWED.test(password) && PASSWORD_REQUIREMENTS.every(({ isMet }) => isMet(password));
