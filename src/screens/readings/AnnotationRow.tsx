import { StyleSheet, View } from 'react-native';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

interface AnnotationRowProps {
  /** These two are keys for the translator. */
  title: string;
  action?: string;
  description?: string;
  /** Stands for an empty description. */
  placeholder?: string;
  /** Stands there too, but asks for something, and so is not pale. */
  hint?: string;
  onPress: () => void;
}

/** What the patient says about a reading; a tap opens the page that changes it. */
export function AnnotationRow({ title, action, description, placeholder, hint, onPress }: AnnotationRowProps) {
  const { f16, f18 } = useFontStyle();
  const text = description || hint || placeholder;
  return (
    <TouchableOpacity role="button" onPress={onPress} style={styles.row}>
      <View style={styles.head}>
        <Text style={[styles.title, f18]}>{t(title)}</Text>
        {action && <Text style={[styles.action, f16]}>{`${t(action)} ›`}</Text>}
      </View>
      {text ? (
        <Text style={[styles.description, f16, !description && (hint ? styles.hint : styles.placeholder)]}>{text}</Text>
      ) : null}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    gap: 6,
    minHeight: 64,
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderColor: Colors.background,
    backgroundColor: 'white',
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flex: 1, color: Colors.text, fontWeight: 'bold' },
  action: { flexShrink: 0, color: Colors.mainColor, fontWeight: 'bold' },
  description: { color: Colors.secondaryText },
  hint: { fontStyle: 'italic' },
  placeholder: { color: '#B2B2B2', fontStyle: 'italic' },
});
