import { FlatList, StyleSheet, View } from 'react-native';
import { CLICK_VIEW_MORE_ON_TIPS_SAVED_PAGE } from '#/analytics/events';
import { parseTime } from '#/api/parsers/parseTime';
import { Icon } from '#/components/icons/Icon';
import { Colors } from '#/components/theme/theme';
import { markedTipsSelector } from '#/features/education/tipsSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { useAppState } from '#/store/useStore';
import { ShortTip, useFullTip } from './tipCards';

/** The tips that the patient has saved. */
export function EducationTipsPage() {
  const tips = useAppState(markedTipsSelector);
  const { open, popup } = useFullTip(CLICK_VIEW_MORE_ON_TIPS_SAVED_PAGE);
  return (
    <View style={styles.page}>
      <FlatList
        data={tips}
        renderItem={({ item }) => (
          <ShortTip
            tip={item}
            title={t(item.title)}
            corner={<Icon name="iconsave_active" size={28} color={Colors.mainColor} />}
            date={dayjs(parseTime(item.createdAt)).format('L')}
            onViewMore={() => open(item)}
          />
        )}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
      {popup}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  list: { gap: 16, paddingVertical: 16 },
});
