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

/** What a name stands for in its file: a constant, or each element of the list that it is taken from. */
type Names = Map<string, Node[]>;

function namesIn(file: Node) {
  const names: Names = new Map();
  const add = (name: string, node: Node) => names.set(name, [...(names.get(name) ?? []), node]);
  traverseFast(file, (node) => {
    if (node.type === 'VariableDeclarator' && node.id.type === 'Identifier' && node.init) add(node.id.name, node.init);
    if (node.type !== 'CallExpression' || node.callee.type !== 'MemberExpression') return;
    const [visit] = node.arguments;
    const [element] = visit?.type === 'ArrowFunctionExpression' ? visit.params : [];
    if (element?.type === 'Identifier') add(element.name, { ...node.callee, computed: true });
  });
  return names;
}

/** All that an expression may come to, as far as its file spells it out. */
function valuesOf(node: Node | null | undefined, names: Names, depth = 0): Node[] {
  const values = (...nodes: (Node | null | undefined)[]) => nodes.flatMap((inner) => valuesOf(inner, names, depth + 1));
  if (!node || depth > 9) return [];
  switch (node.type) {
    case 'JSXExpressionContainer':
    case 'TSAsExpression':
    case 'TSSatisfiesExpression':
      return values(node.expression);
    case 'ConditionalExpression':
      return values(node.consequent, node.alternate);
    case 'LogicalExpression':
      return values(node.left, node.right);
    case 'Identifier':
      return values(...(names.get(node.name) ?? []));
    case 'MemberExpression': {
      const { computed, property } = node;
      const wanted = !computed && property.type === 'Identifier' ? property.name : null;
      return values(node.object).flatMap((table) => {
        if (table.type === 'ArrayExpression') return computed ? values(...table.elements) : [];
        if (table.type !== 'ObjectExpression') return [];
        const rows = table.properties.filter((row) => row.type === 'ObjectProperty');
        const isWanted = (key: Node) => !wanted || (key.type === 'Identifier' && key.name === wanted);
        return values(...rows.filter(({ key }) => isWanted(key)).map(({ value }) => value));
      });
    }
    default:
      return [node];
  }
}

/** The translator takes a dot for the way into a group of texts. */
const isKey = (key: string) =>
  typeof key.split('.').reduce<unknown>((entry, name) => Object(entry)[name], english) === 'string';

/** What would stay English in the other languages, beside the texts of `englishOnly.json`, which are meant to. */
function untranslated(code: string, draws: boolean): string[] {
  const keys: string[] = [];
  const shownAsWritten: string[] = [];
  const plugins = ['typescript' as const, ...(/<\/|\/>/.test(code) ? ['jsx' as const] : [])];
  const file = parse(code, { sourceType: 'module', plugins });
  const names = namesIn(file);
  const literalsOf = (node: Node | null | undefined) =>
    valuesOf(node, names).flatMap((value) => (value.type === 'StringLiteral' ? [value.value] : []));
  traverseFast(file, (node) => {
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
      keys.push(...literalsOf(node.value).filter((text) => !/^(#|rgb|[A-Z]+_)/.test(text)));
    }
  });
  return [...keys.filter((key) => !isKey(key)), ...shownAsWritten].filter(
    (text) => !NO_WORDS.test(text) && !englishOnly.includes(text),
  );
}

test('the search finds keys, labels and bare words', () => {
  const code = `const rows = [{ label: 'Row' + n }, { label: 'No such row' }, { label: 'OK' }];
    const WORDS: Record<Kind, string> = { a: 'OK', b: 'No such word.' };
    const MEALS = ['No such meal', 'Lunch'];
    <A aria-label="Close" title="No such title">{t(x ? 'OK' : 'No such key')} Bare 12 {t(WORDS[kind])}</A>;
    MEALS.map((meal) => t(meal));`;
  expect(untranslated(code, true).sort()).toEqual([
    'Bare 12',
    'Close',
    'No such key',
    'No such meal',
    'No such row',
    'No such title',
    'No such word.',
  ]);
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
