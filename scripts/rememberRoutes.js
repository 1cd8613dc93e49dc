const { readFileSync } = require("node:fs");
const { dirname, join } = require("node:path");

const FILE = /expo-router[\\/]build[\\/]fork[\\/]getStateFromPath\.js$/;

const HISTORY = /expo-router[\\/]build[\\/]fork[\\/]createMemoryHistory\.js$/;

const router = dirname(require.resolve("expo-router/package.json"));
const source = readFileSync(join(router, "build/fork/getStateFromPath.js"), "utf8");
if (!source.includes("= [options, prepareConfigResources(options, previousSegments)];")) {
  throw new Error("The router looks addresses up in another way by now.");
}
const history = readFileSync(join(router, "build/fork/createMemoryHistory.js"), "utf8");
if (history.split(" listener();").length !== 2 || !history.includes("let index = 0;")) {
  throw new Error("The router follows the browser's history in another way by now.");
}

/**
 * For each step the router sorts its table of all addresses anew, which holds a slow phone up for a
 * twentieth of a second. Only groups of routes, "(name)", make the order depend on the step before.
 *
 * After the browser's own Back it also takes the page that was left for the current one, and keeps
 * later addresses under that: the next Back would build its page anew, with each list at its top.
 */
module.exports = ({ template }) => ({
  name: "remember-routes",
  visitor: {
    ExpressionStatement(path, { filename = "" }) {
      if (!HISTORY.test(filename) || path.getSource() !== "listener();") return;
      path.insertBefore(template.statement.ast("index = history.index;"));
    },
    FunctionDeclaration({ node }, { filename = "" }) {
      if (node.id?.name !== "getConfigResources" || !FILE.test(filename)) return;
      node.body = template.statement.ast(`{
        if (!options) return prepareConfigResources(options, previousSegments);
        const tables = (getConfigResources.known ??= new WeakMap());
        if (!tables.has(options)) tables.set(options, new Map());
        const known = tables.get(options);
        const groups = previousSegments.map((name) => (name.startsWith("(") ? name : "")).join("/");
        const key = groups.replace(/\\/+$/, "");
        if (!known.has(key)) known.set(key, prepareConfigResources(options, previousSegments));
        return known.get(key);
      }`);
    },
  },
});
