const faces = { Regular: "400", Medium: "500", SemiBold: "600", Bold: "700" };

/**
 * Returns without waiting for the fonts. The browser loads one when a text needs it, and shows the
 * text in a system font until then.
 */
export async function registerFontFaces() {
  if (typeof document === "undefined" || !("fonts" in document)) return;
  for (const [face, weight] of Object.entries(faces)) {
    // TypeScript's types for `document.fonts` lack `add`.
    (document.fonts as unknown as Set<FontFace>).add(
      new FontFace(
        `InstrumentSans_${face}`,
        `url("/fonts/InstrumentSans-${face}.woff2") format("woff2")`,
        { weight, display: "swap" },
      ),
    );
  }
}
