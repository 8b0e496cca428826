/** The shells bring them: see `expo-font` in app.json. */
export const loadFonts = async () => {};
export const fetchFonts = () => {};
