import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { InsuranceCardEntry } from '#/api/records/fileRecords';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { CacheImage } from '#/components/CacheImage';
import { Backdrop } from '#/components/dialogs/Backdrop';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { SpokenTitle } from '#/components/dialogs/SpokenTitle';
import { usePageInFront } from '#/components/dialogs/usePageInFront';
import { Icon } from '#/components/icons/Icon';
import { ScrollView } from '#/components/ScrollView';
import { Pressable, Text, TouchableOpacity, type TouchableProps } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import {
  insuranceCardAllEntriesSelector,
  insuranceCardList,
  removeInsuranceCard,
} from '#/features/settings/insuranceCardSlice';
import { t } from '#/i18n/translator';
import { replaceScreen } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';

const MOST_PICTURES = 8;

const takePhoto = () => void openCamera('TakeInsuranceCardPhoto', replaceScreen);

const RoundCross = ({ style, ...props }: TouchableProps) => (
  <TouchableOpacity role="button" hitSlop={10} {...props} style={[styles.cross, style]}>
    <Icon name="close" size={25} color="white" />
  </TouchableOpacity>
);

function WholePicture({ entry, onClose }: { entry: InsuranceCardEntry; onClose(): void }) {
  const { bottom } = useSafeAreaInsets();
  const close = () => {
    track(events.CLICK_CLOSE_ICON_ON_INSURANCE_CARD_DETAIL_POP);
    onClose();
  };
  return (
    <View style={styles.whole}>
      <SpokenTitle>{t('My Insurance Card')}</SpokenTitle>
      <Pressable accessible={false} style={styles.fill} onPress={onClose}>
        <CacheImage source={{ uri: entry.fileInfo.link }} resizeMode="contain" style={styles.fill} />
      </Pressable>
      <RoundCross aria-label={t('Close')} style={{ right: 20, bottom: 20 + bottom }} onPress={close} />
    </View>
  );
}

interface InsuranceCardListPageProps {
  insuranceEntries: InsuranceCardEntry[];
  onRemove(id: string): void;
}

function InsuranceCardListPage({ insuranceEntries, onRemove }: InsuranceCardListPageProps) {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { f16 } = useFontStyle();
  const mayRemove = useLeadingEdge(500);
  const [popup, setPopup] = useState<{ kind: 'remove' | 'detail'; currentItem: InsuranceCardEntry } | null>(null);
  const close = () => setPopup(null);
  const size = { width: 0.88 * width, height: 0.55 * width };

  const askToRemove = (currentItem: InsuranceCardEntry) => {
    track(events.CLICK_REMOVE_ICON_ON_INSURANCE_CARD_LIST_PAGE);
    setPopup({ kind: 'remove', currentItem });
  };
  const remove = () => {
    track(events.CLICK_REMOVE_ON_INSURANCE_CARD_DOUBLE_CONFIRM_POP);
    close();
    if (popup && mayRemove()) onRemove(popup.currentItem.id);
  };
  const keep = () => {
    track(events.CLICK_CANCEL_ON_INSURANCE_CARD_DOUBLE_CONFIRM_POP);
    close();
  };
  const addAnother = () => {
    track(events.CLICK_ADD_ANOTHER_ON_INSURANCE_CARD_LIST_PAGE);
    takePhoto();
  };

  return (
    <>
      <ScrollView contentContainerStyle={styles.list}>
        {insuranceEntries.map((entry, index) => (
          <View key={entry.id}>
            <TouchableOpacity
              role="button"
              aria-label={`${t('My Insurance Card')} ${index + 1}`}
              style={[styles.card, size]}
              onPress={() => setPopup({ kind: 'detail', currentItem: entry })}
            >
              {/* Stored upright, shown as the card is held. */}
              <CacheImage
                source={{ uri: entry.fileInfo.link }}
                resizeMode="contain"
                style={[styles.turned, { width: size.height, height: size.width }]}
              />
            </TouchableOpacity>
            <RoundCross aria-label={t('Remove')} style={styles.corner} onPress={() => askToRemove(entry)} />
          </View>
        ))}
        {insuranceEntries.length === 1 && (
          <TouchableOpacity role="button" once style={[styles.card, styles.placeholder, size]} onPress={takePhoto}>
            <Icon name="plus" size={0.11 * width} color={Colors.secondaryText} />
            <Text style={[styles.hint, f16]}>{t('Take picture of another side of your card')}</Text>
          </TouchableOpacity>
        )}
      </ScrollView>
      {insuranceEntries.length !== 1 && (
        <PillButton
          size="f16"
          label={t('Add Another Picture')}
          disabled={insuranceEntries.length >= MOST_PICTURES}
          style={[styles.add, { marginBottom: 20 + bottom }]}
          onPress={addAnother}
        />
      )}
      <DimmedModal visible={popup !== null}>
        {popup?.kind === 'detail' && <WholePicture entry={popup.currentItem} onClose={close} />}
        {popup?.kind === 'remove' && (
          <>
            <Backdrop onPress={close} />
            <PopupCard
              title={t('Are you sure to remove this picture?')}
              buttons={[
                { label: t('Yes, please remove'), onPress: remove },
                { label: t('Cancel'), onPress: keep },
              ]}
            />
          </>
        )}
      </DimmedModal>
    </>
  );
}

export function InsuranceCardListScreen({ navigation }: ScreenProps<'InsuranceCardList'>) {
  const dispatch = useAppDispatch();
  const insuranceEntries = useAppState(insuranceCardAllEntriesSelector);

  useEffect(() => {
    void dispatch(insuranceCardList());
  }, [dispatch]);

  // Right after the first picture was sent the list is still empty: only a newer one sends the patient back.
  const loadedAt = useAppState((state) => state.insuranceCard.lastLoadTime);
  const atOpening = useRef(loadedAt);
  const isInFront = usePageInFront();
  useEffect(() => {
    if (isInFront && loadedAt !== atOpening.current && insuranceEntries.length === 0) navigation.goBack();
  }, [isInFront, loadedAt, insuranceEntries, navigation]);

  return (
    <View style={styles.page}>
      {insuranceEntries.length > 0 && (
        <InsuranceCardListPage
          insuranceEntries={insuranceEntries}
          onRemove={(id) => dispatch(removeInsuranceCard(id))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  fill: { flex: 1 },
  list: { alignItems: 'center', gap: 24, paddingVertical: 24 },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: 'white',
  },
  turned: { transform: [{ rotate: '-90deg' }] },
  placeholder: { gap: 8, borderWidth: 2, borderStyle: 'dashed', borderColor: Colors.faint, backgroundColor: undefined },
  hint: { paddingHorizontal: 24, color: Colors.secondaryText, textAlign: 'center' },
  cross: { position: 'absolute', padding: 2.5, borderRadius: 15, backgroundColor: Colors.secondaryText },
  corner: { top: -10, right: -10 },
  add: { marginHorizontal: 20, marginTop: 12 },
  whole: { position: 'absolute', inset: 0, backgroundColor: Colors.inactive },
});
