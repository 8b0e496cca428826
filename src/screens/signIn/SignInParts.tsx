import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { typedPhoneNumber } from '#/auth/phoneNumberFormat';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { LoginCustomTextInput } from '#/components/inputs/LoginCustomTextInput';
import { ScrollingContent } from '#/components/layout/ScrollingContent';
import { Text } from '#/components/Text';
import { fitText } from '#/components/theme/fitText';
import { Colors, DefaultStyles } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

export const WARNING_COLOR = '#DA6453';

interface SignInPageProps {
  /** The app's logo stands in its place on a first page. */
  back?: ReactNode;
  title: string;
  children: ReactNode;
  footer: ReactNode;
}

/** The frame of the sign-in screens: title and form scroll, the help stays at the bottom. */
export function SignInPage({ back, title, children, footer }: SignInPageProps) {
  const { f24 } = useFontStyle();
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.top}>
        {back || (
          <View style={styles.logo}>
            <AppLogo size={48} />
          </View>
        )}
      </View>
      <ScrollingContent
        style={styles.fill}
        contentContainerStyle={styles.body}
        foot={<View style={styles.footer}>{footer}</View>}
      >
        <Text role="heading" style={[DefaultStyles.textHeader, f24, styles.title]}>
          {title}
        </Text>
        {children}
      </ScrollingContent>
      <KeyboardSpacer />
    </SafeAreaView>
  );
}

/** The margins of the page and of the field, and its picture. */
const AROUND_INPUT = 130;

export function SignInField(props: ComponentProps<typeof LoginCustomTextInput>) {
  const { f16 } = useFontStyle();
  const { width } = useWindowDimensions();
  // A placeholder has only its one line.
  const { fontSize } = props.value ? f16 : fitText([props.placeholder ?? ''], f16, width - AROUND_INPUT);
  return (
    <LoginCustomTextInput
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="done"
      placeholderTextColor={Colors.secondaryText}
      tintColor={Colors.mainText}
      borderFocusColor={Colors.mainColor}
      borderDefaultColor="#D3DEEA"
      {...props}
      containerStyle={[styles.field, props.containerStyle]}
      inputStyle={[styles.input, { fontSize }]}
    />
  );
}

interface PhoneNumberFieldProps {
  value: string;
  onChange(phoneNumber: string): void;
  onSubmitEditing?: () => void;
}

export const PhoneNumberField = ({ value, onChange, onSubmitEditing }: PhoneNumberFieldProps) => (
  <SignInField
    keyboardType="phone-pad"
    autoComplete="tel-national"
    placeholder={t('Mobile Number')}
    aria-label={t('Mobile Number')}
    value={value}
    onChangeText={(text) => onChange(typedPhoneNumber(text, value))}
    onSubmitEditing={onSubmitEditing}
  />
);

export function Warning({ children }: { children: string }) {
  const { f14 } = useFontStyle();
  return (
    <Text role="alert" style={[styles.warning, f14]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  fill: { flex: 1 },
  top: { width: '100%', maxWidth: 460, alignSelf: 'center', height: 88, justifyContent: 'center' },
  logo: { marginLeft: 28 },
  body: { flexGrow: 1, width: '100%', maxWidth: 460, alignSelf: 'center', paddingHorizontal: 28, paddingBottom: 24 },
  title: { textAlign: 'left', marginBottom: 28 },
  footer: { flexDirection: 'row', justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 10 },
  field: { height: 54, borderRadius: 27, borderWidth: 1.5, backgroundColor: '#F6F9FC' },
  input: { color: Colors.text, lineHeight: undefined },
  warning: { color: WARNING_COLOR },
});
