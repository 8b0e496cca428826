import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import type { TipChange } from '#/api/records/educationRecords';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { editTips, type TitledTip } from '#/features/education/tipsSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch } from '#/store/useStore';

function TipHeader({ tip, title, children }: { tip: TitledTip; title: string; children: ReactNode }) {
  const { f16, f28 } = useFontStyle();
  return (
    <View style={styles.row}>
      <Icon name={tip.iconName} size={f28.fontSize} color={Colors.title} />
      <Text role="heading" style={[styles.title, f16]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

interface ShortTipProps {
  tip: TitledTip;
  /** Already translated. */
  title: string;
  corner: ReactNode;
  date?: string;
  onViewMore: () => void;
}

export function ShortTip({ tip, title, corner, date, onViewMore }: ShortTipProps) {
  const { f14, f16 } = useFontStyle();
  return (
    <Card style={styles.short}>
      <TipHeader tip={tip} title={title}>
        {corner}
      </TipHeader>
      <Text numberOfLines={2} style={[styles.content, f16]}>
        {t(tip.content)}
      </Text>
      <View style={styles.row}>
        <TouchableOpacity role="button" once onPress={onViewMore} style={styles.row}>
          <Text style={[styles.blue, f16]}>{t('View more')}</Text>
        </TouchableOpacity>
        <Text style={[styles.date, f14]}>{date}</Text>
      </View>
    </Card>
  );
}

/** The whole tip. Whether it is saved is settled by "Got it". */
export function TipCard({ tip, editTips }: { tip: TitledTip; editTips: (edit: TipChange) => void }) {
  const { f16, f18 } = useFontStyle();
  const isCramped = useIsCramped();
  const [marked, setMarked] = useState(tip.marked === true);
  const propertiesWith = (value: boolean) => ({
    [events.PROPERTIES_CATEGORY]: tip.category,
    [events.PROPERTIES_MARKED]: value,
  });
  const toggle = () => {
    trackWithProperties(events.CLICK_SAVE_ON_TIPS_FULL_PAGE, propertiesWith(!marked));
    setMarked(!marked);
  };
  const confirm = () => {
    trackWithProperties(events.CLICK_GOT_IT_ON_TIPS_FULL_PAGE, {
      ...propertiesWith(marked),
      [events.PROPERTIES_HELPFUL]: null,
    });
    editTips({ id: tip.id, marked, helpful: null });
  };
  const save = (
    <TouchableOpacity role="checkbox" aria-checked={marked} onPress={toggle} style={styles.row}>
      <Icon
        name={marked ? 'iconsave_active' : 'iconsave_inactive'}
        color={marked ? Colors.mainColor : Colors.secondaryText}
      />
      <Text style={[marked ? styles.blue : styles.content, f16]}>{t('Save')}</Text>
    </TouchableOpacity>
  );
  return (
    <PopupCard buttons={[{ label: `${t('Got it')}!`, onPress: confirm }]} style={styles.full}>
      <View style={styles.head}>
        <TipHeader tip={tip} title={t(tip.title)}>
          {!isCramped && save}
        </TipHeader>
        {isCramped && save}
      </View>
      <Text style={[styles.content, f18]}>{t(tip.content)}</Text>
    </PopupCard>
  );
}

/** Gives the way to open a tip in full, which reports `event`, and the pop-up in which it opens. */
export function useFullTip(event: string) {
  const dispatch = useAppDispatch();
  const [item, setItem] = useState<TitledTip>();
  const open = (tip: TitledTip) => {
    trackWithProperties(event, { [events.PROPERTIES_TITLE]: tip.title });
    setItem(tip);
  };
  const answer = (edit: TipChange) => {
    setItem(undefined);
    dispatch(editTips(edit));
  };
  const popup = <DimmedModal visible={Boolean(item)}>{item && <TipCard tip={item} editTips={answer} />}</DimmedModal>;
  return { open, popup };
}

const styles = StyleSheet.create({
  short: { marginHorizontal: 16, paddingVertical: 4 },
  full: { paddingTop: 8 },
  head: { alignSelf: 'stretch', paddingBottom: 4, borderBottomWidth: 1, borderColor: Colors.divider },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  title: { flex: 1, color: Colors.title, fontWeight: 'bold' },
  content: { color: Colors.bodyText },
  blue: { color: Colors.mainText },
  date: { flex: 1, color: Colors.secondaryText, textAlign: 'right' },
});
