import { Icon } from '../icons/Icon';
import { ListRow, type ListRowProps } from '../layout/ListRow';
import { Colors } from '../theme/theme';

const MARKS = {
  radio: { on: 'radiobox-marked', off: 'radiobox-blank' },
  checkbox: { on: 'checkbox-marked', off: 'checkbox-blank-outline' },
};

interface ChoiceRowProps extends Omit<ListRowProps, 'left'> {
  /** One of several, or any number of them. */
  kind?: keyof typeof MARKS;
  checked: boolean;
  onPress: () => void;
}

export const ChoiceRow = ({ kind = 'radio', checked, ...row }: ChoiceRowProps) => (
  <ListRow
    role={kind}
    aria-checked={checked}
    hideChevron
    left={
      <Icon
        name={MARKS[kind][checked ? 'on' : 'off']}
        size={26}
        color={checked ? Colors.mainColor : Colors.secondaryText}
      />
    }
    {...row}
  />
);
