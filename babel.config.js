/** Jest can't load modules on demand: this mark has the module plugin turn import() into a require behind a promise. */
const importOnDemandAsRequire = () => ({
  pre(file) {
    file.set('@babel/plugin-proposal-dynamic-import', '7.0.0');
  },
});

const isEventCatalogue = (file = '') => /src[\\/]analytics[\\/]events\.ts$/.test(file);

module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    env: { test: { plugins: [importOnDemandAsRequire] } },
    overrides: [{ test: isEventCatalogue, plugins: ['./scripts/compact-catalogue.js'] }],
  };
};
