import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { track } from '#/analytics/client';
import { CLICK_LOGOUT_BUTTON_ON_PROFILE_PAGE } from '#/analytics/events';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { removeEmoji } from '#/lib/removeEmoji';
import { isNonBlankString } from '#/lib/utilities';
import { useAppState } from '#/store/useStore';
import { LogoutButton } from './LogoutButton';
import { PictureButton } from './pictures/PictureButton';
import { addressText, phoneText } from './profileTexts';

interface FieldProps {
  label: string;
  value: string | null | undefined;
}

function Field({ label, value }: FieldProps) {
  const { f18 } = useFontStyle();
  return (
    <View style={[styles.field, { minHeight: 3 * f18.lineHeight }]}>
      <Text style={[styles.label, f18]}>{t(label)}</Text>
      <Text style={[styles.value, f18, !isNonBlankString(value) && styles.missing]}>
        {isNonBlankString(value) ? value : 'N/A'}
      </Text>
    </View>
  );
}

const plain = (text: string | null | undefined) => text && removeEmoji(text);

/** What the programme knows of the patient, and the way out. */
export function UserProfileScreen() {
  const username = useAppState((state) => state.auth.user.username);
  const profile = useAppState((state) => state.userProfile);
  const { birthday } = profile;
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView style={styles.page} contentContainerStyle={{ paddingBottom: Math.max(40, 16 + bottom) }}>
      <View style={styles.picture}>
        <PictureButton />
      </View>
      <Field label="Username" value={plain(username)} />
      <Field label="Email" value={plain(profile.email)} />
      <Field label="First Name" value={plain(profile.firstName)} />
      <Field label="Last Name" value={plain(profile.lastName)} />
      <Field label="Nickname" value={plain(profile.nickname)} />
      <Field label="Birthday" value={birthday && plain(dayjs(birthday).format('ll'))} />
      <Field label="Phone" value={phoneText(profile.phone)} />
      <Field label="Gender" value={plain(profile.gender)} />
      <Field label="Address" value={plain(addressText(profile.address))} />
      <LogoutButton containerStyle={styles.logout} onLogout={() => track(CLICK_LOGOUT_BUTTON_ON_PROFILE_PAGE)} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  picture: { alignItems: 'center', paddingVertical: 24 },
  /** A value that doesn't fit beside its label goes under it. */
  field: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 16,
    borderBottomWidth: 1,
    borderColor: Colors.divider,
    paddingHorizontal: 20,
    paddingVertical: 8,
    backgroundColor: 'white',
  },
  label: { color: Colors.title, fontWeight: 'bold' },
  value: { flexGrow: 1, maxWidth: '100%', color: Colors.bodyText, textAlign: 'right' },
  missing: { fontStyle: 'italic' },
  logout: { marginTop: 24 },
});
