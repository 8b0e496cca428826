import { StyleSheet } from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { CloseButton } from '#/components/buttons/CloseButton';
import { editTips, pendingTipsSelector, type TitledTip } from '#/features/education/tipsSlice';
import { t } from '#/i18n/translator';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ShortTip, useFullTip } from './tipCards';

/** On the home tab: the tips that wait for an answer. One goes when the back end has taken its answer. */
export function TipsPop() {
  const dispatch = useAppDispatch();
  const tips = useAppState(pendingTipsSelector);
  const { open, popup } = useFullTip(events.CLICK_VIEW_MORE_ON_TIPS_SHORTEN_PAGE);
  const dismiss = ({ id, title }: TitledTip) => {
    trackWithProperties(events.CLICK_CLOSE_ON_TIPS_SHORTEN_PAGE, { [events.PROPERTIES_TITLE]: title });
    dispatch(editTips({ id, marked: false, helpful: null }));
  };
  return (
    <>
      {tips.map((tip) => (
        <ShortTip
          key={tip.id}
          tip={tip}
          title={`${t('Tip')} - ${t(tip.title)}`}
          corner={<CloseButton label={t('Dismiss')} onPress={() => dismiss(tip)} style={styles.cross} />}
          onViewMore={() => open(tip)}
        />
      ))}
      {popup}
    </>
  );
}

const styles = StyleSheet.create({ cross: { marginRight: -12 } });
