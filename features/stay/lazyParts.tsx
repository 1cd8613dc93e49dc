import { lazyPart } from "@tarvik/rn-app/lazyPart";

import { FormLoading } from "./FormLoading";
import { LockerPickerSkeleton } from "./lockers/LockerPickerSkeleton";

// What chooses a stay is wanted on a tap only, on screens that should be there at once.

export const DatesSelector = lazyPart(
  async () => (await import("./dates/DatesSelector")).DatesSelector,
  <FormLoading />,
);
export const DurationModal = lazyPart(
  async () => (await import("./duration/DurationModal")).DurationModal,
);
export const FormDuration = lazyPart(
  async () => (await import("./duration/FormDuration")).FormDuration,
);
export const LockerPicker = lazyPart(
  async () => (await import("./lockers/LockerPicker")).LockerPicker,
  <LockerPickerSkeleton />,
);
