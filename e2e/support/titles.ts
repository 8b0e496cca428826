export const UNTITLED = 'A dialogue without a title: ';

/**
 * Runs in the page. Screen readers announce a dialogue by its title and begin there, so each that a test meets must have
 * one, whatever the test is about.
 */
export function tellOfUntitledDialogs(sign: string) {
  // Frames hold other people's pages.
  if (window !== top) return;
  const isTitled = (dialog: Element) =>
    dialog.ariaLabel && dialog.querySelector('h1, [role=heading]')?.textContent === dialog.ariaLabel;
  let looks = 0;
  setInterval(() => {
    const untitled = [...document.querySelectorAll('[role=dialog]')].find((dialog) => !isTitled(dialog));
    looks = untitled ? looks + 1 : 0;
    // New content may take some frames until it has its title.
    if (looks === 5) console.error(sign + untitled?.textContent);
  }, 100);
}
