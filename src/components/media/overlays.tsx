import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/translator';
import { Icon } from '../icons/Icon';
import { Spinner } from '../loading/Spinner';
import { Text, TouchableOpacity } from '../Text';
import { Colors } from '../theme/theme';
import { useFontStyle } from '../theme/useFontStyle';
import { Urgent } from '../Urgent';

export const Waiting = () => (
  <View style={styles.middle}>
    <Spinner size="large" />
  </View>
);

/** Stands out on any ground. */
export function Failure({ onRetry }: { onRetry(): void }) {
  const { f16 } = useFontStyle();
  const words = t('Loading failed, tap to refresh');
  return (
    <Urgent words={words} style={styles.middle}>
      <TouchableOpacity role="button" onPress={onRetry} style={[styles.dark, styles.failure]}>
        <Icon name="refresh" size={28} color="white" />
        <Text style={[styles.text, f16]}>{words}</Text>
      </TouchableOpacity>
    </Urgent>
  );
}

interface RoundButtonProps {
  icon: string;
  label: string;
  disabled?: boolean;
  onPress(): void;
}

export const RoundButton = ({ icon, label, disabled, onPress }: RoundButtonProps) => (
  <TouchableOpacity
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.dark, styles.round]}
  >
    <Icon name={icon} size={22} color={disabled ? Colors.inactive : 'white'} style={disabled && styles.faint} />
  </TouchableOpacity>
);

export const MAX_ZOOM = 4;

export const withinZoom = (zoom: number) => Math.min(Math.max(zoom, 1), MAX_ZOOM);

/** For those who can't pinch: with a mouse, a keyboard or unsteady fingers. */
export const ZoomButtons = ({ zoom, onZoom }: { zoom: number; onZoom(zoom: number): void }) => (
  <View style={styles.zoom}>
    <RoundButton
      icon="plus"
      label={t('Zoom in')}
      disabled={zoom >= MAX_ZOOM}
      onPress={() => onZoom(withinZoom(zoom + 1))}
    />
    <RoundButton icon="minus" label={t('Zoom out')} disabled={zoom <= 1} onPress={() => onZoom(withinZoom(zoom - 1))} />
  </View>
);

const styles = StyleSheet.create({
  middle: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  dark: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(45,50,56,0.85)' },
  failure: { gap: 8, margin: 24, padding: 20, borderRadius: 12 },
  text: { color: 'white', textAlign: 'center' },
  round: { width: 44, height: 44, borderRadius: 22 },
  faint: { opacity: 0.5 },
  zoom: { position: 'absolute', right: 16, bottom: 32, gap: 10 },
});
