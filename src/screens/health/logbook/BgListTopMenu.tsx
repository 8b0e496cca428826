import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_LIST_ON_BLOOD_SUGAR_TOP_MENU, CLICK_LOGBOOK_ON_BLOOD_SUGAR_TOP_MENU } from '#/analytics/events';
import { TabStrip } from '#/components/bars/TabStrip';
import { t } from '#/i18n/translator';
import type { ListView } from '#/measurement/readings/state';
import { selectView } from '#/measurement/readings/view';
import { useAppDispatch, useAppState } from '#/store/useStore';

const EVENTS: Record<ListView, string> = {
  LOGBOOK: CLICK_LOGBOOK_ON_BLOOD_SUGAR_TOP_MENU,
  LIST: CLICK_LIST_ON_BLOOD_SUGAR_TOP_MENU,
};

/** Under the header's title: the blood sugars as a logbook or as a list. */
export function BgListTopMenu() {
  const dispatch = useAppDispatch();
  const viewType = useAppState((state) => state.measurements.viewType);
  const choose = (view: ListView) => {
    track(EVENTS[view]);
    dispatch(selectView(view));
  };
  const tabs = (['LOGBOOK', 'LIST'] as const).map((value) => ({ value, label: t(value) }));
  return (
    <View style={styles.menu}>
      <TabStrip tabs={tabs} selected={viewType} onSelect={choose} look="header" size="f14" />
    </View>
  );
}

const styles = StyleSheet.create({ menu: { alignItems: 'center', paddingBottom: 8 } });
