import { useFocusEffect } from '@react-navigation/native';
import { type ComponentType, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { RefreshControl, StyleSheet, View } from 'react-native';
import { isDischarged, isSelfMode } from '#/auth/careStatus';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { ScrollView } from '#/components/ScrollView';
import { Colors } from '#/components/theme/theme';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { loadSupportedGroups } from '#/features/health/healthLoading';
import { getPatientAssignees } from '#/features/settings/userProfileSlice';
import { nextTurn } from '#/lib/nextTurn';
import { TriageTestHelperModal } from '#/screens/results/TriageTestHelperModal';
import type { AppState } from '#/store/store';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { Greeting } from './cards/Greeting';
import { HeaderGround } from './cards/HeaderGround';
import type { HomeCardProps } from './cards/homeCard';
import { MeasurementTasksContainer } from './cards/MeasurementTasks';
import { NotAllowMeasurement, NotAllowMeasurementDischargedPatient } from './cards/NotAllowMeasurement';
import { InactiveRoutineTasks } from './cards/RoutineTaskItem';
import { ScheduleHeading } from './cards/ScheduleHeading';
import { StartMeasurementCard } from './StartMeasurementCard';

interface Section {
  name: string;
  isShown: (state: AppState) => boolean;
  /** Reads its own data from the state. */
  Card: ComponentType<HomeCardProps>;
}

/** A layout of the patient's own has the sections that it was given. */
const hasTasks = ({ functionality: { customized, vitalTasks } }: AppState) => !customized || vitalTasks;
const isInMainLayout = ({ functionality }: AppState) => !functionality.customized;

/** Under the start buttons, from top to bottom. */
const SECTIONS: Section[] = [
  { name: 'greeting', isShown: hasTasks, Card: Greeting },
  {
    name: 'schedule heading',
    isShown: (state) => isInMainLayout(state) && !isDischarged(state) && !isSelfMode(state),
    Card: ScheduleHeading,
  },
  { name: 'inactive tasks', isShown: (state) => hasTasks(state) && isDischarged(state), Card: InactiveRoutineTasks },
  { name: 'tasks', isShown: (state) => hasTasks(state) && !isDischarged(state), Card: MeasurementTasksContainer },
];

const Place = ({ section: { isShown, Card }, ...props }: HomeCardProps & { section: Section }) =>
  useAppState(isShown) ? <Card {...props} /> : null;

/** Only the start buttons are left. */
const isCompact = (state: AppState) => !isInMainLayout(state) && !SECTIONS.some(({ isShown }) => isShown(state));

const isLoading = ({ measurements, carePlan }: AppState) =>
  carePlan.loadingPrograms || measurements.supportedVitalGroups.some(({ name }) => measurements[name].loading);

const supportedGroups = ({ measurements }: AppState) =>
  measurements.supportedVitalGroups.map(({ name }) => name).join();

/** Loads the readings at first, and all that the page shows when the patient asks for it. */
function useLoads() {
  const dispatch = useAppDispatch();
  const groups = useAppState(supportedGroups);
  const loading = useAppState(isLoading);
  const [asked, setAsked] = useState(false);

  const loadReadings = useEffectEvent(() => nextTurn(() => dispatch(loadSupportedGroups())));
  useEffect(() => {
    if (groups) loadReadings();
  }, [groups]);

  useFocusEffect(
    useCallback(() => {
      dispatch(getPatientAssignees());
    }, [dispatch]),
  );

  useEffect(() => {
    if (!loading) setAsked(false);
  }, [loading]);
  const onRefresh = () => {
    setAsked(true);
    dispatch(loadPrograms(true));
    dispatch(loadSupportedGroups());
  };
  return { refreshing: asked && loading, onRefresh };
}

type Refusal = 'notSigned' | 'discharged';

/** The first page of a signed-in patient: measuring, and the goals of the day. */
export function HomePage() {
  const compact = useAppState(isCompact);
  const isTester = useAppState(
    ({ mock, measurements }) => mock.isTesting && measurements.supportedVitalGroups.some(({ name }) => name === 'BP'),
  );
  const isInFront = useAppState((state) => state.navService.currentRouteName === 'Home');
  const { refreshing, onRefresh } = useLoads();
  const [refusal, setRefusal] = useState<Refusal | null>(null);
  const dismiss = () => setRefusal(null);
  const notices = {
    popUpNotAllowMeasurement: () => setRefusal('notSigned'),
    popUpDischaredPatientNotAllowMeasurement: () => setRefusal('discharged'),
  };

  return (
    <View style={styles.page}>
      <View style={[styles.header, compact && styles.fullScreen]}>
        <HeaderGround />
        <StartMeasurementCard {...notices} />
      </View>
      {!compact && (
        <ScrollView
          keyboardShouldPersistTaps="handled"
          overScrollMode="never"
          contentContainerStyle={styles.content}
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        >
          {SECTIONS.map((section) => (
            <Place key={section.name} section={section} refreshing={refreshing} onRefresh={onRefresh} {...notices} />
          ))}
        </ScrollView>
      )}
      {isTester && (
        <View style={styles.tester}>
          <TriageTestHelperModal />
        </View>
      )}
      <DimmedModal visible={isInFront && refusal !== null}>
        {refusal === 'discharged' ? (
          <NotAllowMeasurementDischargedPatient dismissDischargedPatientNotAllowMeasurementPop={dismiss} />
        ) : (
          <NotAllowMeasurement dismissNotAllowMeasurementPop={dismiss} />
        )}
      </DimmedModal>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  header: { paddingTop: 60 },
  fullScreen: { flex: 1, justifyContent: 'center', paddingTop: 0 },
  content: { gap: 16, paddingTop: 20, paddingBottom: 100 },
  tester: { position: 'absolute', right: 16, bottom: 96 },
});
