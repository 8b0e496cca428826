import { type ComponentType, useRef, useState } from 'react';
import { AppRegistry, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';
import { CameraPage } from '#/components/media/CameraPage';
import { Carousel } from '#/components/media/Carousel';
import type { CameraSubject } from '#/components/media/cameraSubjects';
import { PdfViewer } from '#/components/media/PdfViewer';
import { PictureViewer } from '#/components/media/PictureViewer';
import { VideoPlayer } from '#/components/media/VideoPlayer';
import { WebPageView } from '#/components/media/WebPageView';
import { Text, TouchableOpacity } from '#/components/Text';
import { FONT_STYLES } from '#/components/theme/fontStyles';
import { translator } from '#/i18n/translator';
import * as files from '#/platform/files';
import { shareFile } from '#/platform/sharing';
import { uploadForm } from '#/platform/upload';
import type { VideoHandle } from '#/platform/video';
import type { WebPageHandle } from '#/platform/webPage';
import { createStoreOf } from '#/store/store';

/** What the widgets told their owner, in order. */
const told: string[] = [];
const tell = (...words: unknown[]) => void told.push(words.join(' '));

const doors = { told, files, shareFile, uploadForm };
declare global {
  var media: typeof doors;
}
globalThis.media = doors;

const query = new URLSearchParams(location.search);
const source = query.get('source') ?? '';

const Button = ({ label, onPress }: { label: string; onPress(): void }) => (
  <TouchableOpacity role="button" onPress={onPress} style={{ padding: 20 }}>
    <Text>{label}</Text>
  </TouchableOpacity>
);

const Camera = () => (
  <CameraPage
    subject={query.get('subject') as CameraSubject}
    onPhoto={({ uri, width, height }) => tell(uri, width, height)}
    navigation={{ goBack: () => tell('went back'), isFocused: () => true }}
  />
);

function Video() {
  const player = useRef<VideoHandle>(null);
  const [playing, setPlaying] = useState(false);
  return (
    <>
      <VideoPlayer
        ref={player}
        source={source}
        playing={playing}
        onLoad={(duration) => tell('loaded', duration)}
        onProgress={(position) => tell('at', Math.floor(position))}
        onEnd={() => tell('ended')}
        onError={() => tell('failed')}
      />
      <Button label="Near the end" onPress={() => player.current?.seek(28.2)} />
      <Button label="Play" onPress={() => setPlaying(true)} />
    </>
  );
}

function Web() {
  const page = useRef<WebPageHandle>(null);
  const decide = (address: string) => {
    if (address.includes('callback')) tell('refused', address);
    return !address.includes('callback');
  };
  return (
    <>
      <WebPageView
        ref={page}
        address={source}
        onShouldLoad={decide}
        onMessage={(text) => tell('message', text)}
        onLoad={({ address, canGoBack }) => tell('loaded', new URL(address).pathname, canGoBack)}
      />
      <Button label="Post" onPress={() => page.current?.postMessage('larger')} />
      <Button label="Back" onPress={() => page.current?.goBack()} />
    </>
  );
}

const Slides = () => (
  <Carousel label="Slides" loop onRest={(index) => tell('rest', index)} onSwipe={(...swipe) => tell('swipe', ...swipe)}>
    {['One', 'Two', 'Three'].map((name) => (
      <Button key={name} label={name} onPress={() => tell('pressed', name)} />
    ))}
  </Carousel>
);

const PAGES: Record<string, ComponentType> = {
  camera: Camera,
  picture: () => <PictureViewer source={source} label="Meal" />,
  pdf: () => <PdfViewer source={source} onLoad={() => tell('loaded')} onError={() => tell('failed')} />,
  video: Video,
  web: Web,
  slides: Slides,
};

const Page = PAGES[query.get('page')!];
const store = createStoreOf({ functionality: () => ({ fontStyle: FONT_STYLES.NORMAL }) });

AppRegistry.registerComponent('page', () => () => (
  <Provider store={store as unknown as ProviderProps['store']}>
    <View style={StyleSheet.absoluteFill}>
      <SafeAreaProvider>
        <Page />
      </SafeAreaProvider>
    </View>
  </Provider>
));

translator.start().then(() => AppRegistry.runApplication('page', { rootTag: document.getElementById('root') }));
