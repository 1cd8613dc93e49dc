import { useCallback } from "react";

import { useRemovePaymentMethodMutation } from "@/api/hooks";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

import { useReadProfile } from "./useReadProfile";

/** Removes a saved card or PayPal agreement from the account. */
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
      // If only the reply was lost, the method is gone already. An error here would make people try
      // again, and each try would be refused.
      if (failure && (!profile || left.some((each) => each?.id === paymentMethodId))) {
        throw failure.error;
      }
      void invalidateQueries("GeneratePriceQuote");
    },
    [remove, readProfile, invalidateQueries],
  );
}
