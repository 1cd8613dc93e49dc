import { useIsFetching } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";
import { View } from "react-native";

import { CheckoutProvider, type ParsedStorageSpot, useStorageSpot } from "@/features/booking";
import { DurationModalProvider, useStoreHours } from "@/features/stay";
import { useAuth } from "@tarvik/auth/useAuth";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";
import { useIsOverdue } from "@tarvik/utils/useIsOverdue";

import { useStoreOperation } from "./side/RouteStoreProvider";
import { SignInButton } from "./SignInButton";

interface SettledCheckoutProps {
  /** Shown while the store loads. */
  loading: ReactNode;
  /** Shown if the store can't be loaded. */
  renderFailed: (retry: ReactNode) => ReactNode;
  children: (store: ParsedStorageSpot) => ReactNode;
}

const LOADING_MS = 20_000;

/**
 * Opens the checkout, and with it the request for a price, once the chosen dates fit the store's
 * opening hours.
 */
export function SettledCheckout({ loading, renderFailed, children }: SettledCheckoutProps) {
  const store = useStorageSpot();
  const isWithinHours = useStoreHours(store, { isCheckout: true });
  // Once open, the checkout stays. If it closed during a payment, nobody would follow the booking.
  const [isStarted, setIsStarted] = useState(isWithinHours);
  if (!isStarted && isWithinHours) setIsStarted(true);

  if (!isStarted || !store) return <Awaited {...{ loading, renderFailed }} />;
  return (
    <CheckoutProvider>
      <DurationModalProvider>{children(store)}</DurationModalProvider>
    </CheckoutProvider>
  );
}

/**
 * A component of its own, so that later requests for the store don't render the whole checkout
 * again.
 */
function Awaited({ loading, renderFailed }: Omit<SettledCheckoutProps, "children">) {
  const isOverdue = useIsOverdue(true, LOADING_MS);
  const operation = useStoreOperation();
  const { hasFailed } = useFailedQuery(operation);
  return isOverdue || hasFailed ? renderFailed(<Retry operation={operation} />) : loading;
}

interface RetryProps {
  operation: string;
  /** Shown in place of the pay button, below a form that stays. */
  isBrief?: boolean;
}

export function Retry({ operation, isBrief }: RetryProps) {
  const { t } = useTranslation("rn-app");
  const { authenticated } = useAuth();
  const { hasFailed, retry } = useFailedQuery(operation);
  const isRetrying = useIsFetching({ queryKey: [operation] }) > 0 && !hasFailed;
  if (!isBrief) {
    return (
      <View>
        <LoadFailed isRetrying={isRetrying} onRetry={() => void retry()} />
        {/* While the back end can't renew the sign-in, only a new one leads on. */}
        {authenticated && (
          <View style={tw`items-center`}>
            <SignInButton variant="secondary" />
          </View>
        )}
      </View>
    );
  }
  return (
    <>
      <AlertBanner role="alert" type="ALERT" message={t(SOMETHING_WENT_WRONG)} />
      <Button variant="secondary" loading={isRetrying} onPress={() => void retry()}>
        {t("cmp.errorBoundary.tryAgain")}
      </Button>
    </>
  );
}
