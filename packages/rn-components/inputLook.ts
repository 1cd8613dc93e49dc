import { tw } from "@tarvik/theme/tw";

/** The styles of text fields, and of buttons that look like them. */
export const inputLook = {
  base: tw`min-h-12 rounded-lg border border-neutral-300 bg-white px-4 py-2 text-sm font-semibold text-black ios:leading-none`,
  disabled: tw`border-neutral-300 bg-neutral-100 text-neutral-900`,
  hovered: tw`border-neutral-700`,
  focused: tw`border-primary`,
};
