import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PillButton, type PillButtonProps } from '#/components/buttons/PillButton';
import { FittedText } from '#/components/FittedText';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { t } from '#/i18n/translator';
import { nameOf, severityColour, severityTitle, wordLabel } from './symptomLabels';

interface SymptomPageProps {
  /** Already translated. */
  title?: string;
  children: ReactNode;
  /** Stays in view, side by side unless `stacked`. */
  footer?: ReactNode;
  stacked?: boolean;
}

export function SymptomPage({ title, children, footer, stacked }: SymptomPageProps) {
  const { f20 } = useFontStyle();
  return (
    <ScrollingPage
      contentContainerStyle={styles.content}
      foot={footer && <View style={[styles.footer, !stacked && styles.sideBySide]}>{footer}</View>}
    >
      {title ? (
        <Text role="heading" style={[styles.title, f20]}>
          {title}
        </Text>
      ) : null}
      {children}
    </ScrollingPage>
  );
}

/** Leaves its arrow out where it needs the room. */
export function NextButton(props: Omit<PillButtonProps, 'label'>) {
  const isCramped = useIsCramped();
  return (
    <PillButton
      compact
      label={t('Next')}
      icon={isCramped ? undefined : 'arrow-right'}
      style={[styles.next, isCramped && styles.narrow]}
      {...props}
    />
  );
}

const SeverityMark = ({ severity }: { severity: string }) => (
  <View style={[styles.mark, { backgroundColor: severityColour(severity) }]} />
);

interface ChoiceProps {
  role: 'checkbox' | 'radio';
  /** Already translated. */
  label: string;
  severity?: string;
  chosen: boolean;
  onPress: () => void;
}

export function Choice({ role, label, severity, chosen, onPress }: ChoiceProps) {
  const { f18 } = useFontStyle();
  return (
    <TouchableOpacity
      role={role}
      aria-checked={chosen}
      onPress={onPress}
      style={[choiceStyles.box, chosen && choiceStyles.chosen]}
    >
      {severity && <SeverityMark severity={severity} />}
      <Text style={[styles.text, f18, chosen && styles.chosenText]}>{label}</Text>
    </TouchableOpacity>
  );
}

export const choiceStyles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 16,
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: Colors.inactive,
  },
  chosen: { borderColor: Colors.mainColor, backgroundColor: '#E9F1FA' },
});

interface SymptomRowsProps {
  symptoms: { symptom?: string; manualSymptom?: string; severity: string }[];
}

/** Each symptom beside its severity. */
export function SymptomRows({ symptoms }: SymptomRowsProps) {
  const { f18 } = useFontStyle();
  return (
    <View role="list">
      {symptoms.map((each, index) => (
        <View key={index} role="listitem" style={styles.row}>
          <FittedText font={f18} style={[styles.text, styles.name]}>
            {wordLabel(nameOf(each))}
          </FittedText>
          <SeverityMark severity={each.severity} />
          <FittedText font={f18} style={styles.severity}>
            {severityTitle(each.severity ?? 'NA')}
          </FittedText>
        </View>
      ))}
    </View>
  );
}

/** Words that step back. */
export function Aside({ size = 'f16', children }: { size?: 'f14' | 'f16' | 'f18'; children: string }) {
  const font = useFontStyle()[size];
  return <Text style={[styles.aside, font]}>{children}</Text>;
}

const styles = StyleSheet.create({
  content: { gap: 10, padding: 20 },
  title: { marginBottom: 6, color: Colors.text, fontWeight: 'bold' },
  footer: { gap: 10, paddingHorizontal: 20, paddingVertical: 12, borderTopWidth: 1, borderColor: Colors.divider },
  sideBySide: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  next: { flexDirection: 'row-reverse', marginLeft: 'auto' },
  narrow: { paddingHorizontal: 14 },
  mark: { width: 10, height: 10 },
  text: { flexShrink: 1, color: Colors.text },
  chosenText: { color: Colors.mainText, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
  },
  name: { flex: 1, alignSelf: 'center', fontWeight: 'bold' },
  severity: { alignSelf: 'center', width: '38%', color: Colors.bodyText },
  aside: { color: Colors.secondaryText },
});
