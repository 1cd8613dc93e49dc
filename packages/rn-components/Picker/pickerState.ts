export interface SelectOption<Value = string> {
  /** Unique within its list. */
  id: string;
  /** The text that is shown. A search finds it. */
  label: string;
  /** Another text that a search finds. */
  alias?: string;
  /** A country's calling code. A search finds it with or without "+" or "00". */
  callingCode?: string;
  value: Value;
  disabled?: boolean;
}

export type PickerMode = "dialog" | "dropdown";

/**
 * As all rows have the same height, the list can scroll to any of them without rendering the
 * others.
 */
export const ROW_HEIGHT: Record<PickerMode, number> = { dialog: 56, dropdown: 48 };
const SEPARATOR_HEIGHT = 1;

export function rowLayout(mode: PickerMode, index: number) {
  const length = ROW_HEIGHT[mode] + SEPARATOR_HEIGHT;
  return { length, offset: length * index, index };
}

interface MakeOptionInput {
  label?: string | null;
  id?: string | number | null;
  fallback?: string;
}

export function makeOption({ label, id, fallback = "" }: MakeOptionInput): SelectOption {
  const text = label || fallback;
  return { id: id == null ? text : String(id), label: text, value: text };
}

export function filterOptions<Value>(options: SelectOption<Value>[], search: string) {
  if (!search) return options;
  const wanted = search.toLowerCase();
  const digits = search.normalize("NFKC").replace(/^\s*(\+|00)|\s/g, "");
  return options.filter(
    ({ label, alias = "", callingCode }) =>
      [label, alias].some((text) => text.toLowerCase().includes(wanted)) ||
      callingCode?.startsWith(digits),
  );
}

export function toggleOption<Value>(
  selection: SelectOption<Value>[],
  option: SelectOption<Value>,
): SelectOption<Value>[] {
  const others = selection.filter(({ id }) => id !== option.id);
  return others.length < selection.length ? others : [...selection, option];
}

interface DialogSpace {
  searchable: boolean;
  screenHeight: number;
  keyboardHeight: number;
  top: number;
  bottom: number;
}

export function dialogHeight({
  searchable,
  screenHeight,
  keyboardHeight,
  top,
  bottom,
}: DialogSpace) {
  const cap = searchable ? 380 : 510;
  const covered = keyboardHeight || bottom;
  const height = Math.min(cap, screenHeight - covered - top - 60);
  return keyboardHeight ? height : height + bottom;
}
