import { useCallback } from "react";

import { useRemovePaymentMethodMutation } from "@/api/hooks";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

import { useReadProfile } from "./useReadProfile";

/** Takes a saved way to pay off the account. */
export function useRemovePaymentMethod() {
  const { mutateAsync: remove } = useRemovePaymentMethodMutation();
  const readProfile = useReadProfile();
  const invalidateQueries = useInvalidateQueries();
  return useCallback(
    async (paymentMethodId: string) => {
      const failure = await remove({ input: { paymentMethodId } }).then(
        () => undefined,
        (error: unknown) => ({ error }),
      );
      const profile = await readProfile();
      const left = getListQueryNodes(profile?.billingInformation?.paymentSources);
      // After a lost reply it is gone, and each further try would be refused.
      if (failure && (!profile || left.some((each) => each?.id === paymentMethodId))) {
        throw failure.error;
      }
      void invalidateQueries("GeneratePriceQuote");
    },
    [remove, readProfile, invalidateQueries],
  );
}
