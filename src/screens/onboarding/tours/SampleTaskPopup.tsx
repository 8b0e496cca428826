import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { PerformanceChange } from '#/components/values/PerformanceChange';
import { t } from '#/i18n/translator';
import { ProgressRing, shareDone } from '#/screens/home/cards/ProgressRing';
import { Spot } from './pointing';
import type { SampleTaskInfo, SampleTile } from './samples';

function Tile({ tile, showCircle, isFirst }: { tile: SampleTile; showCircle?: boolean; isFirst: boolean }) {
  return (
    <>
      <View style={styles.value}>
        <Text style={[styles.figure, tile.value.length > 4 && styles.longFigure]}>{tile.value}</Text>
        {!showCircle && <PerformanceChange value={tile.trend} />}
      </View>
      <View style={styles.label}>
        <Text style={styles.labelText}>{t(tile.label)}</Text>
      </View>
      {showCircle && (
        <Spot name={isFirst ? 'trend' : undefined} style={styles.disc}>
          <PerformanceChange value={tile.trend} />
        </Spot>
      )}
    </>
  );
}

interface SampleTaskPopupProps {
  taskInfo: SampleTaskInfo;
  /** Sets the trend arrows off in discs. */
  showCircle?: boolean;
  onStart?: () => void;
}

/** Stands for the pop-up of a task card. Its texts keep their size, and only its button acts. */
export function SampleTaskPopup({ taskInfo, showCircle, onStart }: SampleTaskPopupProps) {
  const { completedCount, totalCount } = taskInfo;
  const isExercise = taskInfo.type === 'EXERCISE';
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title}>{taskInfo.vitalSignName}</Text>
        <Text style={styles.grey}>{taskInfo.routineDescription}</Text>
        <Spot name="schedule">
          <Text style={[styles.grey, styles.blue]}>{isExercise ? ' ' : `👉 ${t('Tap to see my schedule')}`}</Text>
        </Spot>
      </View>
      <View style={styles.band}>
        <Spot name="ring">
          <ProgressRing filled={shareDone(taskInfo)}>
            {isExercise ? (
              <Icon name="iconexercise_navy" size={30} color={Colors.mainColor} />
            ) : (
              <Text style={[styles.figure, styles.blue]}>{`${completedCount}/${totalCount}`}</Text>
            )}
          </ProgressRing>
        </Spot>
        <Text style={styles.beside}>{taskInfo.progressDescription}</Text>
      </View>
      <Text style={styles.grey}>{isExercise ? `${t('Performance')} - ${t('Weekly')}` : t('Performance')}</Text>
      <Spot name="tiles" style={styles.tiles}>
        {taskInfo.performance.map((tile, index) => (
          <View key={tile.label} style={[styles.tile, { width: isExercise ? 110 : 90 }]}>
            <Tile tile={tile} showCircle={showCircle} isFirst={index === 0} />
          </View>
        ))}
      </Spot>
      <View style={styles.praise}>
        <Icon name="iconFace_Laugh" size={44} color={Colors.mainColor} />
        <Text style={[styles.beside, styles.bold]}>{taskInfo.description}</Text>
      </View>
      <Spot name="button" style={styles.button}>
        <PillButton
          label={t(isExercise ? 'View Details' : 'Measure Now')}
          labelStyle={DefaultStyles.textHeader3}
          onPress={onStart}
        />
      </Spot>
    </View>
  );
}

const SHADOW = '0 2px 6px rgba(0,0,0,0.2)';

const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    gap: 12,
    marginHorizontal: 20,
    paddingVertical: 18,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  head: { alignItems: 'center', paddingHorizontal: 12 },
  title: { color: Colors.title, fontSize: 24, lineHeight: 36, fontWeight: 'bold' },
  grey: { ...DefaultStyles.textContext, textAlign: 'center' },
  blue: { color: Colors.mainColor },
  bold: { fontWeight: 'bold' },
  band: { ...DefaultStyles.rowCenterV, gap: 14, minHeight: 102, paddingHorizontal: 20, backgroundColor: Colors.tint },
  beside: { ...DefaultStyles.textContext5, flex: 1 },
  tiles: { flexDirection: 'row', justifyContent: 'center', gap: 12, paddingHorizontal: 12 },
  tile: { flexShrink: 1, height: 110, borderRadius: 8, backgroundColor: 'white', boxShadow: SHADOW },
  value: { ...DefaultStyles.rowCenterV, justifyContent: 'center', gap: 2, height: 47 },
  figure: DefaultStyles.textHeader1,
  longFigure: { fontSize: 16 },
  label: {
    flex: 1,
    justifyContent: 'center',
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    backgroundColor: Colors.tint,
  },
  labelText: { ...DefaultStyles.textContext6, lineHeight: 18, textAlign: 'center' },
  disc: {
    ...DefaultStyles.center,
    position: 'absolute',
    top: -14,
    right: -8,
    width: 30,
    height: 30,
    borderRadius: 15,
    backgroundColor: 'white',
    boxShadow: SHADOW,
  },
  // On a small phone it gives way, so that the button stays in reach.
  praise: { ...DefaultStyles.rowCenterV, flexShrink: 1, gap: 12, overflow: 'hidden', paddingHorizontal: 20 },
  button: { alignSelf: 'center', minWidth: 200 },
});
