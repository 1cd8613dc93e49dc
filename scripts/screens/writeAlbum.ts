import { readdirSync } from "node:fs";

/** A page with all pictures of a folder side by side. */
export function writeAlbum(folder: string) {
  const figures = readdirSync(folder)
    .filter((file) => file.endsWith(".png"))
    .sort()
    .map(
      (file) =>
        `<figure><figcaption>${file.slice(0, -4)}</figcaption><img src="${file}" alt=""></figure>`,
    );
  return `<!doctype html>
<meta charset="utf-8">
<title>${folder}</title>
<style>
  body { display: flex; flex-wrap: wrap; gap: 24px; font: 14px sans-serif; background: #ddd }
  figure { margin: 0 }
  img { display: block; max-width: 640px; margin-top: 4px }
</style>
${figures.join("\n")}
`;
}
