import { PopupCard } from '#/components/dialogs/PopupCard';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** The back end has the reading. The points are those it earns, if any. */
export function SubmittedCard({ points }: { points: number | null }) {
  const { f24 } = useFontStyle();
  return (
    <PopupCard picture={<Icon name="check-circle" size={40} color="#3377CB" />} title={t('Result has been submitted')}>
      {points !== null && <Text style={[DefaultStyles.textPoints, f24]}>{`+${points} ${t('points')}`}</Text>}
    </PopupCard>
  );
}
