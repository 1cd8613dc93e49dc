module.exports = (api) => {
  const isWebRelease = api.caller((caller) => caller?.platform === "web" && caller.isDev === false);
  return {
    presets: ["babel-preset-expo"],
    plugins: isWebRelease ? ["./scripts/directImports"] : [],
    // The bundler splits code at import(); the tests' runtime can only require it.
    env: { test: { plugins: ["@babel/plugin-transform-dynamic-import"] } },
  };
};
