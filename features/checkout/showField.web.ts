import type { View } from "react-native";

/**
 * Scrolls to a part of the form, and focuses its first field that is empty or wrong. Screen readers
 * then read the reason.
 */
export function showField(view: View | null, _scroll?: object) {
  const part = view as unknown as HTMLElement | null;
  const fields = [
    ...(part?.querySelectorAll<HTMLInputElement>("input:not([type=checkbox])") ?? []),
  ];
  const field = fields.find(({ value, ariaInvalid }) => !value || ariaInvalid === "true");
  const shown = field ?? fields.at(-1);
  shown?.focus({ preventScroll: true });
  part?.scrollIntoView({ block: "center" });
  // With large text, the part may not fit on the screen: show at least its field.
  shown?.scrollIntoView({ block: "nearest" });
}
