import { useIsFetching } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";

import { CheckoutProvider, type ParsedStorageSpot, useStorageSpot } from "@/features/booking";
import { DurationModalProvider, useStoreHours } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";

import { useStoreOperation } from "./side/RouteStoreProvider";
import { useIsOverdue } from "./useIsOverdue";

interface SettledCheckoutProps {
  /** Stands while the store loads. */
  loading: ReactNode;
  /** Stands when it doesn't. */
  renderFailed: (retry: ReactNode) => ReactNode;
  children: (store: ParsedStorageSpot) => ReactNode;
}

const LOADING_MS = 20_000;

/** The price is asked for as soon as the stay is one that the store can take. */
export function SettledCheckout({ loading, renderFailed, children }: SettledCheckoutProps) {
  const store = useStorageSpot();
  const isWithinHours = useStoreHours(store, { isCheckout: true });
  // From then on it stays: taken away, it would leave a booking that is under way.
  const [isStarted, setIsStarted] = useState(isWithinHours);
  if (!isStarted && isWithinHours) setIsStarted(true);

  if (!isStarted || !store) return <Awaited {...{ loading, renderFailed }} />;
  return (
    <CheckoutProvider>
      <DurationModalProvider>{children(store)}</DurationModalProvider>
    </CheckoutProvider>
  );
}

/** Apart, so that the store's later requests don't draw the whole checkout anew. */
function Awaited({ loading, renderFailed }: Omit<SettledCheckoutProps, "children">) {
  const isOverdue = useIsOverdue(true, LOADING_MS);
  const operation = useStoreOperation();
  const { hasFailed } = useFailedQuery(operation);
  return isOverdue || hasFailed ? renderFailed(<Retry operation={operation} />) : loading;
}

interface RetryProps {
  operation: string;
  /** Stands in the place of the pay button, below a form that is kept. */
  isBrief?: boolean;
}

export function Retry({ operation, isBrief }: RetryProps) {
  const { t } = useTranslation("rn-app");
  const { hasFailed, retry } = useFailedQuery(operation);
  const isRetrying = useIsFetching({ queryKey: [operation] }) > 0 && !hasFailed;
  if (!isBrief) return <LoadFailed isRetrying={isRetrying} onRetry={() => void retry()} />;
  return (
    <>
      <AlertBanner role="alert" type="ALERT" message={t("hooks.getRegistrationError.unknown")} />
      <Button variant="secondary" loading={isRetrying} onPress={() => void retry()}>
        {t("cmp.errorBoundary.tryAgain")}
      </Button>
    </>
  );
}
