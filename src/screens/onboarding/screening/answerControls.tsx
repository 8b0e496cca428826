import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { Icon } from '#/components/icons/Icon';
import { DashedLine } from '#/components/layout/DashedLine';
import { Text, TextInput, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { t } from '#/i18n/translator';

/** A tap that follows another this soon is a slip. */
export const TAP_GAP = 100;

export const CHOSEN_FILL = '#AFD0F8';

interface OptionProps {
  /** Key of a text. */
  label: string;
  checked: boolean;
  onPress: () => void;
}

export function OptionButton({ label, checked, onPress, role }: OptionProps & { role: 'radio' | 'checkbox' }) {
  const isFirstTap = useLeadingEdge(TAP_GAP);
  return (
    <TouchableOpacity
      role={role}
      aria-checked={checked}
      onPress={() => isFirstTap() && onPress()}
      style={[styles.box, checked && styles.chosen]}
    >
      <Text style={DefaultStyles.textHeader}>{t(label)}</Text>
    </TouchableOpacity>
  );
}

export const TickRow = ({ label, checked, onPress }: OptionProps) => (
  <TouchableOpacity role="checkbox" aria-checked={checked} onPress={onPress} style={styles.tickRow}>
    <View style={[styles.tickBox, checked && styles.chosen]}>
      {checked && <Icon name="iconcheck" size={20} color={Colors.mainText} />}
    </View>
    <Text style={styles.rowText}>{t(label)}</Text>
  </TouchableOpacity>
);

export const AnswerField = (props: TextInputProps) => (
  <TextInput
    autoCapitalize="none"
    returnKeyType="done"
    underlineColorAndroid="transparent"
    placeholderTextColor={Colors.secondaryText}
    {...props}
    style={[styles.box, styles.field, props.value ? styles.chosen : styles.placeholder]}
  />
);

interface Option {
  label: string;
}

interface DropDown {
  options: Option[];
  chosen: Option;
  onChoose: (index: number) => void;
}

/** Fields, one under the other, of which one at a time unfolds into its list. */
export function DropDowns({ fields }: { fields: DropDown[] }) {
  const [open, setOpen] = useState<number | null>(null);
  return fields.map(({ options, chosen, onChoose }, position) =>
    position === open ? (
      <View key={position} role="radiogroup" style={styles.list}>
        {options.map((option, index) => (
          <View key={option.label}>
            {index > 0 && <DashedLine />}
            <TouchableOpacity
              role="radio"
              aria-checked={option === chosen}
              onPress={() => {
                onChoose(index);
                setOpen(null);
              }}
              style={[styles.listRow, option === chosen && styles.chosen]}
            >
              <Text style={styles.rowText}>{t(option.label)}</Text>
              {index === 0 && <Icon name="chevron-up" size={20} color={Colors.title} />}
            </TouchableOpacity>
          </View>
        ))}
      </View>
    ) : (
      <TouchableOpacity
        key={position}
        role="button"
        aria-expanded={false}
        onPress={() => setOpen(position)}
        style={[styles.list, styles.listRow]}
      >
        <Text style={styles.rowText}>{t(chosen.label)}</Text>
        <Icon name="chevron-down" size={20} color={Colors.title} />
      </TouchableOpacity>
    ),
  );
}

const outline = { borderWidth: 1.5, borderRadius: 4, borderColor: Colors.title };

const styles = StyleSheet.create({
  box: { ...outline, justifyContent: 'center', minHeight: 50, padding: 8 },
  chosen: { borderColor: Colors.mainColor, backgroundColor: CHOSEN_FILL },
  field: { minHeight: 60, padding: 0, color: 'black', fontSize: 22, textAlign: 'center' },
  placeholder: { fontSize: 18 },
  tickRow: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  tickBox: { ...outline, ...DefaultStyles.center, width: 28, height: 28, borderRadius: 0 },
  rowText: { ...DefaultStyles.textHeader, flex: 1, fontWeight: '400', textAlign: 'left' },
  list: { ...outline, overflow: 'hidden' },
  listRow: { flexDirection: 'row', alignItems: 'center', minHeight: 60, paddingHorizontal: 16 },
});
