import { strFromU8, unzipSync } from 'fflate';

const matches = (text: string, pattern: RegExp) => [...text.matchAll(pattern)];
const plain = (text: string) => text.replace(/&#(\d+);/g, (_, code) => String.fromCharCode(Number(code)));

/** The sheets of an xlsx file by their names: the rows with null for an empty cell, and the merged ranges. */
export function readWorkbook(bytes: Uint8Array) {
  const files = unzipSync(bytes);
  const sheet = (id: string) => {
    const xml = strFromU8(files[`xl/worksheets/sheet${id}.xml`]);
    const rows = matches(xml, /<row .*?<\/row>/g).map(([row]) => {
      const cells: (string | number)[] = [];
      for (const [, column, number, text] of matches(row, /<c r="([A-Z])[^>]*>(?:<v>(.*?)<|<is><t>(.*?)<)/g)) {
        cells[column.charCodeAt(0) - 65] = text === undefined ? Number(number) : plain(text);
      }
      return Array.from(cells, (cell) => cell ?? null);
    });
    return { rows, merges: matches(xml, /<mergeCell ref="(.*?)"/g).map(([, range]) => range) };
  };
  const names = matches(strFromU8(files['xl/workbook.xml']), /<sheet name="(.*?)" sheetId="(\d+)"/g);
  return Object.fromEntries(names.map(([, name, id]) => [name, sheet(id)]));
}
