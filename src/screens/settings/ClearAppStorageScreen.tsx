import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_CLEAR_FILES_ON_CLEAR_APP_STORAGE_PAGE } from '#/analytics/events';
import { PillButton } from '#/components/buttons/PillButton';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { EmptyState } from '#/components/layout/EmptyState';
import { Spinner } from '#/components/loading/Spinner';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { calculateAppStorage, clearFilesStorage, sizeText } from '#/features/settings/appCacheSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';

export function ClearAppStorageScreen() {
  const dispatch = useAppDispatch();
  const { calculating, clearingFiles, clearResult, ...size } = useAppState((state) => state.appCache);
  const { f16, f18, f28 } = useFontStyle();

  useEffect(() => {
    void dispatch(calculateAppStorage());
  }, [dispatch]);

  const clear = () => {
    track(CLICK_CLEAR_FILES_ON_CLEAR_APP_STORAGE_PAGE);
    void dispatch(clearFilesStorage());
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {calculating ? (
        <EmptyState picture={<Spinner aria-hidden size="large" />} text={t('Calculate storage')} />
      ) : (
        <Card>
          <View style={styles.top}>
            <View style={styles.figures}>
              <Text style={[styles.dark, f18]}>{t('Cache')}</Text>
              {clearingFiles ? (
                <Spinner aria-hidden style={{ height: f28.lineHeight }} />
              ) : (
                <Text style={[styles.dark, styles.size, f28]}>{sizeText(size)}</Text>
              )}
            </View>
            <PillButton
              compact
              size="f16"
              label={t('Clear')}
              disabled={clearingFiles || size.fileStorageSize === 0}
              style={clearingFiles && styles.clearing}
              onPress={clear}
            />
          </View>
          <Text style={[styles.description, f16]}>{t('Cache description')}</Text>
        </Card>
      )}
      <DimmedModal visible={clearResult !== null}>
        {clearResult !== null && (
          <PopupCard
            picture={<Icon name="check-circle" size={56} color={Colors.mainColor} />}
            text={t('xxx of cache has been cleared').replace('xxx', clearResult)}
          />
        )}
      </DimmedModal>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { flexGrow: 1, padding: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  figures: { flex: 1, alignItems: 'flex-start' },
  dark: { color: Colors.title },
  size: { fontWeight: 'bold' },
  clearing: { backgroundColor: Colors.mainGrandient1 },
  description: { marginTop: 12, color: Colors.secondaryText },
});
