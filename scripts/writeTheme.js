const { mkdirSync, writeFileSync } = require("node:fs");
const { createRequire } = require("node:module");
const { dirname, join } = require("node:path");

const { require: requireTypeScript } = require("tsx/cjs/api");

// The very one that the styles' library would ask.
const requireThere = createRequire(require.resolve("twrnc"));
const resolveConfig = requireThere("tailwindcss/resolveConfig");

const file = join(__dirname, "..", "node_modules", ".cache", "tarvik", "resolveTheme.js");

/**
 * Works the theme out while a release is built: to do so at each start takes a slow phone a tenth of
 * a second, and brings the tool along that does it. Returns what stands in for that tool.
 */
exports.writeTheme = function writeTheme() {
  const { tokens } = requireTypeScript("../packages/theme/tokens.ts", __filename);
  // Many utilities share their values, such as the whole palette.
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
