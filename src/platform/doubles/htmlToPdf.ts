import { documentPath } from '../filePaths';
import type { PdfRequest } from '../htmlToPdf';
import { putFile } from './files';

/** The file holds the HTML itself. */
export async function convert({ html, fileName }: PdfRequest) {
  const filePath = documentPath(fileName);
  putFile(filePath, new TextEncoder().encode(html));
  return { filePath };
}
