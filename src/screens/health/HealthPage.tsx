import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { RefreshControl, StyleSheet } from 'react-native';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { loadSupportedGroups } from '#/features/health/healthLoading';
import { nextTurn } from '#/lib/nextTurn';
import type { ShownGroup } from '#/screens/readings/readingTexts';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { VitalCard } from './VitalCard';

/** A card reads its own data from the state, and opens the page behind it. */
interface HealthCard {
  name: string;
  isShown: (state: AppState) => boolean;
  card: ReactElement;
}

const vitalCard = (group: ShownGroup): HealthCard => ({
  name: group,
  isShown: ({ measurements }) => measurements.supportedVitalGroups.some(({ name }) => name === group),
  card: <VitalCard group={group} />,
});

/** From top to bottom. */
const CARDS: HealthCard[] = (['CGM', 'BG', 'BP', 'HS', 'PO', 'TM'] as const).map(vitalCard);

const Place = ({ isShown, card }: HealthCard) => (useAppState(isShown) ? card : null);

const supportedGroups = ({ measurements }: AppState) =>
  measurements.supportedVitalGroups.map(({ name }) => name).join();

/** All that the patient has measured and noted, in brief. */
export function HealthPage() {
  const dispatch = useAppDispatch();
  const groups = useAppState(supportedGroups);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const loading = useAppState(({ measurements }) =>
    measurements.supportedVitalGroups.some(({ name }) => measurements[name].loading),
  );

  const refresh = () => nextTurn(() => dispatch(loadSupportedGroups()));
  const loadAtFirst = useEffectEvent(() => {
    if (isConnected) refresh();
  });
  useEffect(() => {
    if (groups) loadAtFirst();
  }, [groups]);

  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
    >
      <RefreshButton refreshing={loading} onRefresh={refresh} />
      {CARDS.map((place) => (
        <Place key={place.name} {...place} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 10, paddingBottom: 24 },
});
