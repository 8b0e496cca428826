import { useEffect, useEffectEvent } from 'react';
import { Text } from 'react-native';
import type { PdfPagesProps } from '../pdf';
import { contentOf } from './files';

/** The address in place of the pages. A file that doesn't begin as a PDF fails. */
export function PdfPages({ address, onLoad, onError }: PdfPagesProps) {
  const report = useEffectEvent((isPdf: boolean) => (isPdf ? onLoad(1) : onError(new Error('Invalid PDF structure'))));
  useEffect(() => report(Buffer.from(contentOf(address)).toString('latin1').startsWith('%PDF')), [address]);
  return <Text>{address}</Text>;
}
