import { documentPath } from './filePaths';
import { moveFile } from './files';

export interface PdfRequest {
  /**
   * Browsers follow inline styles only, and draw two kinds of table: `class="columns"` without lines, and `class="box"`
   * with a frame.
   */
  html: string;
  /** Without its extension. */
  fileName: string;
  base64: false;
  /** Of a page, in points. */
  width: number;
  height: number;
}

/** Writes a document as a PDF file among the caches. */
export async function convert({ html, fileName, base64, width, height }: PdfRequest) {
  const { printToFileAsync } = await import('expo-print');
  // iOS takes the margins from here, Android from the document. Both choose the file's name themselves.
  const margins = { top: 30, bottom: 30, left: 0, right: 0 };
  const { uri } = await printToFileAsync({ html, base64, width, height, margins });
  const filePath = documentPath(fileName);
  await moveFile(uri, filePath);
  return { filePath };
}
