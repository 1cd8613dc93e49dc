const { getDefaultConfig } = require("expo/metro-config");

const config = getDefaultConfig(__dirname);

if (process.env.TARVIK_BARE_ROUTER) {
  // What the app's start is measured against gets none of the app's own arrangements.
  config.resolver.resolveRequest = (context, name, platform) =>
    name === "./shell/firstRoutes"
      ? { type: "empty" }
      : context.resolveRequest(context, name, platform);
}

module.exports = config;
