import { nativeRadios } from './phoneRadios';

/** Any of these is enough for Android to let an app search for devices. "passive" stays on when location is off. */
const PROVIDERS = ['network', 'gps'];

/** The phone's location services are switched on. A phone that doesn't tell is taken to have them on. */
export async function hasLocationProvider(): Promise<boolean> {
  if (!nativeRadios) return true;
  const available = await nativeRadios.locationProviders();
  return available.some((name) => PROVIDERS.includes(name));
}
