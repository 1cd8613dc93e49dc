import type { PostProcessorModule } from "i18next";

const PLACEHOLDER = /\{\{\s*([^{}]*?)\s*\}\}/g;

/** Fills placeholders in double braces, which ICU message syntax leaves as they are. */
export const BackwardsCompatibilityPostProcessor: PostProcessorModule = {
  type: "postProcessor",
  name: "BackwardsCompatibility",
  process(value: string, _key: unknown, options: Record<string, unknown>) {
    let text = value;
    // Fill one name after another, so that an option may contain the placeholder of a later one.
    for (const [name, filling] of Object.entries(options)) {
      text = text.replace(PLACEHOLDER, (placeholder, found) =>
        found === name ? String(filling) : placeholder,
      );
    }
    return text;
  },
};
