import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_HEAD_CARD_ON_MY_CARE_TEAM_PAGE } from '#/analytics/events';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { ListRow } from '#/components/layout/ListRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { careTeamSelector, contactInfoSelector, loadPrograms } from '#/features/carePlan/carePlanSlice';
import type { CareTeamMember } from '#/features/carePlan/careTeam';
import { t } from '#/i18n/translator';
import type { ScreenProps } from '#/navigation/screenProps';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { getAvatarsToShow } from '../readings/CareTeamAvatars';
import { PhoneCallAlert } from './PhoneCallAlert';
import { phoneText } from './profileTexts';

type Member = Omit<CareTeamMember, 'primary'>;

const Portrait = ({ avatarLink, firstName, lastName }: Member) => (
  <View aria-hidden style={styles.portrait}>
    {avatarLink ? (
      <CacheImage source={{ uri: avatarLink }} resizeMode="contain" style={StyleSheet.absoluteFill} />
    ) : (
      <Text style={styles.initials}>{`${firstName?.charAt(0) ?? ''}${lastName?.charAt(0) ?? ''}`}</Text>
    )}
  </View>
);

function SupportCard({ number, onPress }: { number: string; onPress(): void }) {
  const { f16, f18, f20 } = useFontStyle();
  return (
    <Card style={[styles.support, { minHeight: 3 * f20.lineHeight + 20 }]} onPress={onPress}>
      <View style={styles.supportTexts}>
        <Text style={[styles.supportTitle, f20]}>{t('Support')}</Text>
        <View style={styles.line}>
          <Icon name="iconcall" size={f16.fontSize} color={Colors.title} />
          <Text style={[styles.number, f18]}>{phoneText([{ number }])}</Text>
        </View>
      </View>
      <Icon name="chevron-right" size={30} color={Colors.inactive} />
    </Card>
  );
}

export function CareTeamScreen({ navigation, route }: ScreenProps<'CareTeam' | 'CareTeamOverview'>) {
  const dispatch = useAppDispatch();
  const careTeam = useAppState(careTeamSelector);
  const assignees = useAppState((state) => state.userProfile.userAssignees);
  const { contactName, phone } = useAppState(contactInfoSelector) ?? {};
  const brandedName = useAppState((state) => state.carePlan.programs[0]?.organization?.brandedName);
  const [showPhoneModal, setShowPhoneModal] = useState(false);
  const number = phone?.number ?? '';
  const hasContactInfo = Boolean(contactName && number && phone?.type);
  const title = route.params?.title;
  // A programme may name nobody. The patient's record does.
  const members: Member[] =
    careTeam.length > 0
      ? careTeam
      : getAvatarsToShow(assignees).map(({ avatarUrl, firstName, lastName }) => ({
          avatarLink: avatarUrl,
          firstName,
          lastName,
          fullName: `${firstName} ${lastName}`.trim(),
        }));

  useEffect(() => {
    void dispatch(loadPrograms(false));
  }, [dispatch]);

  useEffect(() => {
    if (!title && brandedName) navigation.setParams({ title: `${brandedName} ${t('Care Team')}` });
  }, [navigation, title, brandedName]);

  const askToCall = () => {
    track(CLICK_HEAD_CARD_ON_MY_CARE_TEAM_PAGE);
    setShowPhoneModal(true);
  };

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {hasContactInfo && <SupportCard number={number} onPress={askToCall} />}
      {members.map((member, index) => (
        <ListRow
          key={member.id ?? index}
          left={<Portrait {...member} />}
          title={member.fullName ?? ''}
          containerStyle={styles.member}
        />
      ))}
      <PhoneCallAlert visible={showPhoneModal} number={number} onClose={() => setShowPhoneModal(false)} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { gap: 10, paddingVertical: 16 },
  support: { flexDirection: 'row', alignItems: 'center', marginHorizontal: 10, marginBottom: 10, borderRadius: 16 },
  supportTexts: { flex: 1, gap: 6 },
  supportTitle: { color: Colors.title, fontWeight: 'bold' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { color: Colors.title },
  member: { minHeight: 90 },
  portrait: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 60,
    height: 60,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 30,
    borderColor: Colors.inactive,
  },
  initials: { color: Colors.secondaryText, fontSize: 24 },
});
