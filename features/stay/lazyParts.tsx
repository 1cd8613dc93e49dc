import { lazyPart } from "@tarvik/rn-app/lazyPart";

import { FormLoading } from "./FormLoading";
import { LockerPickerSkeleton } from "./lockers/LockerPickerSkeleton";

// People need these only after a tap, so their code must not delay the screens.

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
