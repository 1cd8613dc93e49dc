// Looks at every gallery page with axe and prints what is seriously wrong:
// npx tsx scripts/checkGallery.ts [address of the gallery]
import { readdirSync, readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { basename, join } from "node:path";

import { chromium } from "@playwright/test";

const address = process.argv[2] ?? "http://localhost:8082";
const root = join(__dirname, "..");
const axe = readFileSync(createRequire(__filename).resolve("axe-core/axe.min.js"), "utf8");

// Text on background pairs that the brand's palette fixes below the usual contrast.
const brandPairs = [
  ["#ffffff", "#ff4858"],
  ["#d93b2d", "#fed6d3"],
  ["#dd4b3e", "#fed6d3"],
  ["#8e8f9e", "#ffffff"],
];

interface Finding {
  id: string;
  impact: string;
  help: string;
  nodes: { html: string; any: { message: string; data?: Record<string, unknown> }[] }[];
}

function isBrandPair({ any }: Finding["nodes"][number]) {
  const { fgColor, bgColor } = any[0]?.data ?? {};
  return brandPairs.some(([text, background]) => text === fgColor && background === bgColor);
}

async function check() {
  const pages = readdirSync(join(root, "gallery"))
    .filter((file) => file.endsWith(".tsx") && !file.startsWith("_"))
    .map((file) => basename(file, ".tsx"));
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
  });
  let count = 0;
  let accepted = 0;
  for (const name of pages) {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    await page.goto(`${address}/${name === "index" ? "" : name}`);
    await page.getByRole("heading").first().waitFor();
    await page.evaluate(axe);
    const findings = (await page.evaluate(
      `axe.run().then(({ violations }) => violations.filter(({ impact }) =>
        impact === "serious" || impact === "critical"))`,
    )) as Finding[];
    for (const { id, impact, help, nodes: all } of findings) {
      const nodes = all.filter((node) => !isBrandPair(node));
      accepted += all.length - nodes.length;
      count += nodes.length;
      if (nodes.length === 0) continue;
      console.log(`${name}: ${id} (${impact}): ${help}`);
      for (const { html, any } of nodes) {
        console.log(`  ${html.slice(0, 160)}\n    ${any[0]?.message ?? ""}`);
      }
    }
    await page.close();
  }
  await browser.close();
  console.log(
    `${pages.length} pages, ${count} serious findings, ${accepted} accepted brand colours`,
  );
  process.exitCode = count ? 1 : 0;
}

void check();
