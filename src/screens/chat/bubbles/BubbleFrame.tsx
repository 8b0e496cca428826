import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { isPending } from '#/features/chat/messages';
import type { ShownMessage } from '#/features/chat/selectors';
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { useAppState, useClock } from '#/store/useStore';
import { AvatarChatComponent, type Face } from './AvatarChatComponent';

/** What every bubble is given. */
export interface BubbleProps {
  message: ShownMessage;
  msTime: number;
  isOwnMessage: boolean;
  /** After a pause, and on a new day: most bubbles show their time on the first, a report on the second. */
  isOverThreeMinutes: boolean;
  dateDelimeter: boolean;
}

const ROLES = new Map([
  ['Provider', 'Primary Care Provider'],
  ['CA', 'Clinical Assistant'],
  ['RD', 'Registered Dietitian'],
  ['HC', 'Health Coach'],
]);

export function dateDelimiterLabel(msTime: number) {
  const time = dayjs(msTime);
  const days = dayjs().startOf('day').diff(time.startOf('day'), 'day');
  const near = ['Today', 'Yesterday'][days];
  const day = days < 7 ? t(near ?? time.format('ddd')) : time.format('MMM D');
  return fillMarkers(t('xx AT yy'), { xx: day.toUpperCase(), yy: time.format('LT') });
}

function DateDelimiter({ time, ruled }: { time: number; ruled?: boolean }) {
  const { f14 } = useFontStyle();
  const label = useClock(() => dateDelimiterLabel(time));
  return (
    <View style={styles.delimiter}>
      {ruled && <View style={styles.rule} />}
      <Text style={[styles.grey, f14]}>{label}</Text>
      {ruled && <View style={styles.rule} />}
    </View>
  );
}

/** The words of a message, whatever came in their place. */
export const textOf = ({ text }: ShownMessage) => String(text ?? '').trim();

interface Sender {
  face: Face;
  name?: string;
  role?: string;
}

/** The sender's face; of a member of the care team also name and role. */
function useSender({ message: { publisher, displayName }, isOwnMessage }: BubbleProps): Sender {
  const employee = useAppState(({ userProfile }) => userProfile.userMap[publisher]);
  const role = useAppState(({ userProfile }) => userProfile.userAssignees?.find(({ id }) => id === publisher)?.role);
  const userAvatar = useAppState(({ userProfile }) => userProfile.avatar?.link);
  const face = employee ?? { displayName, avatar: isOwnMessage ? userAvatar : null, isGradient: isOwnMessage };
  if (isOwnMessage || typeof displayName !== 'string') return { face };
  const name = employee ? `${employee.firstName} ${employee.lastName}` : displayName;
  return { face, name, role: ROLES.get(role ?? '') ?? 'Care Team' };
}

interface FrameProps extends Sender {
  /** Stands above the bubble. */
  time?: number | false;
  /** Lines beside the time. */
  ruled?: boolean;
  onRight: boolean;
  look?: 'own' | 'team' | 'bare';
  /** As wide as it may be. */
  wide?: boolean;
  /** Of a message that may still be waiting. */
  id?: string;
  onPress?: () => void;
  /** For a bubble that has no words of its own. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Time, face, name and role, the bubble itself, and whether it's still being sent. */
export function BubbleFrame(props: FrameProps) {
  const { time, ruled, face, name, role, onRight, look = onRight ? 'own' : 'team', wide, id = '', onPress } = props;
  const { f14, f16 } = useFontStyle();
  const bubble = [
    look !== 'bare' && [styles.bubble, styles[look], onRight ? styles.tailRight : styles.tailLeft],
    wide && styles.wide,
    props.style,
  ];
  return (
    <View testID="chat-message" style={styles.frame}>
      {time ? <DateDelimiter time={time} ruled={ruled} /> : null}
      <View style={[styles.row, onRight && styles.reversed]}>
        <AvatarChatComponent {...face} />
        <View style={[styles.column, onRight ? styles.right : styles.left]}>
          {name ? <Text style={[styles.name, f16]}>{name}</Text> : null}
          {role ? <Text style={[styles.grey, f14]}>{role}</Text> : null}
          {onPress ? (
            <TouchableOpacity role="button" once aria-label={props.label} onPress={onPress} style={bubble}>
              {props.children}
            </TouchableOpacity>
          ) : (
            <View style={bubble}>{props.children}</View>
          )}
          {isPending({ id }) && <Text style={[styles.grey, styles.status, f14]}>{t('Sending')}</Text>}
        </View>
      </View>
    </View>
  );
}

/** The frame that most bubbles have. */
export function MessageFrame({ of, ...changes }: { of: BubbleProps } & Partial<FrameProps>) {
  const { message, msTime, isOverThreeMinutes, isOwnMessage } = of;
  const sender = useSender(of);
  return (
    <BubbleFrame {...sender} time={isOverThreeMinutes && msTime} onRight={isOwnMessage} id={message.id} {...changes} />
  );
}

/** The words in a bubble. */
export function useWords(isOwnMessage = true) {
  return [useFontStyle().f18, isOwnMessage ? styles.ownWords : styles.teamWords];
}

const styles = StyleSheet.create({
  frame: { paddingVertical: 6 },
  delimiter: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, paddingVertical: 10 },
  rule: { flex: 1, height: 1, backgroundColor: Colors.divider },
  row: { flexDirection: 'row', gap: 8 },
  reversed: { flexDirection: 'row-reverse' },
  column: { flex: 1, minWidth: 0 },
  left: { alignItems: 'flex-start', marginRight: 20 },
  right: { alignItems: 'flex-end', marginLeft: 12 },
  name: { color: Colors.text, fontWeight: 'bold' },
  grey: { color: Colors.secondaryText },
  status: { alignSelf: 'flex-end' },
  bubble: { gap: 8, maxWidth: '100%', marginTop: 2, padding: 12, borderRadius: 16 },
  wide: { alignSelf: 'stretch' },
  own: { backgroundColor: Colors.tint },
  team: { backgroundColor: Colors.background },
  tailLeft: { borderTopLeftRadius: 3 },
  tailRight: { borderTopRightRadius: 3 },
  ownWords: { flexShrink: 1, maxWidth: '100%', color: Colors.text },
  teamWords: { flexShrink: 1, maxWidth: '100%', color: Colors.title },
});
