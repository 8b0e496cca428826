const showAs = (value: DocumentVisibilityState) => {
  Object.defineProperty(document, 'visibilityState', { value, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
};

/** The patient leaves the app for a page of the phone's settings, and comes back. */
export async function visitSettings(question: string, allow: () => void) {
  showAs('hidden');
  if (confirm(`Android’s settings: ${question}`)) allow();
  showAs('visible');
  Reflect.deleteProperty(document, 'visibilityState');
}
