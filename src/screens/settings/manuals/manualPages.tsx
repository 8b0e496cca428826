/*
 * Shows a manual as one scrolling page of numbered steps, each with a header, its pictures, its
 * lines of text and perhaps a reminder. MANUALS gives the pictures and the counts but no words:
 * Step builds the translator's keys from the manual's code and the numbers of step and line. So
 * the order of the steps and their counts of lines must agree with the tables. The look is passed
 * down to the parts, which take their colours and weight from it.
 */
import { Fragment, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { timeEvent, track } from '#/analytics/client';
import { Icon } from '#/components/icons/Icon';
import { INK } from '#/components/illustrations/parts';
import { ScrollView } from '#/components/ScrollView';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { ManualPictures, PAGE_MARGIN } from './ManualPictures';
import { MANUALS, type Manual, type ManualStep } from './manuals';

/**
 * Without the const assertion the weights would widen to plain strings, which the type of
 * fontWeight doesn't accept.
 */
const LOOKS = {
  classic: { number: INK.navy, band: Colors.tint, ink: INK.navy, weight: '400' },
  light: { number: Colors.mainColor, band: Colors.background, ink: Colors.mainText, weight: 'bold' },
} as const;

/**
 * Derived from Manual, so a look added there fails to compile here until LOOKS has an entry for
 * it.
 */
type Look = Pick<Manual, 'look'>;

function StepHeader({ number, title, look }: Look & { number: number; title: string }) {
  const { f18 } = useFontStyle();
  const { ink, band, weight: fontWeight, number: backgroundColor } = LOOKS[look];
  // Room for two lines of the title, and in the light look at least 48: a line height of 22 gives
  // 44 in classic and 48 in light, one of 28 gives 56 in both. It's only the least height, so the
  // number's field grows beside a longer title.
  const side = Math.max(2 * f18.lineHeight, look === 'light' ? 48 : 0);
  return (
    <View style={[styles.header, { backgroundColor: band }]}>
      <View style={[styles.number, { width: side, minHeight: side, backgroundColor }]}>
        <Text style={[f18, { color: 'white', fontWeight }]}>{number}</Text>
      </View>
      <Text role="heading" style={[styles.title, f18, { color: ink, fontWeight }]}>
        {title}
      </Text>
    </View>
  );
}

/**
 * The text takes the rest of the row, so its further lines stay clear of the number.
 */
function Line({ number, text }: { number?: number; text: string }) {
  const { f18 } = useFontStyle();
  return (
    <View style={styles.line}>
      {number !== undefined && <Text style={[styles.body, f18]}>{`${number}.`}</Text>}
      <Text style={[styles.body, styles.rest, f18]}>{text}</Text>
    </View>
  );
}

/**
 * Only the light look draws a box. Its text colour comes last in the list of styles, since a later
 * one overrides that of the body.
 */
function Reminder({ text, look }: Look & { text: string }) {
  const { f18 } = useFontStyle();
  const boxed = look === 'light';
  return (
    <View style={[styles.line, boxed && styles.box]}>
      <Icon name="information" size={24} color={Colors.mainColor} />
      <Text style={[styles.body, styles.rest, f18, boxed && { color: Colors.mainText }]}>{text}</Text>
    </View>
  );
}

function Step({ code, number, step, look }: Look & { code: string; number: number; step: ManualStep }) {
  // With 'lineByLine' the picture at an index belongs to the line at that index, so there must be
  // one for each line. The number is then always on the picture and not before the text, whatever
  // badges says.
  const { arrangement, pictures, badges, lines } = step;
  // The second step of QA7, with six lines, reads QA7_step2_title, QA7_step2_1 to QA7_step2_6 and
  // QA7_step2_reminder. The first of RD6, with no lines, reads RD6_step1 for its paragraph. A
  // single line still has the ending _1, though no number is shown.
  const key = `${code}_step${number}`;
  const texts = lines === 0 ? [t(key)] : Array.from({ length: lines }, (_, index) => t(`${key}_${index + 1}`));
  // Made once and placed below by its position: 'before' stands between the pictures and the
  // lines, 'after' closes the step.
  const reminder = step.reminder && <Reminder look={look} text={t(`${key}_reminder`)} />;
  return (
    <View style={styles.step}>
      <StepHeader number={number} title={t(`${key}_title`)} look={look} />
      {arrangement === 'lineByLine' ? (
        texts.map((text, index) => (
          <Fragment key={text}>
            <ManualPictures arrangement="single" pictures={[pictures[index]]} firstBadge={index + 1} look={look} />
            <Line text={text} />
          </Fragment>
        ))
      ) : (
        <>
          <ManualPictures
            arrangement={arrangement}
            pictures={pictures}
            firstBadge={badges ? 1 : undefined}
            look={look}
          />
          {step.reminder === 'before' && reminder}
          {texts.map((text, index) => (
            <Line key={text} number={lines > 1 ? index + 1 : undefined} text={text} />
          ))}
        </>
      )}
      {step.reminder === 'after' && reminder}
    </View>
  );
}

function ManualPage({ code, timedEvent, look, opensWithReminder, steps }: Manual) {
  // The cleanup runs when the page unmounts, so the event is sent on leaving and not on opening.
  // Both calls need the same name, or the start wouldn't belong to the event that is sent.
  useEffect(() => {
    timeEvent(timedEvent);
    return () => void track(timedEvent);
  }, [timedEvent]);

  return (
    <ScrollView bounces={false} style={styles.page} contentContainerStyle={styles.content}>
      {opensWithReminder && <Reminder look={look} text={t(`${code}_reminder`)} />}
      {steps.map((step, index) => (
        <Step key={index} code={code} number={index + 1} step={step} look={look} />
      ))}
    </ScrollView>
  );
}

/**
 * Each screen is bound to its manual here, so none needs to be told which one to show.
 */
export const QA7ManualFormScreen = () => <ManualPage {...MANUALS.QA7} />;
export const RD6ManualFormScreen = () => <ManualPage {...MANUALS.RD6} />;
export const WL4ManualFormScreen = () => <ManualPage {...MANUALS.WL4} />;
export const QC6ManualFormScreen = () => <ManualPage {...MANUALS.QC6} />;

/**
 * The header clips its content, which rounds the outer corners of the number's field; that has no
 * radius of its own.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  content: { gap: 28, padding: PAGE_MARGIN, paddingBottom: 48 },
  step: { gap: 12 },
  header: { flexDirection: 'row', overflow: 'hidden', borderRadius: 6 },
  number: { alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, alignSelf: 'center', paddingHorizontal: 12, paddingVertical: 6 },
  line: { flexDirection: 'row', gap: 8 },
  body: { color: Colors.bodyText },
  rest: { flex: 1 },
  box: { padding: 12, borderRadius: 6, backgroundColor: Colors.tint },
});
