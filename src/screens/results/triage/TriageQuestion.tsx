import { StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { useIsRoomy } from './TriagePage';

interface TriageQuestionProps<Answer> {
  /** A key for the translator, like the answers' titles. */
  question: string;
  answers: Answer[];
  onAnswer: (answer: Answer) => void;
}

/** For the foot of a page: the answers are never seen without their question. */
export function TriageQuestion<Answer extends { title: string }>(props: TriageQuestionProps<Answer>) {
  const { f18, f24 } = useFontStyle();
  const isRoomy = useIsRoomy();
  return (
    <View style={{ gap: isRoomy ? 12 : 8 }}>
      <Text role="heading" style={[styles.question, isRoomy ? [f24, styles.apart] : f18]}>
        {t(props.question)}
      </Text>
      {props.answers.map((answer) => (
        <PillButton
          key={answer.title}
          label={t(answer.title)}
          look="outlined"
          size={isRoomy ? 'f18' : 'f16'}
          onPress={() => props.onAnswer(answer)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { color: Colors.text, fontWeight: 'bold', textAlign: 'center' },
  apart: { marginBottom: 16 },
});
