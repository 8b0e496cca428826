import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextLink } from '#/components/buttons/TextLink';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { Icon } from '#/components/icons/Icon';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { WARNING_COLOR } from './SignInParts';

const REMINDER_TIME = 1500;

interface TermsRowProps {
  agreed: boolean;
  /** The patient tried to go on without agreeing. */
  missing: boolean;
  onToggle(): void;
  onOpenTerms(): void;
  onOpenPolicy(): void;
}

export function TermsRow({ agreed, missing, onToggle, onOpenTerms, onOpenPolicy }: TermsRowProps) {
  const { f14 } = useFontStyle();
  return (
    <CheckBox checked={agreed} warning={missing} label={t('I agree to the')} onToggle={onToggle}>
      <TextLink label={t('Terms & Conditions')} role="link" inline underlined onPress={onOpenTerms} />
      <Text style={[DefaultStyles.textContext, f14]}>{t('and')}</Text>
      <TextLink label={t('Privacy Policy')} role="link" inline underlined onPress={onOpenPolicy} />
    </CheckBox>
  );
}

interface CheckBoxProps {
  checked: boolean;
  warning?: boolean;
  label: string;
  onToggle(): void;
  /** Follows the label and doesn't toggle the box. */
  children?: ReactNode;
}

export function CheckBox({ checked, warning, label, onToggle, children }: CheckBoxProps) {
  const { f14 } = useFontStyle();
  const color = checked ? Colors.mainColor : Colors.secondaryText;
  return (
    <View style={styles.row}>
      <TouchableOpacity role="checkbox" aria-checked={checked} aria-label={label} hitSlop={12} onPress={onToggle}>
        <Icon
          name={checked ? 'checkbox-marked' : 'checkbox-blank-outline'}
          size={f14.lineHeight + 6}
          color={warning ? WARNING_COLOR : color}
        />
      </TouchableOpacity>
      <View style={styles.words}>
        <Text style={[DefaultStyles.textContext, f14]} onPress={onToggle}>
          {label}
        </Text>
        {children}
      </View>
    </View>
  );
}

export function TermsReminder({ visible, onEnd }: { visible: boolean; onEnd(): void }) {
  return (
    <SafeModal visible={visible} transparent animationType="fade" onRequestClose={() => {}}>
      <AutoDisappear disappearTime={REMINDER_TIME} disappear={onEnd}>
        <View style={styles.reminderPlace}>
          <View style={styles.reminder}>
            <Icon name="information-outline" size={28} color="white" />
            <TutorialPromptBubble
              notShowButtons
              content={t('Terms & Conditions and Privacy Policy are required for login')}
              style={styles.bubble}
            />
          </View>
        </View>
      </AutoDisappear>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  words: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 6, rowGap: 6, paddingTop: 3 },
  reminderPlace: { flex: 1, justifyContent: 'flex-end', padding: 24, paddingBottom: 90 },
  reminder: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 18,
    borderRadius: 12,
    backgroundColor: '#222222',
  },
  bubble: { flexShrink: 1, shadowOpacity: 0, elevation: 0, backgroundColor: 'transparent' },
});
