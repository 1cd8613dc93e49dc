const { readFileSync } = require("node:fs");
const Module = require("node:module");
const { dirname, join } = require("node:path");

/** A module that at least so many screens share is loaded at the start. */
const MANY = 12;

const marker = "function extractCommonChunk(chunks, graph, options) {";

/**
 * Changes how Expo divides the web build into files. By itself, Expo loads everything that any two
 * screens share at the start, so that each new feature makes the first screen slower. With this,
 * only modules that many screens share are loaded at the start. The others are in the file of each
 * screen that needs them. If a module arrives twice, the second copy is ignored.
 */
exports.splitScreens = function splitScreens() {
  const folder = dirname(require.resolve("@expo/metro-config/package.json"));
  const file = join(folder, "build/serializer/serializeChunks.js");
  const source = readFileSync(file, "utf8");
  if (!source.includes(marker)) throw new Error("Expo divides bundles in another way by now.");

  const changed = new Module(file, module);
  changed.divide = divide;
  changed.filename = file;
  changed.paths = Module._nodeModulePaths(dirname(file));
  changed._compile(
    source.replace(
      marker,
      `${marker}
    return module.divide(chunks, graph, (name, deps, properties) =>
      Object.assign(new Chunk(name, new Set(deps), graph, options), properties));
`,
    ),
    file,
  );
  Object.assign(require(file), changed.exports);
};

/** This module and what it needs get a file of their own, which is loaded before the app's. */
const FIRST = /[\\/]shell[\\/]firstSight\.web\.ts$/;
/**
 * The page stands still while the browser reads a script, so the app comes in several short ones.
 */
const PARTS = 3;

/** Returns the module and all modules that it needs, except those that it loads on demand. */
function withNeeded(module, graph) {
  const needed = new Set([module]);
  for (const { dependencies } of needed) {
    for (const { absolutePath, data } of dependencies.values()) {
      const found = !data.data.asyncType && graph.dependencies.get(absolutePath);
      if (found) needed.add(found);
    }
  }
  return needed;
}

const sizeOf = ({ output }) => output[0].data.code.length;

/**
 * Moves modules from the screens' files to those loaded at the start. Returns the very first one.
 */
function divide(chunks, graph, create) {
  const open = [...chunks].filter(({ sealed }) => !sealed);
  const users = new Map();
  for (const { isAsync, deps } of open) {
    if (isAsync) for (const dep of deps) users.set(dep, (users.get(dep) ?? 0) + 1);
  }
  const shared = [...users].filter(([, count]) => count >= MANY).map(([dep]) => dep);
  const first = [...graph.dependencies.values()].find(({ path }) => FIRST.test(path));
  if (!first) return shared.length ? create("/__common.js", shared, { isVendor: true }) : undefined;

  const take = (deps) => {
    for (const chunk of open) for (const dep of deps) chunk.deps.delete(dep);
    return deps;
  };
  const firstChunk = create(first.path, take(withNeeded(first, graph)));

  const entry = open.find(({ isAsync }) => !isAsync);
  const app = [...entry.deps, ...shared].filter((dep) => !entry.entries.has(dep));
  const limit = app.reduce((sum, dep) => sum + sizeOf(dep), 0) / PARTS;
  take(app);
  for (let part = 1; part <= PARTS; part += 1) {
    const deps = [];
    for (let size = 0; app.length > 0 && (size < limit || part === PARTS);) {
      size += sizeOf(app[0]);
      deps.push(app.shift());
    }
    const chunk = create(`/__part${part}.js`, deps, { isVendor: true });
    chunk.requiredChunks.add(firstChunk);
    entry.requiredChunks.add(chunk);
    chunks.add(chunk);
  }
  return firstChunk;
}
