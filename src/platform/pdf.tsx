import { lazy, Suspense, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

const Pdf = lazy(() => import('react-native-pdf'));

export interface PdfPagesProps {
  /** Of a file on the phone, as `addressOf` gives it. */
  address: string;
  /** At 1 a page is as wide as the view. Without one its print can be read. */
  zoom?: number;
  maxZoom: number;
  /** In points: print of this height can be read. */
  legible: number;
  /** Gets the zoom at which the document opens, once more when that changes with the view. */
  onLoad(opening: number): void;
  onError(error: Error): void;
}

/** The reader doesn't tell how high the print is. On most pages it's so much of their width: 10 points on A4. */
const PRINT = 1 / 60;

/** The pages of a document in one continuous scroll. */
export function PdfPages({ address, zoom, maxZoom, legible, onLoad, onError }: PdfPagesProps) {
  const { width } = useWindowDimensions();
  // Android's reader would begin anew with another one.
  const [opening] = useState(Math.min(Math.max(1, legible / (PRINT * width)), maxZoom));
  return (
    <Suspense>
      <Pdf
        source={{ uri: address }}
        scale={zoom ?? opening}
        maxScale={maxZoom}
        fitPolicy={0}
        enablePaging={false}
        trustAllCerts={false}
        onLoadComplete={() => onLoad(opening)}
        onError={onError}
        style={styles.pages}
      />
    </Suspense>
  );
}

const styles = StyleSheet.create({ pages: { flex: 1, backgroundColor: 'transparent' } });
