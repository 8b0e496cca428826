/*
 * Draws how the patient has done in a goal's range. A welcome notice takes the whole place when
 * there is one; otherwise a heading stands over either a notice that there are no figures or a row
 * of tiles, which a face with a text may follow. Which tile is explained is not kept here: a press
 * goes up through `explain`, comes back as `explained`, and the tile's sentence then shows in a
 * bubble. After five seconds, the same path sets it back to null.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { PROPERTIES_TASK_TYPE } from '#/analytics/events';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { PerformanceChange } from '#/components/values/PerformanceChange';
import type { GoalNotice, TaskDetail } from '#/features/carePlan/tasksRecords';
import { t, translator } from '#/i18n/translator';
import { type PerformanceTile, performanceTiles } from './performanceTiles';

/**
 * Milliseconds that a sentence stays up before it hides by itself.
 */
const BUBBLE_TIME = 5000;

/** Long pressures become smaller, so that their arrow keeps its place. */
function valueSize({ length }: string) {
  if (length > 6) return 15;
  return length > 5 ? 17 : 20;
}

interface TileProps {
  tile: PerformanceTile;
  wide: boolean;
  /**
   * Turns three things on together: the press, the arrow of change, and the smaller sizes for long
   * values.
   */
  isCompared: boolean;
  onPress: () => void;
}

function Tile({ tile, wide, isCompared, onPress }: TileProps) {
  const { value, change, label, tag } = tile;
  // Without the arrow the value has the line to itself, so it keeps size 20 whatever its length.
  const fontSize = isCompared ? valueSize(value) : 20;
  // Matching the start covers a locale with a region too, such as "vi-VN". The line height follows
  // the size: 18 for 14, 20 for 16.
  const labelSize = translator.currentLocale().startsWith('vi') ? 14 : 16;
  return (
    <TouchableOpacity
      {...testTag(tag, `${t(label)}: ${value}`)}
      role="button"
      disabled={!isCompared}
      onPress={onPress}
      style={[styles.tile, { width: wide ? 110 : 90 }]}
    >
      <View style={styles.value}>
        <Text numberOfLines={1} style={[styles.valueText, { fontSize }]}>
          {value}
        </Text>
        {isCompared && <PerformanceChange value={change} />}
      </View>
      <View style={styles.label}>
        <Text style={[styles.labelText, { fontSize: labelSize, lineHeight: labelSize + 4 }]}>{t(label)}</Text>
      </View>
    </TouchableOpacity>
  );
}

/** The figure whose sentence shows. */
export type Explained = PerformanceTile['tag'] | null;

interface PerformanceProps {
  detail: TaskDetail;
  /**
   * Null while no bubble is up.
   */
  explained: Explained;
  /**
   * Takes the tag of the pressed tile, or null to hide the sentence.
   */
  explain: (tile: Explained) => void;
}

/** The figures; a tap on one compares it with the range before, for those who have one. */
function Tiles({ detail, explained, explain }: PerformanceProps) {
  const { type, isCurrentUser } = detail;
  const tiles = performanceTiles(detail);
  // Looked up anew on each render, so the text follows `detail`. When `explained` is null or
  // matches no tile, this is undefined and neither bubble nor pointer is drawn.
  const sentence = tiles.find(({ tag }) => tag === explained)?.sentence;

  // An effect event sees the latest `explain` without being a dependency, so a parent that passes
  // a new function on each render doesn't restart the countdown.
  const hide = useEffectEvent(() => explain(null));
  // Each change of tile starts a full new countdown: a press on a second tile after 3 seconds
  // gives that one its own 5. A second press on the same tile changes nothing in `explained`, so
  // the first countdown runs on. The cleanup also stops the timer on unmount.
  useEffect(() => {
    if (!explained) return;
    const timer = setTimeout(hide, BUBBLE_TIME);
    return () => clearTimeout(timer);
  }, [explained]);

  // Reports every press, even on the tile whose sentence is already up.
  const press = ({ tag, event }: PerformanceTile) => {
    trackWithProperties(event, { [PROPERTIES_TASK_TYPE]: type });
    explain(tag);
  };

  return (
    <View style={styles.figures}>
      <View style={styles.tiles}>
        {tiles.map((tile) => (
          <View key={tile.tag}>
            <Tile tile={tile} wide={type === 'EXERCISE'} isCompared={isCurrentUser} onPress={() => press(tile)} />
            {sentence && tile.tag === explained && <View style={styles.pointer} />}
          </View>
        ))}
      </View>
      {sentence ? (
        <Text role="alert" style={styles.bubble}>
          {sentence}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Title and description arrive as text keys and are translated here. It serves both the welcome
 * and the lack of figures.
 */
const Notice = ({ notice }: { notice: GoalNotice }) => {
  const { f16, f20 } = useFontStyle();
  return (
    <View style={styles.notice}>
      <Icon name={notice.iconName} size={80} color={notice.color} />
      <Text style={[styles.noticeTitle, f20]}>{t(notice.title)}</Text>
      <Text style={[styles.noticeText, f16]}>{t(notice.description)}</Text>
    </View>
  );
};

/** How the patient has done in the goal's range. */
export function Performance(props: PerformanceProps) {
  const { detail } = props;
  const { f16, f20 } = useFontStyle();
  const { welcomeOnBoard, noPerformance, emojiName, routineName } = detail;
  // Returns before the heading, so a welcome also hides the range, the figures and the face, even
  // if `noPerformance` is set.
  if (welcomeOnBoard) return <Notice notice={welcomeOnBoard} />;
  // Just the exact name 'Monthly Routine' counts as monthly; any other, 'Today' included, reads as
  // weekly. The result is still a text key.
  const range = routineName === 'Monthly Routine' ? 'Monthly' : 'Weekly';
  return (
    <View style={styles.performance}>
      <Text style={[styles.heading, f20]}>{`${t('Performance')} - ${t(range)}`}</Text>
      {noPerformance ? <Notice notice={noPerformance} /> : <Tiles {...props} />}
      {!noPerformance && emojiName && (
        <View style={styles.face}>
          <Icon name={emojiName} size={44} color={Colors.mainColor} />
          <Text style={[styles.faceText, f16]}>{t(detail.emojiDescription)}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The pointer is a square on its corner in the bubble's colour. Its box reaches from 2 to 16 below
 * the tile while the gap is 10, so its lower 6 merge into the bubble. Change `bottom`, the gap or
 * the square's size together, or the pointer comes loose. In a tile, the label takes 56 of the
 * 110, which leaves 54 for the value.
 */
const styles = StyleSheet.create({
  performance: { gap: 16 },
  heading: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  figures: { gap: 10 },
  tiles: { flexDirection: 'row', justifyContent: 'center', gap: 14 },
  tile: {
    height: 110,
    borderRadius: 8,
    backgroundColor: 'white',
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.15,
    shadowRadius: 6,
    elevation: 3,
  },
  value: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3 },
  valueText: { color: Colors.title, fontWeight: 'bold' },
  label: {
    alignItems: 'center',
    justifyContent: 'center',
    height: 56,
    paddingHorizontal: 4,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    backgroundColor: '#E9F1FA',
  },
  labelText: { color: Colors.title, textAlign: 'center' },
  pointer: {
    position: 'absolute',
    bottom: -16,
    alignSelf: 'center',
    width: 14,
    height: 14,
    backgroundColor: '#353B3E',
    transform: [{ rotate: '45deg' }],
  },
  bubble: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 10,
    backgroundColor: '#353B3E',
    color: 'white',
    fontSize: 16,
    lineHeight: 22,
    overflow: 'hidden',
  },
  face: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  faceText: { flex: 1, color: Colors.title, fontWeight: 'bold' },
  notice: { alignItems: 'center', gap: 8 },
  noticeTitle: { color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  noticeText: { color: Colors.secondaryText, textAlign: 'center' },
});
