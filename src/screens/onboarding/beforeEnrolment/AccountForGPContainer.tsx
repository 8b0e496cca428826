/*
 * Shows a patient without a programme their own details, a choice of language and the logout
 * button, all in one card. The details are read from the user profile and drawn through Row and
 * Value, which settle the layout and the text for a missing value. The language row keeps only
 * whether its menu is open. The choice itself goes out as a dispatched restart, and the language
 * in use is read back from the store.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { track, trackWithProperties } from '#/analytics/client';
import * as events from '#/analytics/events';
import { FittedText } from '#/components/FittedText';
import { Icon } from '#/components/icons/Icon';
import { Card } from '#/components/layout/Card';
import { ScrollView } from '#/components/ScrollView';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { LANGUAGE_CODES } from '#/features/settings/appLanguage';
import { dayjs } from '#/i18n/dates';
import { isLanguageKey } from '#/i18n/languages';
import { t } from '#/i18n/translator';
import { LogoutButton } from '#/screens/settings/LogoutButton';
import { LANGUAGES, type OfferedLanguage, restartInLanguage } from '#/screens/settings/languageChoice';
import { phoneText } from '#/screens/settings/profileTexts';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { CHOSEN_FILL } from '../screening/answerControls';
import { BandEnd, TitleBand, tabStyles, useTabLife } from './parts';

/**
 * Puts the label beside the answer, or above it where space is cramped. The label comes as a key
 * and is translated here, so callers pass it untranslated.
 */
function Row({ label, children }: { label: string; children: ReactNode }) {
  const { f16 } = useFontStyle();
  const isCramped = useIsCramped();
  return (
    <View style={isCramped ? styles.stacked : styles.row}>
      <FittedText font={f16} style={[styles.label, !isCramped && styles.beside]}>
        {t(label)}
      </FittedText>
      <View style={[styles.answer, !isCramped && styles.chooser]}>{children}</View>
    </View>
  );
}

/**
 * An empty text counts as missing, just like null or undefined: each shows "N/A" in italics.
 */
function Value({ text }: { text?: string | null }) {
  const { f16 } = useFontStyle();
  return <Text style={[styles.value, f16, !text && styles.absent]}>{text || t('N/A')}</Text>;
}

/** The phone may name a language by another of its tags. */
const offeredAs = (tag: string | null | undefined) =>
  LANGUAGES.find((language) => isLanguageKey(tag) && LANGUAGE_CODES[tag] === LANGUAGE_CODES[language]) ?? 'en';

/**
 * The row that shows the language in use, and beneath it the menu of those offered.
 */
function LanguageRow() {
  const dispatch = useAppDispatch();
  // The stored tag is matched by its language code, so a different tag with the same code still
  // marks its entry. A missing or unknown tag, or one whose language isn't offered, counts as
  // 'en'.
  const inUse = offeredAs(useAppState((state) => state.measureForm.languageTag));
  // True means that the menu is closed and the arrow points down. The menu is rendered only while
  // this is false.
  const [menuDown, setMenuDown] = useState(true);
  const isCramped = useIsCramped();
  // The press is tracked even if it changes nothing. Choosing the language already in use only
  // closes the menu and spares the restart.
  const choose = (language: OfferedLanguage) => {
    trackWithProperties(events.CLICK_LANGUAGE_ON_GP_ACCOUNT_PAGE, { [events.PROPERTIES_APP_LANGUAGE]: language });
    if (language === inUse) setMenuDown(true);
    else void dispatch(restartInLanguage(language));
  };
  // The menu follows the row as a sibling, not inside it, so it opens below the whole line and
  // pushes the logout button down.
  return (
    <>
      <Row label="Language">
        <TouchableOpacity
          role="button"
          aria-expanded={!menuDown}
          onPress={() => setMenuDown(!menuDown)}
          style={[styles.row, styles.chooser]}
        >
          <Value text={t(inUse)} />
          <Icon name={menuDown ? 'chevron-down' : 'chevron-up'} size={22} color={Colors.title} />
        </TouchableOpacity>
      </Row>
      {!menuDown && (
        <View role="radiogroup" aria-label={t('Language')} style={[styles.menu, !isCramped && styles.underValue]}>
          {LANGUAGES.map((language) => (
            <TouchableOpacity
              key={language}
              role="radio"
              aria-checked={language === inUse}
              onPress={() => choose(language)}
              style={[styles.row, styles.language, language === inUse && styles.inUse]}
            >
              <Value text={t(language)} />
            </TouchableOpacity>
          ))}
        </View>
      )}
    </>
  );
}

export function AccountForGPContainer() {
  // Called before anything is read, with the event that belongs to this tab.
  useTabLife(events.TIME_EVENT_ON_GP_ACCOUNT_PAGE);
  const { firstName, lastName, birthday, phone } = useAppState((state) => state.userProfile);
  // The keys are the labels, and their order is that of the rows. A missing birthday is passed on
  // unformatted, so that Value shows "N/A" and not a formatted date.
  const facts = {
    'First Name': firstName,
    'Last Name': lastName,
    Birthday: birthday && dayjs(birthday).format('ll'),
    Phone: phoneText(phone),
  };
  // LanguageRow stands apart from the facts because its answer is a button with a menu. Logging
  // out is tracked through the callback, while LogoutButton does the rest.
  return (
    <ScrollView bounces={false} style={tabStyles.page} contentContainerStyle={tabStyles.content}>
      <TitleBand title={t('Account information')} />
      <BandEnd />
      <Card style={tabStyles.card}>
        {Object.entries(facts).map(([label, text]) => (
          <Row key={label} label={label}>
            <Value text={text} />
          </Row>
        ))}
        <LanguageRow />
        <LogoutButton
          textStyle={styles.logout}
          onLogout={() => track(events.CLICK_LOGOUT_BUTTON_ON_GP_ACCOUNT_PAGE)}
          containerStyle={styles.logoutRow}
        />
      </Card>
    </ScrollView>
  );
}

/**
 * The menu's text lines up with the value above it: a label of 114 and a gap of 6 put the value at
 * 120, as do the menu's margin of 108 and its entry's padding of 12. A change to one of these has
 * to be matched in the others.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  stacked: { paddingVertical: 6 },
  label: { color: Colors.title, fontWeight: 'bold' },
  beside: { alignSelf: 'center', width: 114 },
  answer: { flexDirection: 'row' },
  value: { flex: 1, color: Colors.text },
  absent: { fontStyle: 'italic' },
  chooser: { flex: 1 },
  underValue: { marginLeft: 108 },
  menu: { overflow: 'hidden', borderRadius: 8, boxShadow: '0 1px 6px rgba(0,0,0,0.25)' },
  language: { paddingHorizontal: 12, borderBottomWidth: 1, borderColor: Colors.divider },
  inUse: { backgroundColor: CHOSEN_FILL },
  logoutRow: { justifyContent: 'center', minHeight: 80, marginBottom: -16 },
  logout: { color: '#0273DE', fontWeight: 'bold' },
});
