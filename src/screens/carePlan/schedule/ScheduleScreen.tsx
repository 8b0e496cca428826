import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabStrip } from '#/components/bars/TabStrip';
import { Spinner } from '#/components/loading/Spinner';
import { loadPrograms } from '#/features/carePlan/carePlanSlice';
import { translator } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ScheduleLifestyleTab } from './ScheduleLifestyleTab';
import { ScheduleVitalsTab } from './ScheduleVitalsTab';

const TABS = ['Vitals', 'Lifestyle'].map((name) => ({ value: name, label: name }));

/** The Vitals Guide: what the programme asks the patient to measure, and to change in daily life. */
export function ScheduleScreen({ route }: ScreenProps<'Schedule'>) {
  const dispatch = useAppDispatch();
  const program = useAppState((state) => state.carePlan.programs[0]);
  const loading = useAppState((state) => state.carePlan.loadingPrograms);
  useEffect(() => {
    dispatch(loadPrograms());
  }, [dispatch]);

  // A choice outlasts a reload that brings the same programme.
  const currentProgram = JSON.stringify(program ?? {});
  const [choice, setChoice] = useState({ tab: 'Vitals', program: currentProgram });
  const selectedTab = choice.program === currentProgram ? choice.tab : 'Vitals';
  const hasLifestyle = translator.locale === 'en' && Boolean(program?.behavioralGoals?.length);

  if (loading) {
    return (
      <View style={styles.page}>
        <Spinner size="large" style={styles.spinner} />
      </View>
    );
  }
  return (
    <View style={styles.page}>
      {hasLifestyle && (
        <TabStrip tabs={TABS} selected={selectedTab} onSelect={(tab) => setChoice({ tab, program: currentProgram })} />
      )}
      {selectedTab === 'Vitals' ? (
        <ScheduleVitalsTab fromScreen={route.params?.fromScreen} />
      ) : (
        <ScheduleLifestyleTab />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' }, spinner: { marginTop: 28 } });
