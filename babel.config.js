module.exports = (api) => {
  const isWebRelease = api.caller((caller) => caller?.platform === "web" && caller.isDev === false);
  return {
    presets: ["babel-preset-expo"],
    plugins: isWebRelease ? ["./scripts/directImports"] : [],
    // The router imports all of React Native. Run only the parts that it uses.
    overrides: isWebRelease
      ? [
          {
            test: /react-native-web\/dist\/index\.js$/,
            plugins: [["@babel/plugin-transform-modules-commonjs", { lazy: () => true }]],
          },
        ]
      : [],
    // The bundler splits code at import(); the tests' runtime can only require it.
    env: { test: { plugins: ["@babel/plugin-transform-dynamic-import"] } },
  };
};
