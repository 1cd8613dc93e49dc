// Checks every page of the running gallery with axe, and prints what makes it hard to use:
// npx tsx scripts/checkGallery.ts [address of the gallery]
import { readdirSync } from "node:fs";
import { basename, join } from "node:path";

import { findAccessFaults } from "./findAccessFaults";
import { openBrowser } from "./openBrowser";

const address = process.argv[2] ?? "http://localhost:8082";
const root = join(__dirname, "..");

async function check() {
  const pages = readdirSync(join(root, "gallery"))
    .filter((file) => file.endsWith(".tsx") && !file.startsWith("_"))
    .map((file) => basename(file, ".tsx"));
  const browser = await openBrowser();
  let count = 0;
  let allAccepted = 0;
  for (const name of pages) {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    await page.goto(`${address}/${name === "index" ? "" : name}`);
    await page.getByRole("heading").first().waitFor();
    const { faults, accepted } = await findAccessFaults(page);
    for (const fault of faults) console.log(`${name}: ${fault}`);
    count += faults.length;
    allAccepted += accepted;
    await page.close();
  }
  await browser.close();
  console.log(
    `${pages.length} pages, ${count} serious findings, ${allAccepted} accepted brand colours`,
  );
  process.exitCode = count ? 1 : 0;
}

void check();
