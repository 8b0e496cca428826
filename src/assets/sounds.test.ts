import { readdirSync } from 'node:fs';
import path from 'node:path';
import { SOUNDS } from './sounds';

const tables = path.join(__dirname, '../i18n/tables');

test.each(readdirSync(tables))('every recording that %s names is packed', (file) => {
  const names = Object.values<string>(require(path.join(tables, file))).filter((text) => /_step_\d\.m(4a|p3|p4)$/.test(text));
  expect(names.filter((name) => !SOUNDS[name])).toEqual([]);
});
