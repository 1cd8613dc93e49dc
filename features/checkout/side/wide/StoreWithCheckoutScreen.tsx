import { type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from "react";
import { ScrollView, useWindowDimensions, View, type ViewStyle } from "react-native";

import { Login } from "@/features/accounts";
import { BasketManager, getBasket, ReferralsProvider, useStorageSpot } from "@/features/booking";
import { PaymentProvider } from "@/features/payments";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

import { CheckoutDesktop } from "../../CheckoutDesktop";
import { AddCredential } from "../AddCredentialScreen";
import { AddPaymentMethod } from "../AddPaymentMethodScreen";
import { ChoosePaymentMethod } from "../ChoosePaymentMethodScreen";
import { PaymentMethodsStep } from "../CreditsScreen";
import { RedeemCoupon } from "../RedeemCouponScreen";
import { RouteStoreProvider, useStoreOperation } from "../RouteStoreProvider";
import { Store } from "../Store";

const steps = {
  addCredential: AddCredential,
  addPaymentMethod: AddPaymentMethod,
  choosePaymentMethod: ChoosePaymentMethod,
  login: Login,
  paymentMethods: PaymentMethodsStep,
  redeemCoupon: RedeemCoupon,
};

export type CheckoutStep = keyof typeof steps;

// Keeps the step in sight while the store's column scrolls.
const sticky = { position: "sticky", top: 0 } as unknown as ViewStyle;

/** How far the last screen was scrolled, so that the store doesn't jump from step to step. */
let place = { storeId: "", y: 0 };

/** The store, with the checkout or one of its steps next to it. */
export function StoreWithCheckoutScreen({ step }: { step?: CheckoutStep }) {
  const { params } = useRouteParams();
  const scrollViewRef = useRef<ScrollView>(null);
  const Step = step ? steps[step] : CheckoutDesktop;
  // A step starts with the basket of the checkout that opened it: the route's parameters follow
  // later.
  const [basket] = useState(() => (step && !getBasket().isLoading ? getBasket() : undefined));
  // If the window becomes narrow while something is typed or paid, this layout stays, but hides the
  // store.
  const { width } = useWindowDimensions();
  const isAlone = width < theme.spacing("screen-lg");
  const columns = (
    <View style={tw`grow flex-row`}>
      <View style={tw`${isAlone ? "hidden" : "flex-1"} items-end px-8 pt-6`}>
        <View style={tw`w-full max-w-[572px]`}>
          <Store scrollViewRef={scrollViewRef} />
          <KeepPlace scrollViewRef={scrollViewRef} />
        </View>
      </View>
      <View
        style={tw`${isAlone ? "w-full items-center" : "w-2/5 border-l"} border-neutral-200 px-6`}
      >
        <View style={[tw`w-full max-w-[460px]`, step && sticky]}>
          {/* The steps have margins of their own, because on phones they fill the screen. Cancel them:
              next to the store, this column has some already. */}
          <View style={step && tw`-mx-5`}>
            <Step />
          </View>
        </View>
      </View>
    </View>
  );

  return (
    <PaymentProvider>
      <ReferralsProvider urlParams={params}>
        <BasketManager initialValue={basket} />
        <RouteStoreProvider>
          <ScrollView
            contentContainerStyle={tw`grow`}
            onScroll={({ nativeEvent }) => {
              place = { storeId: String(params.locationId), y: nativeEvent.contentOffset.y };
            }}
            overScrollMode="never"
            ref={scrollViewRef}
            scrollEventThrottle={50}
            style={tw`flex-1 bg-white`}
          >
            {step ? columns : <WithStore>{columns}</WithStore>}
          </ScrollView>
        </RouteStoreProvider>
      </ReferralsProvider>
    </PaymentProvider>
  );
}

/** Shows one error if the store can't be loaded, instead of one in each column. */
function WithStore({ children }: { children: ReactNode }) {
  const isMissing = !useStorageSpot();
  const { hasFailed, retry } = useFailedQuery(useStoreOperation());
  if (!isMissing || !hasFailed) return children;
  return <LoadFailed onRetry={() => void retry()} style={tw`grow justify-center`} />;
}

function KeepPlace({ scrollViewRef }: { scrollViewRef: RefObject<ScrollView | null> }) {
  const storeId = useStorageSpot()?.id;
  // Scroll before the browser paints, once the store has loaded.
  useLayoutEffect(() => {
    if (storeId && storeId === place.storeId) {
      scrollViewRef.current?.scrollTo({ y: place.y, animated: false });
    }
  }, [storeId, scrollViewRef]);
  return null;
}
