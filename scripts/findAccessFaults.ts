import { readFileSync } from "node:fs";
import { createRequire } from "node:module";

import type { Page } from "@playwright/test";

const axe = readFileSync(createRequire(__filename).resolve("axe-core/axe.min.js"), "utf8");

// Text and background colours of the brand that have less contrast than they should.
const brandPairs = [
  ["#ffffff", "#ff4858"],
  ["#d93b2d", "#fed6d3"],
  ["#dd4b3e", "#fed6d3"],
  ["#8e8f9e", "#ffffff"],
  // These two stand on the dimmed cards of closed stores.
  ["#80808b", "#ffffff"],
  ["#e16257", "#ffffff"],
  ["#6a70f1", "#ffffff"],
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

/** Any element may be the one that scrolls, so this takes the tallest. */
const pageHeight =
  "Math.max(...Array.from(document.querySelectorAll('*'), ({ scrollHeight }) => scrollHeight))";

/**
 * Lists what axe finds seriously wrong with a page. Faults that only come from the brand's colours
 * are counted as accepted.
 */
export async function findAccessFaults(page: Page) {
  const { width = 390, height = 844 } = page.viewportSize() ?? {};
  // axe can't judge what is outside the window, so make the window as tall as the page.
  const whole = await page.evaluate<number>(pageHeight);
  await page.setViewportSize({ width, height: Math.max(height, whole) });
  await page.evaluate(axe);
  const findings = (await page.evaluate(
    `axe.run().then(({ violations }) => violations.filter(({ impact }) =>
      impact === "serious" || impact === "critical"))`,
  )) as Finding[];
  await page.setViewportSize({ width, height });

  const nodes = findings.flatMap((finding) => finding.nodes.map((node) => ({ finding, node })));
  const faults = nodes.filter(({ node }) => !isBrandPair(node));
  return {
    accepted: nodes.length - faults.length,
    faults: faults.map(
      ({ finding: { id, impact, help }, node: { html, any } }) =>
        `${id} (${impact}): ${help}\n      ${html.slice(0, 160)}\n      ${any[0]?.message ?? ""}`,
    ),
  };
}
