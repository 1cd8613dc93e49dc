import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const root = join(__dirname, "..");
const FONT = "Instrument Sans (the app's font)";

interface Package {
  name?: string;
  version?: string;
  license?: string;
  /** It serves only developers, and isn't part of the app. */
  dev?: boolean;
}

function readLicences(folder: string) {
  const files = readdirSync(folder, { withFileTypes: true });
  return files
    .filter((file) => file.isFile() && /^(licen[cs]e|copying|notice)/i.test(file.name))
    .map(({ name }) => readFileSync(join(folder, name), "utf8").trim());
}

/**
 * Collects the licences of all that a build may contain. Each text stands there once, below the
 * names of all packages that have it.
 */
export function collectNotices() {
  const holders = new Map<string, string[]>();
  const add = (text: string, name: string) =>
    holders.set(text, [...(holders.get(text) ?? []), name]);

  for (const text of readLicences(join(root, "assets/fonts"))) add(text, FONT);
  // Read npm's record of what is installed here: unlike the lock file, it leaves out packages for
  // other systems.
  const list = readFileSync(join(root, "node_modules/.package-lock.json"), "utf8");
  const { packages } = JSON.parse(list) as { packages: Record<string, Package> };
  for (const [folder, { version, license, dev }] of Object.entries(packages)) {
    if (dev) continue;
    const name = `${folder.split("node_modules/").at(-1)} ${version}`;
    const texts = readLicences(join(root, folder));
    for (const text of texts) add(text, name);
    if (texts.length === 0) add(`Licence: ${license ?? "see the package"}`, name);
  }
  return [...holders]
    .map(([text, names]) => `${[...new Set(names)].join(", ")}\n\n${text}\n`)
    .join(`\n${"-".repeat(80)}\n\n`);
}

const [, script, folder = "dist"] = process.argv;
if (script?.endsWith("writeNotices.ts")) {
  writeFileSync(join(folder, "licences.txt"), collectNotices());
}
