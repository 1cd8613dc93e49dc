const faces = { Regular: "400", Medium: "500", SemiBold: "600", Bold: "700" };

/**
 * Returns without waiting for the fonts. The browser shows texts in a system font until their own has
 * come.
 */
export async function registerFontFaces() {
  if (typeof document === "undefined" || !("fonts" in document)) return;
  for (const [face, weight] of Object.entries(faces)) {
    const font = new FontFace(
      `InstrumentSans_${face}`,
      `url("/fonts/InstrumentSans-${face}.woff2") format("woff2")`,
      { weight, display: "swap" },
    );
    // TypeScript's types for `document.fonts` lack `add`.
    (document.fonts as unknown as Set<FontFace>).add(font);
    // Texts and titles use these. If they came later, lines would wrap anew and push the page down.
    if (face === "Regular" || face === "SemiBold") font.load().catch(() => {});
  }
}
