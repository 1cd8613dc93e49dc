// Browsers draw the map's markers as SVG, but Android's map takes only pictures. This makes them:
// npx tsx scripts/drawMarkerImages.ts
import { mkdirSync } from "node:fs";
import { join } from "node:path";

import { drawMarker, drawPin } from "../packages/map/markerDrawing";
import { openBrowser } from "./openBrowser";

const FOLDER = "packages/map/images";

const drawings: [name: string, svg: string][] = [["pin", drawPin()]];
for (const size of ["large", "medium", "small"] as const) {
  drawings.push([size, drawMarker({ size })]);
  drawings.push([`${size}Focused`, drawMarker({ size, isFocused: true })]);
  drawings.push([`${size}Favorite`, drawMarker({ size, isFavorite: true })]);
}

// The chosen store, if it is a favourite.
drawings.push([
  "mediumFocusedFavorite",
  drawMarker({ size: "medium", isFocused: true, isFavorite: true }),
]);

async function main() {
  mkdirSync(FOLDER, { recursive: true });
  const browser = await openBrowser();
  const page = await browser.newPage({ deviceScaleFactor: 3 });
  for (const [name, svg] of drawings) {
    await page.setContent(
      `<body style="margin:0">${svg.replace("<svg", '<svg style="display:block"')}`,
    );
    const path = join(FOLDER, `${name}@3x.png`);
    await page.locator("svg").screenshot({ path, omitBackground: true });
  }
  await browser.close();
}

void main();
