import { SectionList, StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { CLICK_ITEM_ON_MY_REWARDS_PAGE, PROPERTIES_ITEM_ACTION, PROPERTIES_ITEM_POINTS } from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CacheImage } from '#/components/CacheImage';
import { Illustration } from '#/components/illustrations/Illustration';
import { Card } from '#/components/layout/Card';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { GIFTS, getRewardRedeemsGroupByCategory, isRedeemed, type RewardItem } from '#/features/rewards/rewardItems';
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { C_VALUE } from '#/lib/utilities';
import { navigate } from '#/navigation/navService';
import type { NavigationTarget } from '#/navigation/routes';
import { isAndroid } from '#/platform/os';
import { useAppState } from '#/store/useStore';
import { priceOf, rewardItemProperties } from './store/redeeming';

/** So many left count as no limit. */
const PLENTY = 100_000;
const NEW = 'NEW';

/** Older rewards have no action: their category tells. */
export function pageOfReward(item: Pick<RewardItem, 'action' | 'category' | 'parentTemplateId' | 'title'>) {
  const { action, category, parentTemplateId } = item;
  const title = item.title ?? '';
  const video: NavigationTarget = { routeName: 'MicroClass', params: { parentTemplateId } };
  const discount = (actionType: string): NavigationTarget => ({
    routeName: 'DiscountCode',
    params: { parentTemplateId, title, actionType },
  });
  const gift: NavigationTarget = { routeName: 'HealthGifts', params: { parentTemplateId, title } };
  if (action === 'VIDEO') return video;
  if (action === 'PHYSICAL_GIFT') return gift;
  if (action === 'DISCOUNT' || action === 'THIRD_PARTY_DISCOUNT') return discount(action);
  if (category === 'DISCOUNT') return discount('');
  return category === 'VIRTUAL_CLASS' ? video : null;
}

const inPoints = (points: number) => fillMarkers(t('xx points'), { xx: C_VALUE(points) });

export function Price({ item }: { item: RewardItem }) {
  const { f14, f16 } = useFontStyle();
  const { originalPoints = 0, category } = item;
  const remaining = item.remaining ?? 0;
  const isReduced = Number.isInteger(originalPoints) && originalPoints > 0;
  return (
    <View style={styles.price}>
      <View style={styles.figures}>
        {isReduced && <Text style={[styles.quiet, styles.struck, f14]}>{inPoints(originalPoints)}</Text>}
        <Text style={[styles.points, f16, isReduced && styles.reduced]}>{`${inPoints(priceOf(item))} ›`}</Text>
        {category === GIFTS && remaining < PLENTY && (
          <Text style={[styles.quiet, f14]}>{fillMarkers(t('xx remaining'), { xx: C_VALUE(remaining) })}</Text>
        )}
      </View>
      <Text style={[styles.view, f14]}>{t('View')}</Text>
    </View>
  );
}

function RewardRow({ item, onPress }: { item: RewardItem; onPress(): void }) {
  const { f10, f14, f16 } = useFontStyle();
  const isClass = item.category === 'VIRTUAL_CLASS';
  return (
    <Card onPress={onPress} style={styles.row}>
      <View>
        {item.iconUrl ? (
          <CacheImage source={{ uri: item.iconUrl }} style={styles.picture} />
        ) : (
          <Illustration name={isClass ? 'reward_class.png' : 'reward_discount.png'} width={90} height={90} />
        )}
        {item.isNewReward && <Text style={[styles.tag, f10]}>{NEW}</Text>}
      </View>
      <View style={styles.words}>
        <Text style={[styles.name, f16]}>{t((isClass ? item.subTitle : item.title) ?? '')}</Text>
        {isRedeemed(item) ? (
          <Text style={[styles.quiet, f14]}>
            {fillMarkers(t('Redeemed on xxx'), { xxx: dayjs(item.redeemDate).format('L') })}
          </Text>
        ) : (
          <Price item={item} />
        )}
      </View>
    </Card>
  );
}

/** The rewards by category. */
export function RewardList({ onlyRedeemed }: { onlyRedeemed: boolean }) {
  const redeemList = useAppState(getRewardRedeemsGroupByCategory);
  const total = useAppState((state) => state.points.points);
  const isFirstTap = useLeadingEdge(200);
  const { f18 } = useFontStyle();
  const sections = Object.entries(redeemList)
    .map(([key, { data, translation }]) =>
      onlyRedeemed
        ? { key, title: t(key), data: data.filter(isRedeemed) }
        : { key, title: translation || t(key), data },
    )
    .filter(({ data }) => data.length > 0);

  const open = (item: RewardItem) => {
    trackWithProperties(CLICK_ITEM_ON_MY_REWARDS_PAGE, {
      ...rewardItemProperties(item, total),
      [PROPERTIES_ITEM_POINTS]: item.points,
      [PROPERTIES_ITEM_ACTION]: item.action,
    });
    const page = pageOfReward(item);
    if (page && isFirstTap()) navigate(page);
  };
  return (
    <SectionList
      sections={sections}
      keyExtractor={({ parentTemplateId }) => parentTemplateId}
      renderSectionHeader={({ section: { title } }) =>
        title ? (
          <Text role="heading" style={[styles.name, styles.heading, f18]}>
            {title}
          </Text>
        ) : null
      }
      renderItem={({ item }) => <RewardRow item={item} onPress={() => open(item)} />}
      initialNumToRender={20}
      stickySectionHeadersEnabled={false}
      removeClippedSubviews={isAndroid()}
      contentContainerStyle={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, paddingBottom: 60 },
  heading: { marginTop: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12, padding: 12 },
  picture: { width: 90, height: 90, borderRadius: 8 },
  tag: {
    position: 'absolute',
    top: -6,
    left: -6,
    overflow: 'hidden',
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 4,
    backgroundColor: '#F2C81A',
    color: Colors.text,
    fontWeight: 'bold',
  },
  words: { flex: 1, gap: 6 },
  name: { color: Colors.text, fontWeight: 'bold' },
  quiet: { color: Colors.secondaryText },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 6 },
  // Phones leave what also shrinks beside its neighbour, however narrow it gets.
  figures: { flexGrow: 1, maxWidth: '100%' },
  struck: { textDecorationLine: 'line-through' },
  points: { color: Colors.mainText },
  reduced: { color: Colors.danger },
  view: {
    overflow: 'hidden',
    paddingHorizontal: 14,
    paddingVertical: 5,
    borderRadius: 15,
    backgroundColor: Colors.mainColor,
    color: 'white',
    fontWeight: 'bold',
  },
});
