import { execFileSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { join } from "node:path";

const root = join(__dirname, "..");
const SETTING = /\b(?:EXPO_PUBLIC|TARVIK)_[A-Z0-9_]+/g;

/** The hosting service or this project's own commands set these, so nobody has to fill them in. */
const isSetForYou = (name: string) =>
  /^EXPO_PUBLIC_(VERCEL_|SANDBOX_URL$|IS_E2E_TEST$|USE_RN_FETCH$)|^TARVIK_(GALLERY|BARE_ROUTER)$/.test(
    name,
  );

test("the example names every setting that a release reads, and no other", () => {
  const folders = ["app.config.ts", "api", "features", "packages", "plugins", "routes", "shell"];
  const options = { cwd: root, encoding: "utf8" } as const;
  const code = execFileSync("grep", ["-rhoE", "process\\.env\\.[A-Z0-9_]+", ...folders], options);
  const read = new Set(code.match(SETTING)?.filter((name) => !isSetForYou(name)));
  const example = readFileSync(join(root, ".env.example"), "utf8");
  const named = example.match(/^[A-Z0-9_]+(?==)/gm) ?? [];
  expect([...named].sort()).toEqual([...read].sort());
});
