import { execFileSync } from "node:child_process";
import { join } from "node:path";

const root = join(__dirname, "..");

test("the open app doesn't watch what builds and tests write, but all that it consists of", () => {
  const script = 'console.log(require("./metro.config").resolver.blockList.join("\\n"))';
  const printed = execFileSync(process.execPath, ["-e", script], { cwd: root, encoding: "utf8" });
  const patterns = printed.match(/^\/.+(?=\/$)/gm)!.map((text) => new RegExp(text.slice(1)));
  const folders = ["android", "build", "dist", "test-results", "features", "node_modules/a/build"];
  const watched = folders.filter((name) => !patterns.some((each) => each.test(join(root, name))));
  expect(watched).toEqual(["features", "node_modules/a/build"]);
});
