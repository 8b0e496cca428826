import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_PROFILE_ON_SETTINGS_PAGE } from '#/analytics/events';
import { CustomListRow } from '#/components/CustomListRow';
import { FittedText } from '#/components/FittedText';
import { Text } from '#/components/Text';
import { testTag } from '#/components/testTag';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { loadUserProfile } from '#/features/settings/userProfileSlice';
import { navigate } from '#/navigation/navService';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { ProfilePicture } from './ProfilePicture';

const openProfile = () => {
  track(CLICK_PROFILE_ON_SETTINGS_PAGE);
  navigate('UserProfile');
};

/** Who is signed in. */
export function ProfileCard() {
  const dispatch = useAppDispatch();
  const username = useAppState((state) => state.auth.user.username);
  const { firstName, lastName, email } = useAppState((state) => state.userProfile);
  const { f16, f20 } = useFontStyle();

  useEffect(() => {
    void dispatch(loadUserProfile());
  }, [dispatch]);

  return (
    <CustomListRow
      {...testTag('PROFILE_USER', `${firstName ?? ''} ${lastName ?? ''}`)}
      containerStyle={{ minHeight: 5 * f20.lineHeight }}
      onPress={openProfile}
    >
      <ProfilePicture size={64} />
      <View style={styles.texts}>
        <Text style={[styles.name, f20]}>{`${firstName ?? ''} ${lastName ?? ''}`}</Text>
        <FittedText numberOfLines={2} font={f16} style={styles.address}>
          {email || username || ''}
        </FittedText>
      </View>
    </CustomListRow>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, marginHorizontal: 16 },
  name: { color: Colors.title, fontWeight: 'bold' },
  address: { color: Colors.secondaryText },
});
