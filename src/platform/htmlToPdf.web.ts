import { documentPath } from './filePaths';
import { writeFile } from './files';
import type { PdfRequest } from './htmlToPdf';

const POINTS_PER_PIXEL = 0.75;
const MARGIN = 38;

const padding = (points: number) => ({
  paddingLeft: () => points,
  paddingRight: () => points,
  paddingTop: () => points,
  paddingBottom: () => points,
});

const lines = (width: number) => ({
  hLineWidth: () => width,
  vLineWidth: () => width,
  hLineColor: () => '#ccc',
  vLineColor: () => '#ccc',
});

const TABLE_LAYOUTS = {
  columns: { ...lines(0), ...padding(2), paddingLeft: () => 0 },
  box: { ...lines(0.75), ...padding(11) },
};

/** The writer gives up on a table that is empty or has a short row. */
function evenOut(table: HTMLTableElement) {
  const columns = Math.max(0, ...[...table.rows].map(({ cells }) => cells.length));
  if (columns === 0) table.remove();
  for (const row of table.rows) while (row.cells.length < columns) row.insertCell();
}

/** Tells the writer what it can't read from styles. A parsed document is inert: it runs and loads nothing. */
function bodyOf(html: string, width: number) {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  const tell = (element: Element, facts: object) => element.setAttribute('data-pdfmake', JSON.stringify(facts));
  body.querySelectorAll('table').forEach(evenOut);
  for (const table of body.querySelectorAll<HTMLTableElement>('table.columns, table.box')) {
    const widths = [...table.rows[0].cells].map(({ style }, index, { length }) =>
      index + 1 < length ? style.width : '*',
    );
    tell(table, { layout: table.className, widths });
  }
  for (const heading of body.querySelectorAll('h2')) tell(heading, { headlineLevel: 2 });
  for (const rule of body.querySelectorAll('hr')) {
    const { height, backgroundColor } = rule.style;
    const color = `#${backgroundColor
      .match(/\d+/g)
      ?.map((part) => Number(part).toString(16).padStart(2, '0'))
      .join('')}`;
    tell(rule, { width, color, thickness: Number.parseFloat(height) * POINTS_PER_PIXEL, margin: [0, 9, 0, 9] });
    rule.removeAttribute('style');
  }
  return body.innerHTML;
}

interface PlacedNode {
  headlineLevel?: number;
  startPosition: { verticalRatio: number };
}

/** A heading at the foot of a page would stand without its section. */
const pageBreakBefore = ({ headlineLevel, startPosition }: PlacedNode) =>
  headlineLevel === 2 && startPosition.verticalRatio > 0.9;

/** A browser prints only through its dialogue, so here a library writes the file. */
export async function convert({ html, fileName, width, height }: PdfRequest) {
  const [{ default: writer }, { default: fonts }, { default: contentOf }] = await Promise.all([
    import('pdfmake/build/pdfmake.min.js'),
    import('pdfmake/build/vfs_fonts.js'),
    import('html-to-pdfmake'),
  ]);
  writer.addVirtualFileSystem(fonts);
  writer.addTableLayouts(TABLE_LAYOUTS);
  writer.setUrlAccessPolicy(() => false);
  const document = writer.createPdf({
    info: { title: fileName },
    pageSize: { width, height },
    pageMargins: MARGIN,
    defaultStyle: { fontSize: 9, color: '#2D3238' },
    content: contentOf(bodyOf(html, width - 2 * MARGIN)),
    pageBreakBefore,
  });
  const filePath = documentPath(fileName);
  await writeFile(filePath, new Uint8Array(await document.getBuffer()));
  return { filePath };
}
