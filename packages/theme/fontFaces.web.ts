const faces = { Regular: "400", Medium: "500", SemiBold: "600", Bold: "700" };

/**
 * Text shows in a system font until a face has arrived, and a face is fetched only when a text
 * needs it: so there is nothing to wait for.
 */
export async function registerFontFaces() {
  if (typeof document === "undefined" || !("fonts" in document)) return;
  for (const [face, weight] of Object.entries(faces)) {
    // The DOM types leave out the set's own methods.
    (document.fonts as unknown as Set<FontFace>).add(
      new FontFace(
        `InstrumentSans_${face}`,
        `url("/fonts/InstrumentSans-${face}.woff2") format("woff2")`,
        { weight, display: "swap" },
      ),
    );
  }
}
