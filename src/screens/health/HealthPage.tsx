import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { RefreshControl, StyleSheet } from 'react-native';
import { letDrawFirst } from '#/api/transport/request';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { useIsWhole } from '#/components/layout/useIsWhole';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { foodDiaryNotSyncSelector } from '#/features/food/foodDiarySlice';
import { loadSupportedGroups } from '#/features/health/healthLoading';
import { hasSensor } from '#/features/home/popupConditions';
import { load as loadSymptomLogs } from '#/features/symptoms/symptomLogSlice';
import { nextTurn } from '#/lib/nextTurn';
import { ExerciseCard } from '#/screens/exercise/ExerciseCard';
import { FoodDiaryCard } from '#/screens/food/FoodDiaryCard';
import type { ShownGroup } from '#/screens/readings/readingTexts';
import { SymptomLogCard } from '#/screens/symptoms/SymptomLogCard';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CarePlanCard } from './cards/CarePlanCard';
import { CgmCard } from './cgm/cgmCards';
import { ScaleMemoryModal } from './ScaleMemoryModal';
import { NotUploadedStrip, VitalCard } from './VitalCard';

/** A card reads its own data from the state, and opens the page behind it. */
interface HealthCard {
  name: string;
  isShown: (state: AppState) => boolean;
  card: ReactElement;
}

const measures =
  (group: ShownGroup) =>
  ({ measurements }: AppState) =>
    measurements.supportedVitalGroups.some(({ name }) => name === group);

/** A layout of the patient's own has the features that it was given. */
const has = ({ functionality }: AppState, feature: 'exercise' | 'foodLog') =>
  !functionality.customized || functionality[feature];

/** From top to bottom. */
const CARDS: HealthCard[] = [
  { name: 'care plan', isShown: () => true, card: <CarePlanCard /> },
  { name: 'glucose now', isShown: hasSensor, card: <CgmCard /> },
  { name: 'CGM', isShown: measures('CGM'), card: <VitalCard group="CGM" /> },
  { name: 'BG', isShown: measures('BG'), card: <VitalCard group="BG" /> },
  { name: 'BP', isShown: measures('BP'), card: <VitalCard group="BP" /> },
  { name: 'HS', isShown: measures('HS'), card: <VitalCard group="HS" /> },
  { name: 'PO', isShown: measures('PO'), card: <VitalCard group="PO" /> },
  { name: 'TM', isShown: measures('TM'), card: <VitalCard group="TM" /> },
  {
    name: 'exercise',
    isShown: (state) => has(state, 'exercise') && state.exercise.featureEnabled,
    card: <ExerciseCard />,
  },
  { name: 'meals', isShown: (state) => has(state, 'foodLog'), card: <FoodDiaryCard /> },
  { name: 'symptoms', isShown: ({ functionality }) => !functionality.customized, card: <SymptomLogCard /> },
  { name: 'meals not uploaded', isShown: foodDiaryNotSyncSelector, card: <NotUploadedStrip /> },
  { name: 'weights in the scale', isShown: measures('HS'), card: <ScaleMemoryModal /> },
];

/** They fill a phone's screen where the patient measures both blood sugar and blood pressure. */
const FIRST_CARDS = CARDS.slice(0, 5);
const fillsScreen = (state: AppState) => measures('BG')(state) && measures('BP')(state);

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

  const beginsInPart = useAppState(fillsScreen);
  const isWhole = useIsWhole() || !beginsInPart;

  const refresh = () => {
    nextTurn(() => dispatch(loadSupportedGroups()));
    if (groups) void dispatch(loadSymptomLogs());
  };
  const loadAtFirst = useEffectEvent(() => {
    if (!isConnected) return;
    letDrawFirst();
    nextTurn(() => dispatch(loadSupportedGroups()));
  });
  // What loads earlier would have the rest of the page begin anew.
  useEffect(() => {
    if (groups && isWhole) loadAtFirst();
  }, [groups, isWhole]);

  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
    >
      {(isWhole ? CARDS : FIRST_CARDS).map((place) => (
        <Place key={place.name} {...place} />
      ))}
      {isWhole && <RefreshButton refreshing={loading} onRefresh={refresh} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 10, paddingBottom: 24 },
});
