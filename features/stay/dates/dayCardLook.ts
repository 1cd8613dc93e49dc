import { tw } from "@tarvik/theme/tw";

export function dayCardLook(isSelected: boolean, pressed: boolean) {
  const color = isSelected ? "border-primary bg-primary-100" : "border-neutral-300 bg-white";
  return tw`min-h-16 min-w-[104px] justify-center rounded-lg border px-3 py-2 ${color} ${pressed ? "opacity-60" : ""}`;
}
