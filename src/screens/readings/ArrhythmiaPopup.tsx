import { NoticePopupCard } from '#/components/dialogs/NoticePopupCard';
import { DefaultStyles } from '#/components/theme/theme';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { ArrhythmiaIconComponent } from './ArrhythmiaIconComponent';

const MINUTES_TO_WAIT = 5;

/** Says what the irregular-heartbeat sign means. */
export const ArrhythmiaPopup = ({ onClose }: { onClose: () => void }) => (
  <NoticePopupCard
    icon={<ArrhythmiaIconComponent style={DefaultStyles.arrhythmiaLarge} />}
    description={`${t('arrhythmia_statement1')}\n\n${fillMarkers(t('arrhythmia_statement2'), { xxx: MINUTES_TO_WAIT })}`}
    onPress={onClose}
  />
);
