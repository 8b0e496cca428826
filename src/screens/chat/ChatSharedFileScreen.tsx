import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { trackWithProperties } from '#/analytics/client';
import { EVENT_LOAD_PDF_FAILED, PROPERTIES_FAILED_REASON } from '#/analytics/events';
import { HeaderArrow, HeaderIconButton } from '#/components/bars/headerButtons';
import { useTrailingEdge } from '#/components/buttons/useTrailingEdge';
import { FittedText } from '#/components/FittedText';
import { LoadingOverlay } from '#/components/loading/LoadingOverlay';
import { Spinner } from '#/components/loading/Spinner';
import { PdfViewer } from '#/components/media/PdfViewer';
import { PictureViewer } from '#/components/media/PictureViewer';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { dismissSharedPhoto } from '#/features/chat/chatSlice';
import { saveFileKeyAndPath } from '#/features/chat/photoLinks';
import { saveShownFile, shareShownFile } from '#/features/chat/sharedFile';
import type { ViewedSharedFile } from '#/features/chat/state';
import { dayjs, dayKey } from '#/i18n/dates';
import { t } from '#/i18n/translator';
import { goBack, navigate } from '#/navigation/navService';
import type { ScreenProps } from '#/navigation/screenProps';
import { fileNameOf } from '#/platform/filePaths';
import { isAndroid } from '#/platform/os';
import { useAppDispatch, useAppState, useClock } from '#/store/useStore';
import { useBackKey } from './hooks';

interface PageProps {
  viewSharedPhoto: ViewedSharedFile;
  /** The copy on the phone. */
  path?: string;
  onCopy(path: string): void;
  onBack(): void;
}

const reportPdf = (error: Error) => trackWithProperties(EVENT_LOAD_PDF_FAILED, { [PROPERTIES_FAILED_REASON]: error });

function ChatSharedFilePage({ viewSharedPhoto: { file, isPDF, time }, path, onCopy, onBack }: PageProps) {
  const { f14, f18 } = useFontStyle();
  const [busy, setBusy] = useState(false);
  // What has loaded stays on show, although the phone has a copy from then on.
  const [loaded, setLoaded] = useState<string>();
  const source = loaded ?? path ?? file.link;
  const afterTaps = useTrailingEdge(200);
  const sentAt = useClock(() => dayjs(time).format(dayKey(time) === dayKey() ? 'LT' : 'lll'));

  const onLoad = (copy: string) => {
    if (path) return;
    setLoaded(source);
    onCopy(copy);
  };
  const share = () => {
    setBusy(true);
    void shareShownFile({ ...file, path }, () => setBusy(false));
  };
  const download = () => {
    setBusy(true);
    void saveShownFile({ ...file, path }).finally(() => setBusy(false));
  };

  return (
    <SafeAreaView style={[styles.page, { backgroundColor: isPDF ? Colors.mainColor : 'black' }]}>
      <View style={styles.header}>
        <HeaderArrow onPress={onBack} />
        <View style={styles.titles}>
          <FittedText role="heading" numberOfLines={1} font={f18} style={[styles.words, styles.title]}>
            {isPDF ? fileNameOf(file.fileKey) : t('Shared Photo')}
          </FittedText>
          {!isPDF && <Text style={[styles.words, f14]}>{sentAt}</Text>}
        </View>
        {isAndroid() && <HeaderIconButton icon="download" label="Download" onPress={() => afterTaps(download)} />}
        <HeaderIconButton icon="icon_share" label="Share" onPress={() => afterTaps(share)} />
      </View>
      <LoadingOverlay loading={busy} containerStyle={styles.body}>
        {!source ? (
          <Spinner size="large" color="white" />
        ) : isPDF ? (
          <PdfViewer source={source} onLoad={onLoad} onError={reportPdf} />
        ) : (
          <PictureViewer source={source} label={t('Shared Photo')} onLoad={onLoad} />
        )}
      </LoadingOverlay>
    </SafeAreaView>
  );
}

/** A photo or a document of the chat, over the whole screen. */
export function ChatSharedFileScreen({ navigation, route }: ScreenProps<'ChatSharedFile'>) {
  const dispatch = useAppDispatch();
  const viewed = useAppState(({ chat }) => chat.viewSharedPhoto);
  const copy = useAppState(({ photo }) => photo.fileKeyPathMap[viewed?.file.fileKey ?? '']?.link);
  const back = () => {
    dispatch(dismissSharedPhoto());
    navigate({ routeName: 'Chat', params: { lastOpenedItemIndex: route.params?.itemIndex } });
  };
  // From a page over it, such as a reading's, the key leads back here.
  useBackKey(() => (navigation.isFocused() ? back() : goBack()));
  if (!viewed) return null;
  return (
    <ChatSharedFilePage
      viewSharedPhoto={viewed}
      path={viewed.linkPath ?? copy}
      onCopy={(path) => dispatch(saveFileKeyAndPath({ fileKey: viewed.file.fileKey, linkType: 'link', path }))}
      // A busy phone may hear it once a critical reading has taken this page's place.
      onBack={() => navigation.isFocused() && back()}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 60, paddingRight: 16 },
  titles: { flex: 1, paddingVertical: 6 },
  words: { color: 'white', textAlign: 'center' },
  title: { fontWeight: 'bold' },
  body: { justifyContent: 'center', backgroundColor: 'black' },
});
