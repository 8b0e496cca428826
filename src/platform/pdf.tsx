import { lazy, Suspense } from 'react';
import { StyleSheet } from 'react-native';

const Pdf = lazy(() => import('react-native-pdf'));

export interface PdfPagesProps {
  /** Of a file on the phone, as `addressOf` gives it. */
  address: string;
  /** At 1 a page is as wide as the view. */
  zoom: number;
  maxZoom: number;
  onLoad(): void;
  onError(error: Error): void;
}

/** The pages of a document in one continuous scroll. */
export const PdfPages = ({ address, zoom, maxZoom, onLoad, onError }: PdfPagesProps) => (
  <Suspense>
    <Pdf
      source={{ uri: address }}
      scale={zoom}
      maxScale={maxZoom}
      fitPolicy={0}
      enablePaging={false}
      trustAllCerts={false}
      onLoadComplete={() => onLoad()}
      onError={onError}
      style={styles.pages}
    />
  </Suspense>
);

const styles = StyleSheet.create({ pages: { flex: 1, backgroundColor: 'transparent' } });
