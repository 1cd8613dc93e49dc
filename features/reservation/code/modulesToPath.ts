/**
 * Draws the dark modules of a code, each one unit large. Neighbours in a row are one rectangle, or
 * thin lines would show between them.
 */
export function modulesToPath(rows: readonly (readonly boolean[])[]) {
  const path: string[] = [];
  for (const [y, row] of rows.entries()) {
    let start = 0;
    for (let x = 0; x <= row.length; x += 1) {
      if (row[x]) continue;
      if (x > start) path.push(`M${start} ${y}h${x - start}v1h${start - x}z`);
      start = x + 1;
    }
  }
  return path.join("");
}
