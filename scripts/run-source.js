const { readFileSync } = require('node:fs');
const path = require('node:path');
const { transform } = require('sucrase');

const ROOT = path.join(__dirname, '..');

const readSource = (file) => readFileSync(path.resolve(ROOT, file), 'utf8');

/**
 * Runs one file of the app in Node and gives its exports, so that builds and checks learn from the code itself what it
 * needs. `imports` holds what stands in for each module that the file imports, `env` its `process.env`.
 */
function runSource(file, { imports = {}, env = {} } = {}) {
  const { code } = transform(readSource(file), { transforms: ['typescript', 'jsx', 'imports'] });
  const importOf = (name) => {
    if (name in imports) return imports[name];
    throw new Error(`${file} is also run by the build, which can't import ${name} for it.`);
  };
  const exports = {};
  new Function('exports', 'require', 'process', code)(exports, importOf, { env });
  return exports;
}

module.exports = { ROOT, readSource, runSource };
