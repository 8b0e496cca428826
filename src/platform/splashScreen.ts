import { requireOptionalNativeModule } from './nativeModule';

interface SplashModule {
  setLogoName(name: string): void;
  setLogoPath(path: string): void;
}

/** Builds without the module show the product's own splash screen. */
const splash = requireOptionalNativeModule<SplashModule>('HalvoraSplash');

/** The clinic's name on the splash screen of the next starts. */
export const setLogoName = (name: string) => splash?.setLogoName(name);

/** The clinic's logo there, as a file of the phone; none for an empty path. */
export const setLogoPath = (path: string) => splash?.setLogoPath(path);
