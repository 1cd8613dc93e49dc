import type { PostProcessorModule } from "i18next";

/** Fills placeholders in double braces, which ICU message syntax leaves as they are. */
export const BackwardsCompatibilityPostProcessor: PostProcessorModule = {
  type: "postProcessor",
  name: "BackwardsCompatibility",
  process(value: string, _key: unknown, options: Record<string, unknown>) {
    if (!value.includes("{")) return value;
    return value.replace(/\{\{\s*([^{}]*?)\s*\}\}/g, (placeholder, name: string) =>
      Object.hasOwn(options, name) ? String(options[name]) : placeholder,
    );
  },
};
