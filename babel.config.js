module.exports = (api) => {
  api.cache(true);
  return {
    presets: ["babel-preset-expo"],
    // The bundler splits code at import(); the tests' runtime can only require it.
    env: { test: { plugins: ["@babel/plugin-transform-dynamic-import"] } },
  };
};
