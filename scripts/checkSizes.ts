import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";

import { chromium } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";

const MEGABYTE = 1_000_000;
const FIRST_LOAD_LIMIT = 0.8 * MEGABYTE;
const ANDROID_LIMIT = 14 * MEGABYTE;

/** What a visitor downloads before the search screen stands, as a host compresses it. */
async function measureFirstLoad() {
  const sandbox = await startSandbox();
  const app = await serveApp("dist/web", () => sandbox.url);
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const bodies: Promise<number>[] = [];
  page.on("response", (response) => {
    if (!response.url().startsWith(app.url) || !/\.(js|css|html)$|\/$/.test(response.url())) return;
    bodies.push(response.body().then((body) => gzipSync(body).length));
  });
  await page.goto(app.url, { waitUntil: "networkidle" });
  const sizes = await Promise.all(bodies);
  await browser.close();
  app.stop();
  await sandbox.stop();
  return sizes.reduce((sum, size) => sum + size, 0);
}

function readAndroidBundle() {
  const folder = "dist/android/_expo/static/js/android";
  const name = readdirSync(folder).find((file) => file.endsWith(".hbc"));
  if (!name) throw new Error(`No bytecode in ${folder}`);
  return readFileSync(join(folder, name));
}

function report(name: string, size: number, limit: number) {
  const isFine = size <= limit;
  const figures = `${(size / MEGABYTE).toFixed(2)} MB of at most ${(limit / MEGABYTE).toFixed(1)} MB`;
  console.log(`${name}: ${figures}${isFine ? "" : "  TOO LARGE"}`);
  if (!isFine) process.exitCode = 1;
}

async function main() {
  const bundle = readAndroidBundle();
  report("Android bytecode", bundle.length, ANDROID_LIMIT);
  if (bundle.includes("/card-service")) {
    console.log("The Android release knows a sandbox.");
    process.exitCode = 1;
  }
  report("Web, first load (gzip)", await measureFirstLoad(), FIRST_LOAD_LIMIT);
}

void main();
