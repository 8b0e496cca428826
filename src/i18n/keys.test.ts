import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { parse } from '@babel/parser';
import { type Node, traverseFast } from '@babel/types';
import englishOnly from './englishOnly.json';
import english from './tables/en.json';

const SOURCE = join(__dirname, '..');

/** Widgets and tables of widgets hold their words under these names. */
const LABELS = /^(label|title|text|placeholder|description|subtitle|action|aria-label|accessibilityLabel)$/;
const DRAWS = /^(app|components|screens)\//;

/** The same in every language. */
const NO_WORDS = /^[^a-z]*$|^(mmHg|bpm|kg|lbs|mg\/dL|SYS\/DIA|BETA|PDF|Halvora|[a-z][-+]?|[\d.]+k)$/i;

/** Only developers see these. */
const TOOLS = ['platform/simulator/MeetingWindow.tsx', 'screens/results/TriageTestHelperModal.tsx'];

function literalsOf(node: Node | null | undefined): string[] {
  if (node?.type === 'StringLiteral') return [node.value];
  if (node?.type === 'JSXExpressionContainer') return literalsOf(node.expression);
  if (node?.type === 'ConditionalExpression') return [node.consequent, node.alternate].flatMap(literalsOf);
  if (node?.type === 'LogicalExpression') return literalsOf(node.right);
  return [];
}

/** The translator takes a dot for the way into a group of texts. */
const isKey = (key: string) =>
  typeof key.split('.').reduce<unknown>((entry, name) => Object(entry)[name], english) === 'string';

/** What would stay English in the other languages, beside the texts of `englishOnly.json`, which are meant to. */
function untranslated(code: string, draws: boolean): string[] {
  const keys: string[] = [];
  const shownAsWritten: string[] = [];
  traverseFast(
    parse(code, { sourceType: 'module', plugins: ['typescript', ...(/<\/|\/>/.test(code) ? ['jsx' as const] : [])] }),
    (node) => {
      if (node.type === 'CallExpression' && node.callee.type === 'Identifier' && node.callee.name === 't') {
        keys.push(...literalsOf(node.arguments[0]));
      } else if (node.type === 'JSXText') shownAsWritten.push(node.value.trim());
      else if (node.type === 'JSXAttribute' && LABELS.test(String(node.name.name))) {
        (/^(aria|access)/.test(String(node.name.name)) ? shownAsWritten : keys).push(...literalsOf(node.value));
      } else if (
        draws &&
        node.type === 'ObjectProperty' &&
        node.key.type === 'Identifier' &&
        LABELS.test(node.key.name)
      ) {
        keys.push(...literalsOf(node.value).filter((text) => !/^(#|rgb)/.test(text)));
      }
    },
  );
  return [...keys.filter((key) => !isKey(key)), ...shownAsWritten].filter(
    (text) => !NO_WORDS.test(text) && !englishOnly.includes(text),
  );
}

test('the search finds keys, labels and bare words', () => {
  const code = `const rows = [{ label: 'Row' + n }, { label: 'No such row' }, { label: 'OK' }];
    <A aria-label="Close" title="No such title">{t(x ? 'OK' : 'No such key')} Bare 12</A>`;
  expect(untranslated(code, true).sort()).toEqual(['Bare 12', 'Close', 'No such key', 'No such row', 'No such title']);
});

test('every key and label that the source spells out is in the tables', () => {
  const files = readdirSync(SOURCE, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.tsx?$/.test(file) && !/\.test\.|^(testing|backend)\/|\/doubles\//.test(file) && !TOOLS.includes(file),
  );
  const missing = files.flatMap((file) =>
    untranslated(readFileSync(join(SOURCE, file), 'utf8'), DRAWS.test(file)).map((text) => `${file}: ${text}`),
  );
  expect([...new Set(missing)]).toEqual([]);
});
