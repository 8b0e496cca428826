/** How long the loading screen stays after the stored state is back. */
export const LOADING_SCREEN_TIME = 1200;
