import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { formatPhoneNumber } from '#/auth/phoneNumberFormat';
import { AppLogo } from '#/components/illustrations/AppLogo';
import { LoginCustomTextInput } from '#/components/inputs/LoginCustomTextInput';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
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
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <Text role="heading" style={[DefaultStyles.textHeader, f24, styles.title]}>
          {title}
        </Text>
        {children}
      </ScrollView>
      <View style={styles.footer}>{footer}</View>
    </SafeAreaView>
  );
}

export function SignInField(props: ComponentProps<typeof LoginCustomTextInput>) {
  const { f16 } = useFontStyle();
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
      inputStyle={[styles.input, { fontSize: f16.fontSize }]}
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
    onChangeText={(text) => onChange(formatPhoneNumber(text))}
    onSubmitEditing={onSubmitEditing}
  />
);

interface TextLinkProps extends ComponentProps<typeof TouchableOpacity> {
  label: string;
  labelStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

export function TextLink({ label, labelStyle, children, ...props }: TextLinkProps) {
  const { f16 } = useFontStyle();
  return (
    <TouchableOpacity role="link" hitSlop={8} {...props}>
      <Text style={[styles.link, f16, labelStyle]}>
        {label}
        {children}
      </Text>
    </TouchableOpacity>
  );
}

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
  top: { width: '100%', maxWidth: 460, alignSelf: 'center', height: 88, justifyContent: 'center' },
  logo: { marginLeft: 28 },
  body: { flexGrow: 1, width: '100%', maxWidth: 460, alignSelf: 'center', paddingHorizontal: 28, paddingBottom: 24 },
  title: { textAlign: 'left', marginBottom: 28 },
  footer: { flexDirection: 'row', justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 18 },
  field: { height: 54, borderRadius: 27, borderWidth: 1.5, backgroundColor: '#F6F9FC' },
  input: { color: Colors.text, lineHeight: undefined },
  link: { color: Colors.mainColor, textAlign: 'center' },
  warning: { color: WARNING_COLOR },
});
