import { spawn } from "node:child_process";
import { createServer } from "node:net";

import { installDependencies, whenEnded } from "./prepare.mjs";

installDependencies();

const env = { ...process.env, EXPO_OFFLINE: "1", EXPO_NO_TELEMETRY: "1", BROWSER: "none" };
const children = [];

function stop(code) {
  for (const child of children) child.kill();
  process.exit(code);
}

function start(name, args, extraEnv) {
  const child = spawn(process.execPath, args, {
    env: { ...env, ...extraEnv },
    stdio: ["ignore", "pipe", "pipe"],
  });
  const recent = [];
  for (const stream of [child.stdout, child.stderr]) {
    stream.on("data", (chunk) => {
      recent.push(chunk);
      recent.splice(0, recent.length - 50);
      if (process.argv.includes("--verbose")) process.stdout.write(chunk);
    });
  }
  child.on("exit", (code) => {
    console.error(`\nThe ${name} has stopped (${code}):\n${recent.join("")}`);
    stop(1);
  });
  children.push(child);
}

const isFree = (port) =>
  new Promise((resolve) => {
    const server = createServer();
    server.once("error", () => resolve(false));
    server.listen(port, () => server.close(() => resolve(true)));
  });

async function freePort(port) {
  while (!(await isFree(port))) port += 1;
  return port;
}

async function answer(url) {
  for (let tries = 0; tries < 600; tries += 1) {
    try {
      const response = await fetch(url);
      if (response.ok) return await response.text();
    } catch {
      // The server isn't listening yet.
    }
    await new Promise((resolve) => setTimeout(resolve, 300));
  }
  console.error(`Nothing answers at ${url}. Run "npm start -- --verbose" to see why.`);
  return stop(1);
}

whenEnded(() => stop(0));

const sandboxUrl = `http://localhost:${await freePort(Number(process.env.SANDBOX_PORT ?? 4000))}`;
const appUrl = `http://localhost:${await freePort(Number(process.env.APP_PORT ?? 8081))}`;

start("sandbox", ["node_modules/tsx/dist/cli.mjs", "sandbox/main.ts"], {
  PORT: new URL(sandboxUrl).port,
  APP_URL: appUrl,
});
start("app", ["node_modules/expo/bin/cli", "start", "--port", new URL(appUrl).port], {
  EXPO_PUBLIC_SANDBOX_URL: sandboxUrl,
});

console.log("Building the app ...");
await answer(`${sandboxUrl}/ping`);
// Expo builds the app when somebody asks for its script. Do that now, so that the first page opens
// at once.
const page = await answer(appUrl);
const script = /<script src="([^"]+)"/.exec(page)?.[1];
if (script) await answer(new URL(script.replaceAll("&amp;", "&"), appUrl));

console.log(`
  The app            ${appUrl}
  Codes and mails    ${sandboxUrl}/outbox
  Make it misbehave  ${sandboxUrl}/control

  Press Ctrl+C to stop.
`);
