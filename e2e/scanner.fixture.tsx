/*
 * A small page that shows single widgets of the app in a browser, without the app around them. The
 * path of the address picks the widget, which is wrapped in the store and the dialog host. What a
 * widget reports through its callbacks goes into the document's title, where a test can wait for
 * it. Rendering starts after the translator is ready.
 */
import { type ComponentType, useState } from 'react';
import { AppRegistry, StyleSheet, View } from 'react-native';
import { Provider, type ProviderProps } from 'react-redux';
import { TextLink } from '#/components/buttons/TextLink';
import { CacheImage } from '#/components/CacheImage';
import { AlertHost } from '#/components/dialogs/AlertHost';
import { DialogHost } from '#/components/dialogs/DialogHost';
import { SafeAlert } from '#/components/dialogs/SafeAlert';
import { SafeModal } from '#/components/dialogs/SafeModal';
import { Hyperlink } from '#/components/Hyperlink';
import { BPScanBarcode } from '#/components/scanner/BPScanBarcode';
import { ScanBarcode } from '#/components/scanner/ScanBarcode';
import { Text } from '#/components/Text';
import { FONT_STYLES } from '#/components/theme/fontStyles';
import { translator } from '#/i18n/translator';
import { createStoreOf } from '#/store/store';

/** Tells the test what a widget told its owner. */
const report = (event: string) => {
  // The title holds just the latest event, since each report replaces the one before.
  document.title = event;
};

const navigation = { goBack: () => report('went back') };

function DeviceScanner() {
  // Closing takes the scanner out of the tree altogether, so that a test can see whether the
  // camera is released on unmounting.
  const [open, setOpen] = useState(true);
  return (
    <>
      <Text onPress={() => setOpen(false)}>Close</Text>
      {open && (
        <BPScanBarcode
          navigation={navigation}
          subtitle="Having trouble scanning?"
          deviceModel="RD6"
          addSelectedDevice={(id) => report(`added ${id}`)}
        />
      )}
    </>
  );
}

const PlainScanner = () => (
  <ScanBarcode
    navigation={navigation}
    subtitle="Scan the QR code"
    onBarCodeRead={({ data }) => report(`read ${data}`)}
  />
);

/**
 * The address of the picture comes decoded from the query, so whoever opens the page has to encode
 * it; otherwise an "&" within it would cut it short.
 */
const Picture = () => (
  <CacheImage
    source={{ uri: new URLSearchParams(location.search).get('uri') }}
    enableDynamicSizing
    onLoadComplete={(path) => report(`copied ${path}`)}
  />
);

const Links = () => (
  <Hyperlink linkDefault linkStyle={{ color: '#3177C9', textDecorationLine: 'underline' }}>
    <Text>Read https://articles.example/salt, or write to nurse@clinic.example.</Text>
  </Hyperlink>
);

/** The picture's modal is mounted before the list's, and shown after it. */
function Dialogs() {
  // The two states are independent, and the picture's modal has its own link to close the list.
  // That way the list can vanish from beneath a picture that stays open.
  const [list, showList] = useState(false);
  const [picture, showPicture] = useState(false);
  // Both alerts are raised at once, without waiting for an answer, so the second one has to queue
  // behind the first.
  const ask = () => {
    SafeAlert.alert('First question');
    SafeAlert.alert('Second question');
  };
  return (
    <>
      <SafeModal animationType="fade" visible={picture} onRequestClose={() => showPicture(false)}>
        <Text role="heading">Picture</Text>
        <TextLink label="Ask about the picture" onPress={ask} />
        <TextLink label="Close the list" onPress={() => showList(false)} />
      </SafeModal>
      <SafeModal animationType="fade" visible={list} onRequestClose={() => showList(false)}>
        <Text role="heading">List</Text>
        <TextLink label="Open the picture" onPress={() => showPicture(true)} />
      </SafeModal>
      <TextLink label="Open the list" onPress={() => showList(true)} />
      <AlertHost />
    </>
  );
}

const PAGES: Record<string, ComponentType> = {
  '/device': DeviceScanner,
  '/plain': PlainScanner,
  '/picture': Picture,
  '/links': Links,
  '/dialogs': Dialogs,
};

/**
 * A path that is not in the table gives undefined, and rendering then fails.
 */
const Page = PAGES[location.pathname];
/**
 * The store has just these two slices, with fixed values that no action changes. A widget that
 * reads another slice will find it undefined until it is added to this list.
 */
const store = createStoreOf({
  functionality: () => ({ fontStyle: FONT_STYLES.NORMAL }),
  keyboard: () => ({ keyboardHeight: 0 }),
});

AppRegistry.registerComponent('page', () => () => (
  <Provider store={store as unknown as ProviderProps['store']}>
    <View style={StyleSheet.absoluteFill}>
      <DialogHost>
        <Page />
      </DialogHost>
    </View>
  </Provider>
));

// Widgets may ask for their texts on the first render, so the translator has to finish starting
// before that. The page must have an element with the id "root".
translator.start().then(() => AppRegistry.runApplication('page', { rootTag: document.getElementById('root') }));
