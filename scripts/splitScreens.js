const { readFileSync } = require("node:fs");
const Module = require("node:module");
const { dirname, join } = require("node:path");

/** Fewer screens than that bring a shared module along themselves. */
const MANY = 12;

const marker = "function extractCommonChunk(chunks, graph, options) {";

/**
 * Expo sends whatever any two screens share along with the first one, which so gets slower with
 * every feature. Here only what many screens share goes there. A module that arrives twice is
 * defined once.
 */
exports.splitScreens = function splitScreens() {
  const folder = dirname(require.resolve("@expo/metro-config/package.json"));
  const file = join(folder, "build/serializer/serializeChunks.js");
  const source = readFileSync(file, "utf8");
  if (!source.includes(marker)) throw new Error("Expo divides bundles in another way by now.");

  const changed = new Module(file, module);
  changed.filename = file;
  changed.paths = Module._nodeModulePaths(dirname(file));
  changed._compile(
    source.replace(
      marker,
      `${marker}
    const users = new Map();
    for (const chunk of chunks) {
      if (chunk.sealed || !chunk.isAsync) continue;
      for (const dep of chunk.deps) users.set(dep, (users.get(dep) ?? 0) + 1);
    }
    const shared = [...users].filter(([, count]) => count >= ${MANY}).map(([dep]) => dep);
    if (!shared.length) return undefined;
    return new Chunk("/__common.js", new Set(shared), graph, options, false, true);
`,
    ),
    file,
  );
  Object.assign(require(file), changed.exports);
};
