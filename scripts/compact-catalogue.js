/**
 * A Babel plugin for a file of nothing but exported texts. The bundler gives each export a getter and repeats its name,
 * which for the usage events comes to 170 kB that must run before the app can start.
 */
module.exports = ({ template, types }) => ({
  visitor: {
    Program(program) {
      const entries = program.get('body').map((statement) => {
        const [only, ...others] = statement.node.declaration?.declarations ?? [];
        if (!types.isStringLiteral(only?.init) || others.length > 0) {
          throw statement.buildCodeFrameError("Only `export const NAME = 'text'` can stand in this file.");
        }
        return [only.id.name, only.init.value];
      });
      const ownNames = entries.filter(([name, text]) => name === text).map(([name]) => name);
      const others = Object.fromEntries(entries.filter(([name, text]) => name !== text));
      program.node.body = template.statements.ast`
        Object.defineProperty(exports, '__esModule', { value: true });
        for (const name of ${types.stringLiteral(ownNames.join())}.split(',')) exports[name] = name;
        Object.assign(exports, ${types.valueToNode(others)});
      `;
    },
  },
});
