import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderArrow } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { WebPageView } from '#/components/media/WebPageView';
import { translator } from '#/i18n/translator';
import { isOnSite, isWebOrStoreAddress } from '#/lib/addresses';
import { isNonBlankString } from '#/lib/utilities';
import { goBack } from '#/navigation/navService';
import { FAQ_SITE } from '#/platform/environments';
import { openAddress, openAppSettings } from '#/platform/openAddress';
import { isAndroid } from '#/platform/os';
import type { WebPageHandle } from '#/platform/webPage';

export const LANGUAGE_PATHS: Record<string, string> = {
  zh: '/zh-CN',
  'zh-Hans': '/zh-CN',
  es: '/es',
  'zh-Hant': '/zh-TW',
};

/** What the list of questions calls itself. */
const LIST_TITLE = 'Frequently Asked Questions';
/** Longer addresses are those of single questions. */
const LIST_ADDRESS_LENGTH = 45;

/** A page asks for the phone's settings, or tells its heading. */
function messageOf(text: string): { goTo?: unknown; title?: unknown } {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}

function loadsInside(address: string, { isFrame }: { isFrame: boolean }) {
  if (isOnSite(address, FAQ_SITE)) return true;
  if (!isFrame && (isWebOrStoreAddress(address) || /^(mailto|tel):/i.test(address))) {
    openAddress(address).catch((error) => console.warn('link', error));
  }
  return false;
}

interface SupportWebPageProps {
  /** Of the list of questions, before its language. */
  list: string;
  languagePaths: Record<string, string>;
  startTitle: string;
  /** Under the web page. */
  children?: ReactNode;
}

/** Questions and answers in the patient's language. */
export function SupportWebPage({ list, languagePaths, startTitle, children }: SupportWebPageProps) {
  const page = useRef<WebPageHandle>(null);
  const [title, setTitle] = useState('');
  const [canGoBack, setCanGoBack] = useState(false);
  const address = list + (languagePaths[translator.locale] ?? '');

  // Android's pages change without loading: there only their messages tell where the patient is.
  const onLoad = (loaded: { canGoBack: boolean }) => {
    if (isAndroid()) return;
    setCanGoBack(loaded.canGoBack);
    if (!loaded.canGoBack) setTitle('');
  };
  const onMessage = (text: string, sender: string) => {
    const { goTo, title: heading } = messageOf(text);
    if (goTo) return void openAppSettings();
    if (!isNonBlankString(heading)) return;
    if (isAndroid()) {
      setTitle(heading === LIST_TITLE ? '' : heading);
      setCanGoBack(heading !== LIST_TITLE);
    } else if (sender.length > LIST_ADDRESS_LENGTH && sender !== address) setTitle(heading);
  };

  return (
    <View style={styles.page}>
      <ThemeableHeader
        title={title || startTitle}
        headerLeft={<HeaderArrow onPress={() => (canGoBack ? page.current?.goBack() : goBack())} />}
      />
      <WebPageView
        ref={page}
        address={address}
        label={startTitle}
        secureOnly
        onShouldLoad={loadsInside}
        onLoad={onLoad}
        onMessage={onMessage}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' } });
