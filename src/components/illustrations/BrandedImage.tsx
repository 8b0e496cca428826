/*
 * Chooses by truthiness, so a null, missing or empty logo gives the built-in drawing.
 */
import { StyleSheet } from 'react-native';
import { CacheImage } from '../CacheImage';
import { AppLogo } from './AppLogo';

/** The clinic's logo, else the app's own. */
export const BrandedImage = ({ logo }: { logo?: string | null }) =>
  logo ? <CacheImage source={{ uri: logo }} resizeMode="contain" style={styles.logo} /> : <AppLogo size={64} />;

/**
 * Same 64 units as the AppLogo fallback, so both take equal space.
 */
const styles = StyleSheet.create({
  logo: { width: 64, height: 64, borderRadius: 12, borderWidth: 0.6, borderColor: 'rgb(240,240,240)' },
});
