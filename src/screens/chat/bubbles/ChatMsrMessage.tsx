import { StyleSheet, View } from 'react-native';
import { memberIdOf } from '#/api/transport/productBackend';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import type { careTeamSelector } from '#/features/carePlan/carePlanSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { BubbleFrame, textOf, useWords } from './BubbleFrame';
import type { Opening } from './dataBubbles';

const READY = 'Your Monthly Health Report is ready';

/** Not every back end gives its staff a global id. */
function plainId(id: string) {
  try {
    return /^\d+$/.test(id) ? id : memberIdOf(id);
  } catch {
    return id;
  }
}

type MsrProps = Opening & { careTeamPhotos: ReturnType<typeof careTeamSelector> };

/** The notice of a monthly health report. */
export function ChatMsrMessage({ message, msTime, isOwnMessage, dateDelimeter, careTeamPhotos, onPress }: MsrProps) {
  const { f14, f16 } = useFontStyle();
  const words = useWords(isOwnMessage);
  const { publisher, displayName } = message;
  const member = careTeamPhotos?.find(({ id }) => id && publisher && plainId(id).startsWith(publisher));
  const face = member ? { ...member, avatar: member.avatarLink } : { displayName };
  const text = textOf(message);
  return (
    <BubbleFrame
      time={dateDelimeter && msTime}
      ruled
      face={{ ...face, backgroundColor: Colors.mainColor }}
      name={!isOwnMessage && typeof displayName === 'string' ? displayName : undefined}
      onRight={isOwnMessage}
      onPress={() => requestAnimationFrame(onPress)}
      style={[styles.bubble, isOwnMessage && styles.own]}
    >
      <Icon name="icon_mhr" size={36} color={Colors.mainColor} />
      <View style={styles.words}>
        <Text style={[words, styles.title]}>{t(text.startsWith(READY) ? READY : text)}</Text>
        <Text style={[styles.hint, f16]}>{t('Tap to view')}</Text>
        <Text style={[styles.time, f14]}>{dayjs(msTime).format('LT')}</Text>
      </View>
    </BubbleFrame>
  );
}

const styles = StyleSheet.create({
  bubble: { flexDirection: 'row' },
  own: { borderWidth: 1, borderColor: Colors.mainColor },
  words: { flexShrink: 1, gap: 2 },
  title: { fontWeight: 'bold' },
  hint: { color: Colors.mainText },
  time: { color: Colors.secondaryText },
});
