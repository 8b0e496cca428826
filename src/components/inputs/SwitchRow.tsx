import { StyleSheet, View } from 'react-native';
import { ListRow, type ListRowProps } from '../layout/ListRow';
import { Spinner } from '../loading/Spinner';
import { Colors } from '../theme/theme';

/** The drawing alone: whatever holds it is the control. */
export const SwitchMark = ({ on }: { on: boolean }) => (
  <View style={[styles.track, on && styles.on]}>
    <View style={styles.knob} />
  </View>
);

interface SwitchRowProps extends Omit<ListRowProps, 'onPress' | 'right'> {
  on: boolean;
  onChange: (on: boolean) => void;
  /** A change is on its way. */
  busy?: boolean;
}

export const SwitchRow = ({ on, onChange, busy, ...row }: SwitchRowProps) => (
  <ListRow
    role="switch"
    aria-checked={on}
    hideChevron
    aria-busy={busy}
    right={busy ? <Spinner style={styles.waiting} /> : <SwitchMark on={on} />}
    onPress={() => busy || onChange(!on)}
    {...row}
  />
);

const styles = StyleSheet.create({
  track: { alignItems: 'flex-start', width: 52, padding: 3, borderRadius: 100, backgroundColor: Colors.inactive },
  on: { alignItems: 'flex-end', backgroundColor: Colors.mainColor },
  waiting: { width: 52, height: 32 },
  knob: { width: 26, height: 26, borderRadius: 13, backgroundColor: 'white' },
});
