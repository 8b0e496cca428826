import { useEffect } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tracked } from '#/analytics/client';
import { CLICK_CONTACT_US_ON_MEDICATION_PAGE, CLICK_DONE_ON_MEDICATION_LOG_POPUP } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { RefreshButton } from '#/components/buttons/RefreshButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { NoticePopupCard } from '#/components/dialogs/NoticePopupCard';
import { Icon } from '#/components/icons/Icon';
import { EmptyState } from '#/components/layout/EmptyState';
import { ListRow } from '#/components/layout/ListRow';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { medicationList } from '#/features/carePlan/carePlanSlice';
import { hideNoticeDialog } from '#/features/home/medicationLog';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { getFormattedDate } from './doseDates';
import { MedicationLogDisplayComponent } from './MedicationLog';

function Medications() {
  const dispatch = useAppDispatch();
  const { f16, f20 } = useFontStyle();
  const medications = useAppState((state) => state.carePlan.medications);
  const loading = useAppState((state) => state.carePlan.loadingMedications);
  const refresh = () => dispatch(medicationList());

  if (!medications?.length) {
    return (
      <EmptyState
        picture="iconmedication"
        title={t('No Medications')}
        text={t('There are currently no medications recorded by your care team')}
      />
    );
  }
  return (
    <FlatList
      data={medications}
      keyExtractor={({ id }) => id}
      showsVerticalScrollIndicator={false}
      refreshControl={<RefreshControl refreshing={loading} enabled={!loading} onRefresh={refresh} />}
      ListHeaderComponent={<RefreshButton refreshing={loading} onRefresh={refresh} />}
      ListFooterComponent={<Text style={[styles.disclaimer, f16]}>{t('Disclaimer')}</Text>}
      renderItem={({ item: { id, name, dosage } }) => (
        <ListRow
          title={name ?? ''}
          subtitle={dosage ?? ''}
          containerStyle={{ minHeight: 4 * f20.fontSize }}
          onPress={() => navigate({ routeName: 'Medication', params: { id } })}
        />
      )}
    />
  );
}

/** For a reminder whose doses have all been answered before. */
function AllLoggedNotice() {
  const dispatch = useAppDispatch();
  const reminderTime = useAppState((state) => state.notifications.lastMedicationReminderScheduledTs);
  const appLanguage = useAppState((state) => state.userProfile.appLanguage?.code);
  return (
    <DimmedModal visible>
      <NoticePopupCard
        description={t('medicationLogDescription', { date: getFormattedDate(reminderTime, appLanguage) })}
        labelText={t('Medication Log Done')}
        onPress={tracked(CLICK_DONE_ON_MEDICATION_LOG_POPUP, () => dispatch(hideNoticeDialog()))}
      />
    </DimmedModal>
  );
}

export function MedicationsScreen() {
  const dispatch = useAppDispatch();
  const { f16 } = useFontStyle();
  const isCramped = useIsCramped();
  const { bottom } = useSafeAreaInsets();
  const { logMedication, showLoggedMessage, showNoticeDialog } = useAppState((state) => state.notifications);
  // Opened off line, the page would go on saying that there are none.
  const isConnected = useAppState((state) => state.netInfo.isConnected);
  useEffect(() => {
    if (isConnected) dispatch(medicationList());
  }, [dispatch, isConnected]);

  return (
    <View style={styles.page}>
      <Medications />
      <View>
        <PillButton
          size="f16"
          label={t('Chat with us')}
          onPress={tracked(CLICK_CONTACT_US_ON_MEDICATION_PAGE, () => navigate('Chat'))}
          style={[styles.contact, { marginHorizontal: isCramped ? 20 : 60, marginBottom: Math.max(30, bottom + 12) }]}
        />
        {showLoggedMessage && (
          <View style={styles.logged}>
            <Icon name="check-circle" color="white" />
            <Text role="status" style={[styles.loggedText, f16]}>
              {t('Medication taking status logged!')}
            </Text>
          </View>
        )}
      </View>
      {showNoticeDialog ? <AllLoggedNotice /> : logMedication && <MedicationLogDisplayComponent />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },

  disclaimer: { padding: 20, color: Colors.secondaryText, textAlign: 'center' },
  contact: { marginTop: 8 },
  logged: {
    position: 'absolute',
    left: 30,
    right: 30,
    bottom: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 14,
    borderRadius: 10,
    backgroundColor: 'rgba(0,0,0,0.8)',
  },
  loggedText: { flex: 1, color: 'white' },
});
