/**
 * Chromium draws the pop-ups of its address bar ahead for each new window, which takes as long as the app's start.
 * It hears only one such list, so the others repeat what Playwright switches off.
 */
const UNWANTED = [
  'WebUIOmniboxPopup,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup',
  'AvoidUnnecessaryBeforeUnloadCheckSync,AvoidCorsURLLoaderRestartOnRedirect,DestroyProfileOnBrowserClose,PaintHolding',
  'HttpsUpgrades,HttpsFirstBalancedModeAutoEnable,SuppressFullscreenFromUnfocusedView,ThirdPartyStoragePartitioning',
  'AimEnabled,LensOverlay,MediaRouter,NetworkTimeServiceQuerying,OptimizationHints,PreconnectToSearch',
];

/** For a browser that does nothing but what it is asked. */
export const QUIET_CHROMIUM = [
  '--disable-quic',
  '--disable-background-networking',
  `--disable-features=${UNWANTED.join()}`,
];
