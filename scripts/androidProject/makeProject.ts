import { spawnSync } from "node:child_process";
import { cpSync, mkdirSync, rmSync, symlinkSync } from "node:fs";
import { join } from "node:path";

const root = join(__dirname, "../..");
const needed = [
  "package.json",
  "app.config.ts",
  "packages/i18n/locales.ts",
  "plugins",
  "modules",
  "assets",
];

/** Generates the Android project in a folder of its own: a developer may be using `android/`. */
export function makeProject(settings: Record<string, string>) {
  const project = join(root, "build/prebuild");
  rmSync(project, { recursive: true, force: true });
  mkdirSync(project, { recursive: true });
  for (const name of needed) cpSync(join(root, name), join(project, name), { recursive: true });
  symlinkSync(join(root, "node_modules"), join(project, "node_modules"));
  prebuild(project, settings);
  return project;
}

/** Makes the Android project in this folder, or brings it up to date. */
export function prebuild(project: string, settings: Record<string, string>) {
  const expo = join(root, "node_modules/expo/bin/cli");
  const args = [expo, "prebuild", "--platform", "android", "--no-install"];
  const env = { ...process.env, EXPO_OFFLINE: "1", EXPO_NO_TELEMETRY: "1", CI: "1", ...settings };
  const { status, stdout, stderr } = spawnSync(process.execPath, args, { cwd: project, env });
  if (status !== 0) throw new Error(`No Android project was made:\n${stdout}${stderr}`);
}
