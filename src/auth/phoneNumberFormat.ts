/** "5551234567" reads "(555) 123-4567", and as much of it while it is typed. Digits after the tenth are dropped. */
export function formatPhoneNumber(text: string) {
  const [, area, exchange, line] = /^(\d{0,3})(\d{0,3})(\d{0,4})/.exec(text.replace(/\D/g, '')) ?? [];
  if (!exchange) return area;
  return `(${area}) ${exchange}${line ? `-${line}` : ''}`;
}
