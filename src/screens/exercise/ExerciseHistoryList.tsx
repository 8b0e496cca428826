import { useEffect } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { type StepsRow, stepsSelector } from '#/features/exercise/exerciseSelectors';
import { loadMoreStepsFormServer, loadStepsFormServer } from '#/features/exercise/steps';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { notifyRefreshToMixpanel } from '#/vitals/displayLabels';

function Day({ day, height }: { day: StepsRow; height: number }) {
  const { f16 } = useFontStyle();
  return (
    <View role="listitem" style={[styles.row, styles.day, { height }]}>
      <Text style={[styles.date, styles.text, f16]}>{day.isToday ? t('Today') : day.measuredAt}</Text>
      <Text style={[styles.steps, styles.text, f16]}>{day.value}</Text>
      {day.metGoal && (
        <View accessible role="img" aria-label={t('Goal Met')} style={styles.met}>
          <Icon name="check" color={Colors.mainColor} />
        </View>
      )}
    </View>
  );
}

/** Each day's steps, and whether they met the goal. */
export function ExerciseHistoryList() {
  const dispatch = useAppDispatch();
  const { f16, f24 } = useFontStyle();
  const days = useAppState(stepsSelector);
  const loading = useAppState((state) => state.exercise.loading);
  useEffect(() => void dispatch(loadStepsFormServer(false)), [dispatch]);
  const afterRest = useTrailingEdge(500);
  const onEndReached = () => afterRest(() => dispatch(loadMoreStepsFormServer()));
  const refresh = () => {
    notifyRefreshToMixpanel('EXERCISE');
    void dispatch(loadStepsFormServer(true));
  };
  const { bottom } = useSafeAreaInsets();
  const height = 2 * f24.fontSize;
  return (
    <View style={styles.page}>
      <RefreshButton refreshing={loading} onRefresh={refresh} />
      <View style={[styles.row, styles.head]}>
        <Text style={[styles.date, styles.title, f16]}>{t('Date')}</Text>
        <Text style={[styles.steps, styles.title, f16]}>{t('Steps')}</Text>
        <View style={styles.met}>
          <FittedText font={f16} style={[styles.title, styles.centred]}>
            {t('Goal Met')}
          </FittedText>
        </View>
      </View>
      <FlatList
        role="list"
        showsVerticalScrollIndicator={false}
        data={days}
        keyExtractor={({ measuredAt }) => measuredAt}
        renderItem={({ item }) => <Day day={item} height={height} />}
        getItemLayout={(_, index) => ({ length: height, offset: height * index, index })}
        removeClippedSubviews={isAndroid()}
        refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
        onEndReached={onEndReached}
        contentContainerStyle={{ paddingBottom: bottom }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 8 },
  head: { paddingVertical: 10, backgroundColor: Colors.header },
  day: { borderBottomWidth: 1, borderColor: Colors.divider },
  date: { width: '40%' },
  steps: { width: '28%', textAlign: 'center' },
  met: { width: '32%', alignItems: 'center' },
  centred: { textAlign: 'center' },
  title: { color: 'white', fontWeight: 'bold' },
  text: { color: Colors.text },
});
