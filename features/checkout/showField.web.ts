import type { View } from "react-native";

/** The first field in a part of the form that isn't filled in gets the focus, with its reason. */
export function showField(view: View | null, _scroll?: object) {
  const part = view as unknown as HTMLElement | null;
  const fields = [
    ...(part?.querySelectorAll<HTMLInputElement>("input:not([type=checkbox])") ?? []),
  ];
  const field = fields.find(({ value, ariaInvalid }) => !value || ariaInvalid === "true");
  const shown = field ?? fields.at(-1);
  shown?.focus({ preventScroll: true });
  part?.scrollIntoView({ block: "center" });
  // Large type may leave no room for all of it.
  shown?.scrollIntoView({ block: "nearest" });
}
