// "npm run measure" runs all measures one after the other and prints a table for the README. It
// needs the builds that "npm test" leaves, and a machine that does nothing else.
import { spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { join } from "node:path";

import { installBrowser, installDependencies, root } from "./prepare.mjs";

installDependencies();
const env = { ...process.env, CHROMIUM_PATH: installBrowser(), EXPO_OFFLINE: "1", CI: "1" };

const measures = [
  ["Sizes", "measure:sizes"],
  ["Opened cold", "measure:start"],
  ["From a press to what it opens", "measure:presses"],
  ["The map", "measure:map"],
  ["The kiosk", "measure:kiosk"],
  ["The sandbox's search", "measure:sandbox"],
];

function run(name) {
  return new Promise((resolve) => {
    const output = [];
    const child = spawn("npm", ["run", "--silent", name], { cwd: root, env });
    child.stdout.on("data", (chunk) => output.push(chunk));
    child.stderr.pipe(process.stderr);
    child.on("close", (code) => {
      const lines = Buffer.concat(output).toString().trim().split("\n").filter(Boolean);
      resolve({ isFine: code === 0, lines });
    });
  });
}

if (!existsSync(join(root, "dist/web"))) {
  console.error('There is no build yet: run "npm test" once.');
  process.exit(1);
}
const rows = [];
for (const [name, script] of measures) {
  console.error(`${name} ...`);
  const { isFine, lines } = await run(script);
  rows.push(`| ${name} | ${lines.join("<br>")} | ${isFine ? "✓" : "✗"} |`);
  if (!isFine) process.exitCode = 1;
}
console.log(["| measure | figures | kept |", "| --- | --- | --- |", ...rows].join("\n"));
