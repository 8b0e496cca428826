import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { MessageModalBody } from '#/components/dialogs/MessageModalBody';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { useInput } from '#/components/inputs/useInput';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Spinner } from '#/components/loading/Spinner';
import { WebPageView } from '#/components/media/WebPageView';
import { Text, TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { Urgent } from '#/components/Urgent';
import type { ErrorMessage } from '#/features/carePlan/videoMeetingState';
import { t } from '#/i18n/translator';
import { isAndroid } from '#/platform/os';
import { areComplete, formatInitials } from './initials';

export interface SigningProps {
  /** HTML. Without it there is nothing to sign. */
  content?: string | null;
  submitting: boolean;
  errorMessage: ErrorMessage | null;
  onPressSubmit: (initials: string) => void;
  dismissErrorMessage: () => void;
}

interface SigningFormProps extends SigningProps {
  heading: ReactNode;
  /** Under the button. */
  footer?: ReactNode;
  onSign?: () => void;
  onCancel?: () => void;
}

/** A form that brings no style of its own is still laid out for a phone. */
const READABLE = `<meta name="viewport" content="width=device-width, initial-scale=1">
<style>body { font: 16px/1.5 sans-serif; color: #2d3238; margin: 12px; }</style>`;

/** The form's text, and the panel in which the patient signs it with two initials. */
export function SigningForm(props: SigningFormProps) {
  const { content, submitting, errorMessage } = props;
  const { f18, f30 } = useFontStyle();
  const [initials, setInitials, latest] = useInput('');
  const [displayEnterBox, setDisplayEnterBox] = useState(false);
  const label = t('Please enter your initials below');

  const sign = () => {
    props.onSign?.();
    setDisplayEnterBox(true);
  };
  const submit = () => {
    Keyboard.dismiss();
    if (areComplete(latest())) props.onPressSubmit(latest());
  };
  const cancel = () => {
    props.onCancel?.();
    setDisplayEnterBox(false);
  };

  return (
    <View style={styles.fill}>
      <View style={styles.form}>
        {props.heading}
        <View style={styles.document}>
          {content ? <WebPageView html={READABLE + content} label={t('Consent Form')} /> : null}
        </View>
        {!displayEnterBox && <PillButton label={t('Sign')} disabled={!content} onPress={sign} />}
        {!displayEnterBox && props.footer}
      </View>
      {displayEnterBox && (
        <View style={styles.sheet}>
          <ScrollingContent contentContainerStyle={styles.panel}>
            {submitting ? (
              <Spinner size="large" />
            ) : (
              <>
                <Text style={[styles.label, f18]}>{label}</Text>
                <TextInput
                  aria-label={label}
                  value={initials}
                  onChangeText={(typed) => setInitials(formatInitials(latest(), typed))}
                  maxLength={4}
                  autoCapitalize="characters"
                  autoCorrect={false}
                  returnKeyType="done"
                  keyboardType={isAndroid() ? 'visible-password' : 'ascii-capable'}
                  style={[styles.field, f30]}
                />
                <PillButton label={t('Submit')} disabled={!content || !areComplete(initials)} onPress={submit} />
                <PillButton label={t('Cancel')} look="text" onPress={cancel} />
              </>
            )}
          </ScrollingContent>
          <KeyboardSpacer />
        </View>
      )}
      {errorMessage && (
        <Urgent words={`${errorMessage.title}. ${errorMessage.description}`} style={styles.error}>
          <MessageModalBody {...errorMessage} onPress={props.dismissErrorMessage} />
        </Urgent>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, backgroundColor: 'white' },
  form: { flex: 1, gap: 12, padding: 20 },
  document: { flex: 1, overflow: 'hidden', borderWidth: 1, borderColor: Colors.faint, borderRadius: 4 },
  sheet: { position: 'absolute', left: 0, right: 0, bottom: 0, maxHeight: '100%', backgroundColor: 'white' },
  panel: {
    justifyContent: 'center',
    gap: 12,
    minHeight: 304,
    padding: 20,
    borderTopWidth: 1,
    borderColor: Colors.divider,
  },
  label: { color: Colors.text, textAlign: 'center' },
  field: {
    alignSelf: 'center',
    width: 160,
    marginBottom: 12,
    paddingVertical: 8,
    borderWidth: 2,
    borderRadius: 8,
    borderColor: Colors.mainColor,
    color: Colors.text,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  error: { position: 'absolute', inset: 0, alignItems: 'center', paddingTop: 200, backgroundColor: Colors.backdrop },
});
