import { cachePath } from '../filePaths';
import type { PdfRequest } from '../htmlToPdf';
import { putFile } from './files';

/** The file holds the HTML itself. */
export async function convert({ html, fileName }: PdfRequest) {
  const filePath = cachePath(`Documents/${fileName}.pdf`);
  putFile(filePath, new TextEncoder().encode(html));
  return { filePath };
}
