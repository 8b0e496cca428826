import { lazy, Suspense } from 'react';
import { StyleSheet } from 'react-native';

const Pdf = lazy(() => import('react-native-pdf'));

export interface PdfPagesProps {
  /** Of a file on the phone, as `addressOf` gives it. */
  address: string;
  /** At 1 a page is as wide as the view. Without one its text is, as nearly as the platform can tell. */
  zoom?: number;
  maxZoom: number;
  onLoad(): void;
  onError(error: Error): void;
}

/** Of a page's width. The reader doesn't tell where the text stands, but on each side so much is blank paper. */
const BLANK = 0.05;

/** The pages of a document in one continuous scroll. */
export const PdfPages = ({ address, zoom, maxZoom, onLoad, onError }: PdfPagesProps) => (
  <Suspense>
    <Pdf
      source={{ uri: address }}
      scale={zoom ?? 1}
      maxScale={maxZoom}
      fitPolicy={0}
      enablePaging={false}
      trustAllCerts={false}
      onLoadComplete={() => onLoad()}
      onError={onError}
      style={[styles.pages, zoom === undefined && styles.trimmed]}
    />
  </Suspense>
);

const styles = StyleSheet.create({
  pages: { flex: 1, backgroundColor: 'transparent' },
  trimmed: { marginHorizontal: `${(-100 * BLANK) / (1 - 2 * BLANK)}%` },
});
