const { mkdirSync, writeFileSync } = require("node:fs");
const { createRequire } = require("node:module");
const { dirname, join } = require("node:path");

const { require: requireTypeScript } = require("tsx/cjs/api");

// This finds the same copy of the tool that the styles' library uses.
const requireThere = createRequire(require.resolve("twrnc"));
const resolveConfig = requireThere("tailwindcss/resolveConfig");

const file = join(__dirname, "..", "node_modules", ".cache", "tarvik", "resolveTheme.js");

/**
 * Computes the theme while a release is built. Otherwise a slow phone would take a tenth of a
 * second for it at each start, and the app would contain the tool for it. Returns the path of a
 * file that takes the tool's place.
 */
exports.writeTheme = function writeTheme() {
  const { tokens } = requireTypeScript("../packages/theme/tokens.ts", __filename);
  // Many utilities have the same values, such as the whole palette. Write these only once.
  const shared = new Map();
  const entries = Object.entries(resolveConfig(tokens).theme).map(([utility, values]) => {
    const text = JSON.stringify(values);
    if (!shared.has(text)) shared.set(text, `v${shared.size}`);
    return `${JSON.stringify(utility)}: ${shared.get(text)}`;
  });
  const values = [...shared].map(([text, name]) => `const ${name} = ${text};`);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(
    file,
    `${values.join("\n")}
const theme = { ${entries.join(", ")} };
module.exports = (config) => ({ ...config, theme });
`,
  );
  return file;
};
