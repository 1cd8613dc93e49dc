const { readFileSync } = require("node:fs");
const { join } = require("node:path");

const { getDefaultConfig } = require("expo/metro-config");

const config = getDefaultConfig(__dirname);

// Bundles hold the app's configuration, and the cache overlooks its changes.
config.cacheVersion = readFileSync(join(__dirname, "app.config.ts"), "utf8");

if (process.env.TARVIK_BARE_ROUTER) {
  // What the app's start is measured against gets none of the app's own arrangements.
  config.resolver.resolveRequest = (context, name, platform) =>
    name === "./shell/firstRoutes"
      ? { type: "empty" }
      : context.resolveRequest(context, name, platform);
} else {
  // A module runs when it is first used: the first screen needs about half of those it imports.
  config.transformer.getTransformOptions = async (_entryPoints, { dev, platform }) => {
    const isWebRelease = !dev && platform === "web";
    return {
      transform: { experimentalImportSupport: !isWebRelease, inlineRequires: isWebRelease },
    };
  };
}

module.exports = config;
