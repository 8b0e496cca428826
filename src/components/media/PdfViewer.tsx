import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { documentPath, isWebAddress } from '#/platform/filePaths';
import { addressOf, deleteFile, downloadFile, fileSize } from '#/platform/files';
import { PdfPages } from '#/platform/pdf';
import { shortHash } from '../CacheImageFile';
import { Colors } from '../theme/theme';
import { Failure, MAX_ZOOM, Waiting, ZoomButtons } from './overlays';
import { useFound } from './useFileAddress';

interface PdfViewerProps {
  /** A file's path, or an address of the web. */
  source: string;
  /** Gets the path of the file on the phone, once its pages show. */
  onLoad?(path: string): void;
  onError?(error: Error): void;
}

/** In points. Smaller print is hard to read. */
const LEGIBLE = 12;

/** The query takes part in the name: it may be all that tells two documents apart. */
const copyOf = (address: string) => documentPath(shortHash(address));

async function fetchDocument(source: string) {
  const path = isWebAddress(source) ? copyOf(source) : source;
  if (path !== source && (await fileSize(path)) === 0) {
    const download = await downloadFile(source, path);
    if (!download.path) throw new Error(`The server answered ${download.statusCode} without a document`);
  }
  return { path, address: await addressOf(path) };
}

function Document({ source, onLoad, onError, onRetry }: PdfViewerProps & { onRetry(): void }) {
  const { value: file, error: missing } = useFound(source, fetchDocument);
  const [unreadable, setUnreadable] = useState<Error>();
  const [opening, setOpening] = useState<number>();
  const [zoom, setZoom] = useState<number>();
  const error = missing ?? unreadable;

  const report = useEffectEvent((failure: Error) => onError?.(failure));
  useEffect(() => {
    if (error) report(error);
  }, [error]);

  if (error) return <Failure onRetry={onRetry} />;
  if (!file) return <Waiting />;

  const show = (openingZoom: number) => {
    if (!opening) onLoad?.(file.path);
    setOpening(openingZoom);
  };
  // What was downloaded may be a network's sign-in page: it mustn't stand for the document next time.
  const refuse = async (failure: Error) => {
    if (file.path !== source) await deleteFile(file.path).catch(() => {});
    setUnreadable(failure);
  };

  return (
    <>
      <PdfPages
        address={file.address}
        zoom={zoom}
        maxZoom={MAX_ZOOM}
        legible={LEGIBLE}
        onLoad={show}
        onError={refuse}
      />
      {opening ? (
        // From wherever it opened to the next whole step.
        <ZoomButtons zoom={zoom ?? opening} onZoom={(next) => setZoom(Math.floor(next))} />
      ) : (
        <Waiting />
      )}
    </>
  );
}

/** A document that fills its place. One from the web is shown from a copy, which the first showing makes. */
export function PdfViewer(props: PdfViewerProps) {
  const [attempt, setAttempt] = useState(0);
  return (
    <View style={styles.viewer}>
      <Document key={`${attempt} ${props.source}`} {...props} onRetry={() => setAttempt(attempt + 1)} />
    </View>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, alignSelf: 'stretch', overflow: 'hidden', backgroundColor: Colors.background },
});
