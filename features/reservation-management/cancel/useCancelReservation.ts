import { useTarvikSdk } from "@/api/hooks";
import { useChangeEngine } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";

import { toCancelChange } from "./cancelChange";

type Given = Parameters<typeof toCancelChange>;

/** Cancels a booking on the terms on screen, or shows the new ones and sends nothing. */
export function useCancelReservation() {
  const { t } = useTranslation();
  const toast = useToast();
  const sdk = useTarvikSdk();
  const engine = useChangeEngine();

  /** True when the booking is cancelled, or a person looks at the request. */
  return async function cancel(input: Given[1], terms: Given[2]) {
    const { kind } = await engine.change(toCancelChange(sdk, input, terms));
    if (kind === "refused") toast.error(t("hook.useCancelReservation.failed"));
    // It may be cancelled all the same: the next press finds out.
    if (kind === "unreachable" || kind === "unknown") {
      toast.error(t("hook.useCancelReservation.noConnection"));
    }
    return kind === "done";
  };
}
