import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CacheImage } from '#/components/CacheImage';
import { Icon } from '#/components/icons/Icon';
import { Spinner } from '#/components/loading/Spinner';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';
import { fileNameOf } from '#/platform/filePaths';
import { BubbleFrame, type BubbleProps, MessageFrame, textOf, useWords } from './BubbleFrame';

interface FileProps extends BubbleProps {
  thumbnailLink?: string;
  canLoad: boolean;
  loadLink(): void;
  onPress(isPDF: boolean): void;
}

/** The phone's own copy while it's there, else the thumbnail; a link that has expired is renewed once. */
function Thumbnail({ message, isOwnMessage, thumbnailLink, canLoad, loadLink }: FileProps) {
  const [copyIsGone, setCopyIsGone] = useState(false);
  const [hasExpired, setHasExpired] = useState(false);
  const copy = isOwnMessage && !copyIsGone ? message.uri : '';
  const source = copy || thumbnailLink || message.thumbnailLink;

  const isWanted = canLoad && (!thumbnailLink || hasExpired);
  const load = useEffectEvent(loadLink);
  useEffect(() => {
    if (isWanted) load();
  }, [isWanted]);

  if (!source) return <Spinner size="large" style={styles.picture} />;
  return (
    <CacheImage
      source={{ uri: source }}
      resizeMode="contain"
      enableDynamicSizing={isOwnMessage}
      onError={() => (copy ? setCopyIsGone(true) : setHasExpired(true))}
      style={styles.picture}
    />
  );
}

/** A photo or a document. The patient's own photo stands without a bubble. */
export function ChatSharedFileMessage(props: FileProps) {
  const { message, isOwnMessage, onPress } = props;
  const words = useWords(false);
  // Older versions have stored null for a file that is missing.
  const fileKey = message.fileKey ?? '';
  const isPDF = !isOwnMessage && fileKey.endsWith('.pdf');
  const text = isOwnMessage ? '' : textOf(message);
  return (
    <MessageFrame
      of={props}
      look={isOwnMessage ? 'bare' : 'team'}
      label={text || isPDF ? undefined : t('Shared Photo')}
      onPress={() => onPress(isPDF)}
    >
      {text ? <Text style={words}>{text}</Text> : null}
      {isPDF ? (
        <View style={styles.row}>
          <View style={styles.sheet}>
            <Text style={styles.kind}>PDF</Text>
          </View>
          <Text style={words}>{fileNameOf(fileKey)}</Text>
        </View>
      ) : (
        <Thumbnail {...props} />
      )}
    </MessageFrame>
  );
}

interface PreSharedProps {
  uploadFailed: boolean;
  userFirstName?: string | null;
  userLastName?: string | null;
}

/** A photo on its way: a bubble that is empty until its message comes, or says that the upload failed. */
export function ChatPreSharedFileMessage({ uploadFailed, userFirstName: first, userLastName: last }: PreSharedProps) {
  const { f18, f20 } = useFontStyle();
  const names = first === last ? { firstName: first?.toUpperCase() } : { firstName: first, lastName: last };
  return (
    <BubbleFrame face={{ ...names, isGradient: true }} onRight style={!uploadFailed && styles.waiting}>
      {uploadFailed && (
        <>
          <View style={styles.row}>
            <Icon name="information" size={24} color="#FF862E" />
            <Text style={[styles.failure, styles.bold, f20]}>{t('Upload failed')}</Text>
          </View>
          <Text style={[styles.failure, f18]}>{t('Upload failed description')}</Text>
        </>
      )}
    </BubbleFrame>
  );
}

const styles = StyleSheet.create({
  picture: { width: 150, height: 150, borderRadius: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sheet: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 48,
    borderRadius: 4,
    borderTopRightRadius: 14,
    backgroundColor: Colors.danger,
  },
  kind: { color: 'white', fontSize: 12, fontWeight: 'bold' },
  waiting: { width: 80, height: 44, borderWidth: 1, borderColor: Colors.faint, backgroundColor: 'transparent' },
  failure: { flexShrink: 1, color: Colors.text },
  bold: { fontWeight: 'bold' },
});
