const { readFileSync } = require("node:fs");
const { dirname, join } = require("node:path");

const FILE = /expo-router[\\/]build[\\/]fork[\\/]getStateFromPath\.js$/;

const router = dirname(require.resolve("expo-router/package.json"));
const source = readFileSync(join(router, "build/fork/getStateFromPath.js"), "utf8");
if (!source.includes("= [options, prepareConfigResources(options, previousSegments)];")) {
  throw new Error("The router looks addresses up in another way by now.");
}

/**
 * For each step the router sorts its table of all addresses anew, which holds a slow phone up for a
 * twentieth of a second. Only groups of routes, "(name)", make the order depend on the step before.
 */
module.exports = ({ template }) => ({
  name: "remember-routes",
  visitor: {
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
