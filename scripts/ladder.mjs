// The ladder of `src/`: a folder imports only itself and those below it, types included. Names every import that points up.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';

/** From the roof to the ground. */
const LADDER = [
  'app',
  'screens',
  'features',
  'measurement',
  'devices',
  'auth',
  'navigation',
  'api',
  'components',
  'vitals',
  'analytics',
  'store',
  'i18n',
  'lib',
  'platform',
  'backend',
  'assets',
];

const source = process.argv[2] ?? 'src';
const folderOf = (path) => path.split(sep)[0];
const isProductFile = (path) => /\.tsx?$/.test(path) && !/\.test\.tsx?$/.test(path) && folderOf(path) !== 'testing';

/** Every quoted path counts, so `require`, `import()` and `declare module` are seen too. */
function importsOf(file) {
  const paths = readFileSync(join(source, file), 'utf8').matchAll(/['`](#\/|\.\.\/)([^'`\s]+)['`]/g);
  return [...paths].map(([, start, rest]) =>
    start === '#/' ? join(rest) : relative(source, join(source, dirname(file), start, rest)),
  );
}

function complaintsAbout(file) {
  const rung = LADDER.indexOf(folderOf(file));
  if (rung < 0) return [`${file} lies in no folder of the ladder`];
  return [...new Set(importsOf(file))]
    .filter((target) => !target.endsWith('app.json'))
    .filter((target) => LADDER.indexOf(folderOf(target)) < rung)
    .map((target) => `${file} imports ${target}, which is not below it`);
}

const complaints = readdirSync(source, { recursive: true }).filter(isProductFile).flatMap(complaintsAbout);
for (const complaint of complaints) console.error(complaint);
process.exit(complaints.length === 0 ? 0 : 1);
