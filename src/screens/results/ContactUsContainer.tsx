import { Keyboard, StyleSheet, View } from 'react-native';
import { PillButton } from '#/components/buttons/PillButton';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { useInput } from '#/components/inputs/useInput';
import { Card } from '#/components/layout/Card';
import { ScrollingPage } from '#/components/layout/ScrollingPage';
import { Text, TextInput } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { sendMessage, shareSpecificData } from '#/features/chat/outgoingMessages';
import { dayjs } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { measurementShareWithConvertedUnitsSelector } from '#/measurement/form/measureFormSlice';
import { goOnInChat } from '#/navigation/readingPages';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { SharedReading, sentenceOf } from './SharedReading';

const LONGEST_QUESTION = 1000;

/** Sends the shown reading with a question to the care team, and goes on in the chat. */
export function ContactUsContainer() {
  const dispatch = useAppDispatch();
  const reading = useAppState(measurementShareWithConvertedUnitsSelector);
  const [message, setMessage, latest] = useInput('');
  const isFirstTap = useLeadingEdge(100);
  const { f18, f20 } = useFontStyle();
  if (!reading.vitalGroup) return null;

  const send = () => {
    if (!isFirstTap()) return;
    dispatch(shareSpecificData(reading));
    dispatch(sendMessage(latest()));
    goOnInChat();
  };

  return (
    <ScrollingPage
      style={styles.page}
      contentContainerStyle={styles.content}
      foot={
        <View style={styles.foot}>
          <PillButton label={t('Send')} onPress={send} />
        </View>
      }
    >
      <Text style={[styles.title, f20]}>{t('Discuss result with care team')}</Text>
      <Card style={styles.card}>
        <SharedReading reading={reading} />
        <Text style={[styles.sentence, f18]}>
          {`${t(sentenceOf(reading.vitalGroup.name))} ${dayjs(reading.measuredAt).format('lll')}`}
        </Text>
      </Card>
      <TextInput
        multiline
        submitBehavior="blurAndSubmit"
        returnKeyType="done"
        autoCapitalize="sentences"
        textAlignVertical="top"
        maxLength={LONGEST_QUESTION}
        aria-label={t('Enter your question here')}
        placeholder={t('Enter your question here')}
        placeholderTextColor={Colors.secondaryText}
        value={message}
        onChangeText={setMessage}
        onSubmitEditing={() => Keyboard.dismiss()}
        style={[styles.field, f18]}
      />
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: Colors.background },
  content: { gap: 16, padding: 20 },
  title: { color: Colors.text, fontWeight: 'bold' },
  card: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 16 },
  sentence: { flex: 1, minWidth: 150, color: Colors.text },
  field: { height: 200, padding: 16, borderRadius: 12, backgroundColor: 'white', color: Colors.text },
  foot: { paddingHorizontal: 40, paddingTop: 12, paddingBottom: 16 },
});
