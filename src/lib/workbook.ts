/** Null leaves the cell empty. */
export type Cell = string | number | null;

export interface Sheet {
  name: string;
  rows: Cell[][];
  /** Such as "A1:D1". */
  merges: string[];
  /** Counted from 1, as a spreadsheet does. */
  boldRows: number[];
  /** In characters, for 26 columns at most. */
  widths: number[];
}

const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
const SCHEMAS = 'http://schemas.openxmlformats.org';
const MAIN = `${SCHEMAS}/spreadsheetml/2006/main`;
const RELATIONS = `${SCHEMAS}/officeDocument/2006/relationships`;

/** XML has no way of writing control characters. */
const escaped = (text: string) =>
  text.replace(/[&<>"]|[^\t\n -\ufffd]/g, (sign) => (sign < ' ' || sign > '\ufffd' ? '' : `&#${sign.charCodeAt(0)};`));

export const columnName = (index: number) => String.fromCharCode(65 + index);

const each = <T>(items: T[], write: (item: T, number: number) => string) =>
  items.map((item, index) => write(item, index + 1)).join('');

/** A text is always written as a text: nothing in it becomes a formula. */
function cellXml(cell: Cell, place: string, style: number) {
  if (cell === null || cell === '') return '';
  const start = `<c r="${place}" s="${style}"`;
  if (typeof cell === 'number') return `${start}><v>${cell}</v></c>`;
  return `${start} t="inlineStr"><is><t>${escaped(cell)}</t></is></c>`;
}

function sheetXml({ rows, merges, boldRows, widths }: Sheet) {
  const columns = each(widths, (width, at) => `<col min="${at}" max="${at}" width="${width}" customWidth="1"/>`);
  const data = each(rows, (cells, row) => {
    const style = boldRows.includes(row) ? 2 : 1;
    return `<row r="${row}">${each(cells, (cell, at) => cellXml(cell, `${columnName(at - 1)}${row}`, style))}</row>`;
  });
  const merged = merges.length
    ? `<mergeCells>${each(merges, (range) => `<mergeCell ref="${range}"/>`)}</mergeCells>`
    : '';
  // On paper all columns stand on one page.
  return [
    `<worksheet xmlns="${MAIN}"><sheetPr><pageSetUpPr fitToPage="1"/></sheetPr><cols>${columns}</cols>`,
    `<sheetData>${data}</sheetData>${merged}<pageSetup fitToHeight="0"/></worksheet>`,
  ].join('');
}

const font = (bold: string) => `<font>${bold}<sz val="11"/><name val="Calibri"/></font>`;
const flushLeft = (fontId: number) =>
  `<xf fontId="${fontId}" applyFont="1" applyAlignment="1"><alignment horizontal="left"/></xf>`;

const STYLES = [
  `<styleSheet xmlns="${MAIN}"><fonts>${font('')}${font('<b/>')}</fonts>`,
  '<fills><fill><patternFill patternType="none"/></fill><fill><patternFill patternType="gray125"/></fill></fills>',
  '<borders><border/></borders><cellStyleXfs><xf/></cellStyleXfs>',
  `<cellXfs><xf/>${flushLeft(0)}${flushLeft(1)}</cellXfs></styleSheet>`,
].join('');

const relations = (targets: { kind: string; path: string }[]) =>
  `<Relationships xmlns="${SCHEMAS}/package/2006/relationships">${each(
    targets,
    ({ kind, path }, id) => `<Relationship Id="rId${id}" Type="${RELATIONS}/${kind}" Target="${path}"/>`,
  )}</Relationships>`;

/** The bytes of an xlsx file. It needs neither workers nor blobs, which the phones' script engine lacks. */
export async function writeWorkbook(sheets: Sheet[]) {
  const { strToU8, zipSync } = await import('fflate');
  const parts = [
    ...sheets.map((sheet, index) => ({
      kind: 'worksheet',
      path: `worksheets/sheet${index + 1}.xml`,
      xml: sheetXml(sheet),
    })),
    { kind: 'styles', path: 'styles.xml', xml: STYLES },
  ];
  const types = each(
    [{ kind: 'sheet.main', path: 'workbook.xml' }, ...parts],
    ({ kind, path }) =>
      `<Override PartName="/xl/${path}" ContentType="application/vnd.openxmlformats-officedocument.spreadsheetml.${kind}+xml"/>`,
  );
  const names = each(sheets, ({ name }, id) => `<sheet name="${escaped(name)}" sheetId="${id}" r:id="rId${id}"/>`);
  const files = {
    '[Content_Types].xml': `<Types xmlns="${SCHEMAS}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>${types}</Types>`,
    '_rels/.rels': relations([{ kind: 'officeDocument', path: 'xl/workbook.xml' }]),
    'xl/workbook.xml': `<workbook xmlns="${MAIN}" xmlns:r="${RELATIONS}"><sheets>${names}</sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relations(parts),
    ...Object.fromEntries(parts.map(({ path, xml }) => [`xl/${path}`, xml])),
  };
  return zipSync(Object.fromEntries(Object.entries(files).map(([path, xml]) => [path, strToU8(HEAD + xml)])));
}
