import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/components/icons/Icon';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { WeightChange } from '#/components/values/WeightChange';
import type { ChatMessage } from '#/features/chat/messages';
import { capitalised, parseDate, parseSymptoms, parseTitle } from '#/features/chat/symptomText';
import { dayjs } from '#/i18n/dates';
import { t, translator } from '#/i18n/translator';
import { getLabelByUnit, getShortDisplayTimePeriod } from '#/vitals/displayLabels';
import { format } from '#/vitals/units';
import { type BriefReading, chipOf, shownValue } from '../../results/SharedReading';
import { type BubbleProps, MessageFrame, textOf, useWords } from './BubbleFrame';

export type Opening = BubbleProps & { onPress(): void };

/** What the patient shares looks alike whoever's it is, and has no name above it. */
export const SHARED = { look: 'own', wide: true, name: undefined, role: undefined } as const;

interface RangeViewProps {
  /** An icon's name, or a picture. */
  image?: ReactNode;
  descriptionType: string;
  /** Already translated. */
  text: string;
}

/** What kind of data is shared, and the request to look at it. */
export function ChatShareDataRangeView({ image, descriptionType, text }: RangeViewProps) {
  const words = useWords();
  return (
    <>
      {descriptionType ? (
        <View style={styles.row}>
          {typeof image === 'string' ? <Icon name={image} size={30} color={Colors.mainColor} /> : image}
          <Text style={[words, styles.bold]}>{t(descriptionType)}</Text>
        </View>
      ) : null}
      <Text style={words}>{text}</Text>
    </>
  );
}

const SUGAR = { image: 'icon_BG_Frame_Blue', descriptionType: 'Blood Sugar' };
const PRESSURE = { image: 'icon_BP_Frame_Blue', descriptionType: 'Blood Pressure' };

export function ChatSharedRangeDataMessage({ onPress, ...props }: Opening) {
  const { vitalName, duration } = props.message;
  const kind = vitalName === 'BG' ? SUGAR : PRESSURE;
  const period = duration === 'ONE_MONTH' ? 'for the last 1 month' : '2 weeks';
  return (
    <MessageFrame of={props} {...SHARED} onPress={onPress}>
      <ChatShareDataRangeView {...kind} text={t(`Care Team review my ${kind.descriptionType} data ${period}`)} />
    </MessageFrame>
  );
}

const SUGAR_SENTENCE = 'Care Team, please review my Blood Sugar reading for';

const READINGS = new Map<string | undefined, Omit<RangeViewProps, 'text'> & { sentence: string }>([
  ['BG', { ...SUGAR, sentence: SUGAR_SENTENCE }],
  ['BP', { ...PRESSURE, sentence: 'Care Team, please review my Blood Pressure reading for' }],
  [
    'HS',
    {
      image: 'icon_Weight_Frame_Blue',
      descriptionType: 'Weight',
      sentence: 'Care Team, please review my Weight reading for',
    },
  ],
  [
    'PO',
    {
      image: 'icon_BO_Frame_Blue',
      descriptionType: 'Blood Oxygen',
      sentence: 'Care Team, please review my blood oxygen reading for',
    },
  ],
  ['TM', { descriptionType: '', sentence: 'Care Team, please review my temperature reading for' }],
]);

function readingIn(message: ChatMessage): BriefReading {
  const {
    vitalName: name,
    value,
    systolic,
    diastolic,
    weight,
    oxygen_saturation,
    temperature,
    unit,
    severity,
  } = message;
  const vitals = { glucose_before_meal: value, systolic, diastolic, weight, oxygen_saturation, temperature };
  return { vitalGroup: { name }, vitals, unit, severity };
}

function Severity({ message }: { message: ChatMessage }) {
  const { f14, f16 } = useFontStyle();
  const { vitalName, weight_change, unit = '' } = message;
  if (vitalName === 'HS') {
    const change = format(weight_change ?? 0)
      .autoUnit(unit)
      .round();
    return (
      <View style={styles.change}>
        <WeightChange value={change} size={f16.fontSize} />
        <Text style={[styles.grey, f16]}>{` ${Math.abs(change)} ${unit}`}</Text>
      </View>
    );
  }
  const [label, backgroundColor] = chipOf(readingIn(message)) ?? [];
  return label ? (
    <View style={[styles.pill, { backgroundColor }]}>
      <Text style={[styles.pillText, f14]}>{t(label)}</Text>
    </View>
  ) : null;
}

/** One reading, in the unit that it was shared in. */
export function ChatSharedSingleDataMessage({ onPress, ...props }: Opening) {
  const { f14, f24, f26 = f24 } = useFontStyle();
  const { message } = props;
  const { vitalName, mealType, unit = '', note, measuredAt } = message;
  const { sentence, ...kind } = READINGS.get(vitalName) ?? { descriptionType: '', sentence: SUGAR_SENTENCE };
  const request = note ? 'Care Team, please review my notes for this measurement' : sentence;
  return (
    <MessageFrame of={props} {...SHARED} onPress={onPress}>
      <View style={styles.area}>
        {vitalName === 'BG' && mealType ? (
          <Text style={[styles.grey, f14]}>{getShortDisplayTimePeriod(mealType)}</Text>
        ) : null}
        <View style={styles.reading}>
          <Text style={[styles.value, f26]}>
            {shownValue(readingIn(message))}
            <Text style={[styles.grey, f14]}>{` ${getLabelByUnit(unit)}`}</Text>
          </Text>
          <Severity message={message} />
        </View>
      </View>
      <ChatShareDataRangeView {...kind} text={`${t(request)} ${dayjs(measuredAt).format('L')}`} />
    </MessageFrame>
  );
}

const SEVERITY_COLORS = new Map([
  ['MILD', '#36B473'],
  ['MODERATE', '#FFC200'],
  ['SEVERE', '#EC5044'],
  ['NOT_SURE', '#6B7178'],
  ['NA', '#B5B9BE'],
]);

const severityLabel = (severity: string) =>
  severity === 'NA' ? 'N/A' : t(severity.split(/[_ ]/).map(capitalised).join(' '));

/** Letters of every script count: the patient may have used their own words. */
const symptomName = (symptom: string) => t(capitalised(symptom.match(/[\p{L}\p{M}\p{N}]+/gu)?.join(' ') ?? ''));

export function ChatSymptomLogMessage({ onPress, ...props }: Opening) {
  const { f16 } = useFontStyle();
  const text = textOf(props.message);
  const title = translator.currentLocale() === 'en' ? 'Care Team, please review my symptoms for' : t(parseTitle(text));
  return (
    <MessageFrame of={props} {...SHARED} time={false} onPress={onPress}>
      <View style={styles.area}>
        {parseSymptoms(text).map(({ symptom, severity }, index) => (
          <View key={index} style={[styles.row, styles.symptomRow]}>
            <Text style={[styles.symptom, f16]}>{symptomName(symptom)}</Text>
            <View style={styles.row}>
              <View style={[styles.square, { backgroundColor: SEVERITY_COLORS.get(severity) }]} />
              <Text style={[styles.severity, f16]}>{severityLabel(severity)}</Text>
            </View>
          </View>
        ))}
      </View>
      <ChatShareDataRangeView
        image="emoticon-sad-outline"
        descriptionType="Symptom"
        text={`${title} ${parseDate(text)}`}
      />
    </MessageFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bold: { fontWeight: 'bold' },
  grey: { color: Colors.secondaryText, fontWeight: '400' },
  area: { gap: 4, padding: 10, borderRadius: 10, backgroundColor: 'white' },
  reading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 6 },
  value: { color: Colors.text, fontWeight: 'bold' },
  change: { flexDirection: 'row', alignItems: 'center' },
  pill: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 100 },
  pillText: { color: 'white', fontWeight: 'bold' },
  symptomRow: { flexWrap: 'wrap', rowGap: 0 },
  // Phones leave what also shrinks beside its neighbour, however narrow it gets.
  symptom: { flexGrow: 1, color: Colors.text, fontWeight: '500' },
  square: { width: 10, height: 10 },
  severity: { minWidth: 80, color: Colors.bodyText },
});
