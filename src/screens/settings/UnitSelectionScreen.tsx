import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AutoDisappear } from '#/components/hints/AutoDisappear';
import { CoachMark } from '#/components/hints/CoachMark';
import { TutorialPromptBubble } from '#/components/hints/TutorialPromptBubble';
import { Icon } from '#/components/icons/Icon';
import { ListRow } from '#/components/layout/ListRow';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { cancelUnitIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { t } from '#/i18n/translator';
import { SUPPORTED_UNITS, setPreferredUnit } from '#/measurement/unitSelectionSlice';
import { useAppDispatch, useAppState } from '#/store/useStore';

const SECTIONS = [
  { title: 'Weight', vital: 'weight' },
  { title: 'Temperature', vital: 'temperature' },
] as const;

const UNIT_NAMES: Record<string, string> = { kg: 'Kilogram', lbs: 'Pound', C: 'Celcius', F: 'Fahrenheit' };

const TIP_TIME = 3000;
const TIP_TOP = 170;

/** In which units weights and temperatures are shown. */
export function UnitSelectionScreen() {
  const dispatch = useAppDispatch();
  const units = useAppState((state) => state.unitSelection);
  const isIntroduced = useAppState((state) => state.appOnboarding.showUnitIntroduction);
  const [tip, setTip] = useState<'first' | 'closing' | null>('first');
  const { f16, f20 } = useFontStyle();

  const choose = (vital: 'weight' | 'temperature', unit: string) => {
    dispatch(setPreferredUnit(vital, unit));
    if (isIntroduced) setTip('closing');
  };

  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        {SECTIONS.map(({ title, vital }) => (
          <View key={vital} role="radiogroup" aria-label={t(title)}>
            <Text role="heading" style={[styles.title, f16]}>
              {t(title)}
            </Text>
            {SUPPORTED_UNITS[vital].map((unit) => {
              const chosen = units[vital] === unit;
              return (
                <ListRow
                  key={unit}
                  title={`${unit} (${UNIT_NAMES[unit]})`}
                  role="radio"
                  aria-checked={chosen}
                  hideChevron
                  containerStyle={{ minHeight: 2 * f20.lineHeight }}
                  onPress={() => choose(vital, unit)}
                  right={chosen && <Icon name="iconcheck" size={f20.lineHeight} color={Colors.mainColor} />}
                />
              );
            })}
          </View>
        ))}
      </ScrollView>
      {isIntroduced && tip === 'first' && (
        <AutoDisappear key="first" disappearTime={TIP_TIME} disappear={() => setTip(null)}>
          <CoachMark text="Unit_preference_2" top={TIP_TOP} />
        </AutoDisappear>
      )}
      {isIntroduced && tip === 'closing' && (
        <AutoDisappear key="closing" disappearTime={TIP_TIME} disappear={() => dispatch(cancelUnitIntroduction())}>
          <TutorialPromptBubble notShowButtons content={t('Unit_preference_3')} style={styles.bubble} />
        </AutoDisappear>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { paddingBottom: 100 },
  title: { paddingHorizontal: 20, paddingTop: 24, paddingBottom: 8, color: Colors.secondaryText, fontWeight: 'bold' },

  bubble: { position: 'absolute', top: TIP_TOP, left: 20, right: 20, borderRadius: 12 },
});
