import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { CareTeamAssignee } from '#/features/settings/careTeam';

export interface AvatarEntry {
  avatarUrl: string;
  firstName: string;
  lastName: string;
}

/** The first member with one of the roles; its missing fields are empty texts. */
export function getAvatarByRole(
  assignees: CareTeamAssignee[] | null | undefined,
  roles: string | string[],
): AvatarEntry {
  const member = assignees?.find(({ role }) => [roles].flat().includes(role));
  return {
    avatarUrl: member?.avatarUrl || '',
    firstName: member?.firstName || '',
    lastName: member?.lastName || '',
  };
}

/** The provider, the care assistant and the dietitian or health coach, as far as they are known. */
export const getAvatarsToShow = (assignees: CareTeamAssignee[] | null | undefined): AvatarEntry[] =>
  ['Provider', 'CA', ['RD', 'HC']]
    .map((roles) => getAvatarByRole(assignees, roles))
    .filter(({ avatarUrl, firstName, lastName }) => avatarUrl || firstName || lastName);

/** Round faces, each over the edge of the next. */
export const CareTeamAvatars = ({ avatarsToShow }: { avatarsToShow: AvatarEntry[] }) => (
  <View style={styles.row}>
    {avatarsToShow.map(({ avatarUrl, firstName, lastName }, index) => (
      <View
        key={index}
        style={[
          styles.face,
          { zIndex: avatarsToShow.length - index },
          index > 0 && styles.overlap,
          !avatarUrl && styles.faceless,
        ]}
      >
        {avatarUrl ? (
          <CacheImage source={{ uri: avatarUrl }} style={styles.picture} />
        ) : (
          <Text style={styles.initials}>{firstName.charAt(0) + lastName.charAt(0)}</Text>
        )}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderWidth: 2,
    borderRadius: 24,
    borderColor: 'white',
    // Until the picture is there.
    backgroundColor: Colors.tint,
    overflow: 'hidden',
  },
  faceless: { backgroundColor: Colors.secondaryText },
  overlap: { marginLeft: -10 },
  picture: { width: 44, height: 44 },
  initials: { color: 'white', fontSize: 16, fontWeight: '500' },
});
