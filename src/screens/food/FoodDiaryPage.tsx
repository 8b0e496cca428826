import { useEffect, useEffectEvent } from 'react';
import { tracked } from '#/analytics/client';
import { CLICK_FOOD_DIARY_ITEM_ON_FOOD_DIARY_PAGE, PULL_TO_REFRESH_ON_FOOD_DIARY_PAGE } from '#/analytics/events';
import type { FoodDiaryEntry } from '#/api/records/logRecords';
import { CustomListRow } from '#/components/CustomListRow';
import { preventEarlyMounting } from '#/components/loading/preventEarlyMounting';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { foodDiaryAllEntriesSelector, load, loadMore } from '#/features/food/foodDiarySlice';
import { viewFoodEntry } from '#/features/food/foodEntryFormSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { JournalList } from '#/screens/logs/JournalList';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { MealLines } from './MealLines';

function FoodDiaryListItem({ entry, height }: { entry: FoodDiaryEntry; height: number }) {
  const dispatch = useAppDispatch();
  const open = tracked(CLICK_FOOD_DIARY_ITEM_ON_FOOD_DIARY_PAGE, () => dispatch(viewFoodEntry(entry)));
  return (
    <CustomListRow hideChevron onPress={open} containerStyle={{ height, paddingVertical: 0 }}>
      <MealLines entry={entry} time={dayjs(entry.createdAt).format('lll')} />
    </CustomListRow>
  );
}

function FoodDiaryList() {
  const dispatch = useAppDispatch();
  const entries = useAppState(foodDiaryAllEntriesSelector);
  const paging = useAppState((state) => state.foodDiary);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const rowHeight = 6 * useFontStyle().f20.fontSize;

  // A meal that was just made is no sign that the earlier ones are loaded.
  const fill = useEffectEvent(() => (entries.length === 0 || paging.lastLoadTime === null) && dispatch(load()));
  useEffect(() => {
    if (isConnected) void fill();
  }, [isConnected]);

  return (
    <JournalList
      entries={entries}
      paging={paging}
      texts={{
        failed: t('Failed to load food diary entries'),
        loading: t('Loading food diary entries'),
        empty: t('No food diary entries at this time'),
      }}
      emptyIcon="icon_Food_Frame_Black"
      rowHeight={rowHeight}
      renderRow={(entry) => <FoodDiaryListItem entry={entry} height={rowHeight} />}
      onRefresh={tracked(PULL_TO_REFRESH_ON_FOOD_DIARY_PAGE, () => dispatch(load()))}
      onRetry={() => dispatch(load())}
      loadMore={() => dispatch(loadMore())}
    />
  );
}

export const FoodDiaryPage = preventEarlyMounting()(FoodDiaryList, 'FoodDiary');
