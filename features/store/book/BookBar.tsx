/*
 * Draws the bar at the foot of a store's page or sheet, with its promotions, a price and a button.
 * BookBar splits by kind of store: lockers show their lowest price and learn of a refusal from
 * useLockerRefusal, while other stores get a CheckoutProvider and a price quote. Both branches
 * pass their error and the basket's dates to useUnavailabilityStatus, and its answer decides
 * between PriceAndButton and Refusal. BookBarSkeleton stands in until the parent has what it
 * needs.
 */
import type { ReactNode } from "react";
import { View } from "react-native";

import {
  CheckoutProvider,
  isStoreNewOnTarvik,
  type ParsedStorageSpot,
  useBasketDates,
  useLockerRefusal,
  usePriceQuote,
  useUnavailabilityStatus,
} from "@/features/booking";
import { useBottomBarPadding, useFootBar } from "@/features/tab-bar";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { NewPartnerPromotionBanner } from "../promotions/NewPartnerPromotionBanner";
import { PromotionBanner } from "../promotions/PromotionBanner";
import { StayPrice } from "./StayPrice";

interface BookBarProps {
  store: ParsedStorageSpot;
  onPressBook: () => void;
  /** Called to see other stores if this one can't take the stay. */
  onPressOthers: () => void;
}

/** Shows the price and the button to book, or why the store can't take the stay. */
export function BookBar(props: BookBarProps) {
  // An unknown review count becomes Infinity below, so it counts as very many reviews and not as
  // none. A count of 0 stays 0, because `??` replaces only null and undefined.
  const { isLocker, reviewCount } = props.store;
  // Two hooks are called inside this JSX. They have to run on each render, so don't move them
  // behind a condition or an early return.
  return (
    <View
      onLayout={useFootBar()}
      style={[tw`min-h-[84px] rounded-t-xl bg-white shadow-lg`, useBottomBarPadding()]}
    >
      <View style={tw`w-full max-w-[512px] gap-3 self-center px-5 pt-4`}>
        <NewPartnerPromotionBanner isNewOnTarvik={isStoreNewOnTarvik(reviewCount ?? Infinity)} />
        <PromotionBanner />
        {isLocker ? (
          <BookLocker {...props} />
        ) : (
          <CheckoutProvider>
            <BookStay {...props} />
          </CheckoutProvider>
        )}
      </View>
    </View>
  );
}

function BookLocker({ store, onPressBook, onPressOthers }: BookBarProps) {
  const { t } = useTranslation();
  // May be empty. The ternary below then gives null, where `&&` would put the bare string into a
  // View, and React Native wants strings inside Text.
  const price = store.formattedLowestPrice;
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: useLockerRefusal(store),
    dates: useBasketDates(),
  });
  if (isUnavailable) return <Refusal onPressOthers={onPressOthers} reason={reasonMessage} />;
  return (
    <PriceAndButton label={t("screen.locationDetails.seeLockerOptions")} onPress={onPressBook}>
      {price ? (
        <Paragraph2 style={tw`text-black`}>
          {t("screen.locationDetails.altPriceLocker4", { price })}
        </Paragraph2>
      ) : null}
    </PriceAndButton>
  );
}

/**
 * Needs the CheckoutProvider that BookBar puts around it, because StayPrice reads the checkout
 * from there.
 */
function BookStay({ store, onPressBook, onPressOthers }: BookBarProps) {
  const { t } = useTranslation();
  // An error need not mean a refusal: useUnavailabilityStatus decides. If it finds the store
  // available all the same, the button stays and StayPrice falls back to the lowest price.
  const { error } = usePriceQuote();
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: error,
    dates: useBasketDates(),
  });
  if (isUnavailable) return <Refusal onPressOthers={onPressOthers} reason={reasonMessage} />;
  return (
    <PriceAndButton label={t("screen.locationDetails.bookThisStoreV2")} onPress={onPressBook}>
      <StayPrice store={store} />
    </PriceAndButton>
  );
}

interface RefusalProps extends Pick<BookBarProps, "onPressOthers"> {
  reason: string | undefined;
}

/**
 * Takes the place of price and button together, so a refused stay can't be booked from here. The
 * reason may be undefined, and the button to other stores shows even then.
 */
function Refusal({ reason, onPressOthers }: RefusalProps) {
  const { t } = useTranslation();
  return (
    <>
      <AlertBanner message={reason} role="alert" type="WARNING" />
      <Button onPress={onPressOthers} variant="secondary">
        {t("cmp.moreStores.nearbyLocations")}
      </Button>
    </>
  );
}

interface PriceAndButtonProps {
  children: ReactNode;
  label: string;
  onPress: () => void;
}

/** Keeps the bar's place free while its content is loading. */
export function BookBarSkeleton() {
  // Height, corners and bottom padding repeat those of BookBar, so that the page doesn't jump when
  // one replaces the other. Change them in both places.
  return (
    <View
      aria-busy
      style={[tw`min-h-[84px] rounded-t-xl bg-white shadow-lg`, useBottomBarPadding()]}
    >
      <View
        style={tw`w-full max-w-[512px] flex-row items-center justify-between self-center px-5 pt-4`}
      >
        <Skeleton style={tw`h-6 w-20`} />
        <Skeleton style={tw`h-12 w-40 rounded-full`} />
      </View>
    </View>
  );
}

/** Puts price and button side by side. If both don't fit, the button gets a row of its own. */
function PriceAndButton({ children, label, onPress }: PriceAndButtonProps) {
  // Both parts grow, but at 1000 to 1: of 100 spare points in a shared row, the price takes about
  // 99.9 and the button keeps its natural width. Once wrapped, the button is alone in its row and
  // fills it.
  return (
    <View style={tw`flex-row flex-wrap items-center gap-x-4 gap-y-3`}>
      <View style={[tw`min-h-11 min-w-20 shrink justify-center`, { flexGrow: 1000 }]}>
        {children}
      </View>
      <Button onPress={onPress} viewStyle={tw`grow`}>
        {label}
      </Button>
    </View>
  );
}
