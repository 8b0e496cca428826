import { requireOptionalNativeModule } from './nativeModule';

interface SplashModule {
  setLogoName(name: string): void;
  setLogoPath(path: string): void;
}

/** Builds without the module, and browsers, show the product's own splash screen. */
const splash = requireOptionalNativeModule<SplashModule>('HalvoraSplash');

export const canShowClinic = () => splash !== null;

/** The clinic's name on the splash screen of the next starts. */
export const setLogoName = (name: string) => splash?.setLogoName(name);

let latest = 0;

/** Takes the place of any other logo now, also of one that is on its way. Gives the function that shows it. */
export function nextLogo(): (path: string) => void {
  latest += 1;
  const own = latest;
  return (path) => {
    if (own === latest) splash?.setLogoPath(path);
  };
}

/** The clinic's logo there, as a file of the phone; none for an empty path. */
export const setLogoPath = (path: string) => nextLogo()(path);
