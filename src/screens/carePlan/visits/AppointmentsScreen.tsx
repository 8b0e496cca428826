/*
 * Shows the patient's visits in two sections, upcoming and previous, or else an error, a loading
 * notice or an empty page. AppointmentsScreen starts a load when it mounts and chooses between
 * these from the care plan state and the connection. VisitList reads both lists through selectors
 * and moves the visits that have finished from the first section to the second. That move and the
 * "Finished" mark in a row both come from isFinished with the same visitStatus, so the two agree.
 */
import { useEffect } from 'react';
import { RefreshControl, SectionList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { CustomListRow } from '#/components/CustomListRow';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { ScrollView, useScrollingByKeys } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import {
  loadAppointments,
  previousAppointmentsSelector,
  upcomingAppointmentsSelector,
} from '#/features/carePlan/carePlanSlice';
import type { ListedVisit } from '#/features/carePlan/visitList';
import { isFinished } from '#/features/carePlan/visitTiming';
import { STATUS_VIEW } from '#/features/onboarding/questionnaire';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { categoryTitleMap, categoryToIcon } from './categories';
import { openScreening } from './HealthScreeningEntry';
import { IconLine } from './IconLine';

/**
 * The evaluation decides the last line: with one, the line is a link that opens it with
 * STATUS_VIEW, so from this list it is opened for viewing, not for review; without one, the line
 * is plain grey text that can't be pressed.
 */
function VisitRow({ visit, finished }: { visit: ListedVisit; finished: boolean }) {
  const dispatch = useAppDispatch();
  // A visit may come without a category; the empty string keeps the two map lookups below valid
  // for the type checker.
  const category = visit.category ?? '';
  return (
    <CustomListRow containerStyle={styles.row}>
      <View style={styles.top}>
        <IconLine strong>{dayjs(visit.appointmentAt).format('lll')}</IconLine>
        <IconLine icon={categoryToIcon[category]} color={Colors.secondaryText}>
          {t(categoryTitleMap[category])}
        </IconLine>
      </View>
      <IconLine>{finished ? `${visit.participants}  [${t('Finished')}]` : visit.participants}</IconLine>
      {visit.selfEvaluation ? (
        <IconLine
          icon="iconcheck_screening"
          color={Colors.mainColor}
          onPress={() => dispatch(openScreening(visit, STATUS_VIEW))}
        >
          {t('View health screening')}
        </IconLine>
      ) : (
        <IconLine icon="iconno_screening" color={Colors.secondaryText}>
          {t('No health screening')}
        </IconLine>
      )}
    </CustomListRow>
  );
}

function VisitList() {
  const byKeys = useScrollingByKeys();
  const { f16 } = useFontStyle();
  const { bottom } = useSafeAreaInsets();
  const upcoming = useAppState(upcomingAppointmentsSelector);
  const previous = useAppState(previousAppointmentsSelector);
  const visitStatus = useAppState((state) => state.videoMeeting.visitStatus);
  // The upcoming list can still hold visits that isFinished counts as over, judged with the status
  // kept in the video meeting state, so they are picked out here on each render.
  const finished = upcoming.filter((visit) => isFinished(visit, visitStatus));
  // The finished ones go newest first, above the previous visits, which keep the order of their
  // selector; the two groups aren't sorted together. With A, B and C upcoming and B finished, the
  // sections hold A, C and then B followed by the previous visits. The titles are translation
  // keys, and t is applied to them in the section header.
  const sections = [
    { title: 'Upcoming Appointments', data: upcoming.filter((visit) => !finished.includes(visit)) },
    {
      title: 'Previous Appointments',
      data: [...[...finished].sort((a, b) => b.appointmentAt - a.appointmentAt), ...previous],
    },
  ];
  // A section without visits is filtered out, as its heading would otherwise stand over nothing.
  return (
    <SectionList
      {...byKeys}
      style={styles.page}
      contentContainerStyle={{ paddingBottom: bottom }}
      showsVerticalScrollIndicator={false}
      sections={sections.filter(({ data }) => data.length > 0)}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <VisitRow visit={item} finished={isFinished(item, visitStatus)} />}
      renderSectionHeader={({ section }) => (
        <Text role="heading" style={[styles.header, f16]}>
          {t(section.title)}
        </Text>
      )}
    />
  );
}

export function AppointmentsScreen() {
  const dispatch = useAppDispatch();
  const carePlan = useAppState((state) => state.carePlan);
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  const loading = carePlan.loadingAppointments;
  // Shared by the retry button, the pull to refresh and the refresh button, so all three ask for
  // the same load as the mount does.
  const reload = () => dispatch(loadAppointments(true));
  useEffect(() => {
    dispatch(loadAppointments(true));
  }, [dispatch]);

  // The order of these checks matters. While connected, a failed load wins even over visits that
  // are already in the state; without a connection the error is passed over, and those visits are
  // shown instead.
  if (isConnected && carePlan.loadAppointmentsError) {
    const retry = { label: t('Retry'), color: Colors.secondaryText, onPress: reload };
    return <EmptyState text={t('Failed to load appointments')} button={retry} style={styles.page} />;
  }
  if (carePlan.appointments.length > 0) return <VisitList />;
  // A null time means that no load has been recorded yet, so it would be too early to say that
  // there are no visits. Without a connection this notice is skipped, and the empty page below
  // appears.
  if (isConnected && carePlan.lastLoadAppointmentsTime === null) {
    return <EmptyState picture="calendar-clock" text={t('Loading appointments')} style={styles.page} />;
  }
  // Nothing to list: the page still scrolls so that it can be pulled to refresh, and fill lets its
  // content grow to the full height. Pulling is disabled while a load runs, so that it can't start
  // a second one.
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.fill}
      refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={reload} />}
    >
      <RefreshButton refreshing={loading} onRefresh={reload} />
      <EmptyState
        picture={<Icon name="appointment" size={60} color={Colors.mainColor} />}
        title={t('No Appointments')}
        text={t('There are currently no appointments scheduled')}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  fill: { flexGrow: 1 },
  header: {
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
    backgroundColor: Colors.background,
    color: Colors.title,
    fontWeight: 'bold',
  },
  row: { gap: 6, minHeight: 112 },
  top: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8 },
});
