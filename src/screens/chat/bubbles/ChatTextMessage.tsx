import { StyleSheet } from 'react-native';
import { type ArticleRequest, Hyperlink } from '#/components/Hyperlink';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { type ChatMessage, isSystemMessage } from '#/features/chat/messages';
import { dayjs } from '#/i18n/dates';
import { convert, format } from '#/vitals/units';
import { type BubbleProps, MessageFrame, textOf, useWords } from './BubbleFrame';
import { ChatLinkPreview } from './ChatLinkPreview';

/** A report's sentence about blood sugar, in the patient's own unit. */
function inOwnUnit({ msrType, template, value }: ChatMessage, BGUnit: string) {
  if (msrType !== 'MSR_BG' || typeof template !== 'string' || !Number.isInteger(value) || !BGUnit) return null;
  const converted = convert(Number(value) / 18)
    .from('mmol/L')
    .to(BGUnit);
  return template.replace('%BG%', String(format(converted).autoUnit(BGUnit).round())).replace('%BG_UNIT%', BGUnit);
}

function productName(message: ChatMessage) {
  const isSysMessage = isSystemMessage(message);
  const isRedeemMessage = message.type === 'REWARD_REDEEM';
  return isSysMessage || isRedeemMessage ? { name: isSysMessage ? 'Halvora' : 'Halvora Gift', role: undefined } : {};
}

interface TextProps extends BubbleProps {
  BGUnit: string;
  openEducationDetail(article: ArticleRequest): void;
}

/** A text, and every kind of message that has no bubble of its own. */
export function ChatTextMessage(props: TextProps) {
  const { message, msTime, isOwnMessage, BGUnit, openEducationDetail } = props;
  const { f14 } = useFontStyle();
  const words = useWords(isOwnMessage);
  const report = inOwnUnit(message, BGUnit);
  const article = { articleMetaData: report === null ? message.articleMetaData : null, openEducationDetail };
  return (
    <MessageFrame of={props} {...productName(message)}>
      <Hyperlink linkDefault isOwnMessage={isOwnMessage} linkStyle={styles.link} {...article}>
        <Text selectable style={words}>
          {report ?? textOf(message)}
        </Text>
      </Hyperlink>
      {report === null ? (
        <ChatLinkPreview text={textOf(message)} {...article} />
      ) : (
        <Text style={[styles.time, f14]}>{dayjs(msTime).format('LT')}</Text>
      )}
    </MessageFrame>
  );
}

const styles = StyleSheet.create({
  link: { color: Colors.mainText, textDecorationLine: 'underline' },
  time: { color: Colors.secondaryText },
});
