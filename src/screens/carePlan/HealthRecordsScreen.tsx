import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Quantity } from '#/api/parsers/profileParsers';
import { PillButton } from '#/components/buttons/PillButton';
import { Card } from '#/components/layout/Card';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { insuranceCardAllEntriesSelector, insuranceCardList } from '#/features/settings/insuranceCardSlice';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';

const UNKNOWN = '--';

export function feetAndInches(height: Quantity | null | undefined) {
  if (height?.unit !== 'cm' || !height.value) return [UNKNOWN, UNKNOWN];
  const inches = Math.round(Number(height.value) * 0.3937);
  return [Math.floor(inches / 12), inches % 12];
}

export function pounds(weight: Quantity | null | undefined) {
  if (!weight?.value) return UNKNOWN;
  return weight.unit === 'kg' ? Math.round(Number(weight.value) * 2.20462) : weight.value;
}

const photographCard = () => void openCamera('TakeInsuranceCardPhoto');

function Fact({ label, children }: { label: string; children: ReactNode }) {
  const { f14, f16 } = useFontStyle();
  return (
    <View style={styles.fact}>
      <Text style={[styles.label, f14]}>{t(label)}</Text>
      <Text style={[styles.strong, f16]}>{children}</Text>
    </View>
  );
}

function Unit({ name }: { name: string }) {
  const { f14 } = useFontStyle();
  return <Text style={[styles.unit, f14]}>{` ${name} `}</Text>;
}

export function HealthRecordsScreen() {
  const dispatch = useAppDispatch();
  const { f16, f18, f20 } = useFontStyle();
  const { firstName, lastName, doctor, gender, birthday, height, weight } = useAppState((state) => state.userProfile);
  const hasCard = useAppState((state) => insuranceCardAllEntriesSelector(state).length > 0);
  const isHV = useAppState((state) => state.functionality.isHV);
  useEffect(() => {
    dispatch(insuranceCardList());
  }, [dispatch]);

  const physician = doctor?.profile?.fullName;
  // A birthday is a day of the calendar, in whatever zone it was written down.
  const born = birthday ? dayjs(birthday.slice(0, 10)) : null;
  const age = useClock(() => (born ? dayjs().diff(born, 'year') : UNKNOWN));
  const [feet, inches] = feetAndInches(height);
  const row = [styles.row, { minHeight: 5 * f20.fontSize }];
  return (
    <ScrollingPage style={styles.page} contentContainerStyle={styles.content}>
      <Card style={styles.card}>
        <View style={styles.title}>
          <Text role="heading" style={[styles.strong, f18]}>{`${firstName || UNKNOWN} ${lastName || UNKNOWN}`}</Text>
          {physician ? (
            <Text numberOfLines={3} style={[styles.unit, f16]}>{`My Primary Physician - ${physician}`}</Text>
          ) : null}
        </View>
        <View style={row}>
          <Fact label="GENDER">{gender === 'M' ? 'Male' : 'Female'}</Fact>
          <Fact label="DATE OF BIRTH">{born?.format('ll')}</Fact>
          <Fact label="AGE">{age}</Fact>
        </View>
        <View style={[row, styles.divided]}>
          <Fact label="HEIGHT">
            {feet}
            <Unit name="ft" />
            {inches}
            <Unit name="in" />
          </Fact>
          <Fact label="WEIGHT">
            {pounds(weight)}
            <Unit name="lbs" />
          </Fact>
          {!isHV && (
            <Fact label="INSURANCE">
              {hasCard ? (
                <>
                  <Text role="link" style={styles.link} onPress={() => navigate('InsuranceCardList')}>
                    {t('My card')}
                  </Text>
                  {/* Not alone in its text, as in `Hyperlink`. */}
                  <Text> </Text>
                </>
              ) : (
                <Unit name={UNKNOWN} />
              )}
            </Fact>
          )}
        </View>
      </Card>
      {!isHV && !hasCard && <PillButton label={t('Upload Insurance Card')} onPress={photographCard} />}
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Colors.background },
  content: { gap: 24, padding: 16 },
  card: { padding: 0 },
  title: { gap: 4, padding: 16, borderBottomWidth: 1, borderColor: Colors.divider },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    gap: 16,
    marginHorizontal: 16,
    paddingVertical: 22,
  },
  divided: { borderTopWidth: 1, borderColor: Colors.divider },
  fact: { maxWidth: '100%', alignItems: 'center', gap: 8 },
  label: { color: Colors.secondaryText, fontWeight: 'bold', textAlign: 'center' },
  strong: { color: Colors.title, fontWeight: 'bold' },
  unit: { color: Colors.secondaryText, fontWeight: '400' },
  link: { color: Colors.mainColor, textDecorationLine: 'underline' },
});
