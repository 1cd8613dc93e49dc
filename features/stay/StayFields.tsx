import { useState } from "react";
import { Pressable, type StyleProp, useWindowDimensions, View, type ViewStyle } from "react-native";
import type { LucideIcon } from "lucide-react-native";
import CalendarClock from "lucide-react-native/icons/calendar-clock";
import Luggage from "lucide-react-native/icons/luggage";

import { ProductType } from "@/api/enums";
import {
  getTotalProductAmount,
  getTranslatedProductAmount,
  type ParsedStorageSpot,
  productsOfStore,
  useBasketBags,
  useBasketDates,
  useBasketProducts,
} from "@/features/booking";
import { getCheckInAndOutDatesText } from "@tarvik/utils/dateTexts";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { SlideIn, SlideInHeader } from "@tarvik/rn-components/SlideIn";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { Label2 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

const BagsForm = lazyPart(async () => (await import("./BagsForm")).BagsForm, <Loading />);
const DatesForm = lazyPart(async () => (await import("./DatesForm")).DatesForm, <Loading />);

/** What limits the choice: its sizes, its hours, its clock. */
export type StayStore = Pick<ParsedStorageSpot, "city" | "openingInfo"> &
  Partial<Pick<ParsedStorageSpot, "products" | "currency" | "isLocker">>;

interface StayFieldsProps {
  store?: StayStore;
  style?: StyleProp<ViewStyle>;
}

/** How many bags and for how long; a tap changes either. */
export function StayFields({ store, style }: StayFieldsProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const bagsText = useBagsText(store);
  const { checkIn, checkOut } = useBasketDates();
  const [opened, setOpened] = useState<"bags" | "dates">();
  const close = () => setOpened(undefined);
  const { checkInText, checkOutText } = getCheckInAndOutDatesText(checkIn, checkOut);

  return (
    <View style={[tw`flex-row`, style]}>
      <Field
        Icon={Luggage}
        // A locker's sizes are chosen on its own page.
        onPress={store?.isLocker ? undefined : () => setOpened("bags")}
        testID="bag-count"
        text={bagsText}
      />
      <View style={tw`my-3 w-px bg-neutral-200`} />
      <Field
        Icon={CalendarClock}
        onPress={() => setOpened("dates")}
        style={tw`flex-1`}
        testID="date-selector"
        text={`${checkInText.trim()} – ${checkOutText}`}
      />
      <SlideIn
        name="EditBagsModal"
        onDismiss={close}
        style={{ maxHeight: height * 0.9 }}
        visible={opened === "bags"}
      >
        <SlideInHeader onDismiss={close} title={t("cmp.modals.searchInfoModal.bags.title")} />
        <BagsForm onDone={close} store={store} />
      </SlideIn>
      <SlideIn
        name="EditDatesModal"
        onDismiss={close}
        style={{ height: height * 0.92 }}
        visible={opened === "dates"}
      >
        <SlideInHeader onDismiss={close} title={t("cmp.modals.searchInfoModal.dates.title")} />
        <DatesForm onDone={close} store={store} />
      </SlideIn>
    </View>
  );
}

/** What the store will keep: it may take fewer sizes than were searched for. */
function useBagsText(store: StayStore | undefined) {
  const { t } = useTranslation();
  const bags = useBasketBags();
  const products = productsOfStore(useBasketProducts(), store);
  const [{ type, quantity } = {}, ...others] = products;
  if (type && quantity && type !== ProductType.BagStandard && others.length === 0) {
    return getTranslatedProductAmount(type, quantity);
  }
  const count = getTotalProductAmount(products) || bags;
  return t("screen.search.searchFilter.bagCount", { count });
}

function Loading() {
  return (
    <View style={tw`h-72 items-center justify-center`}>
      <Spinner />
    </View>
  );
}

interface FieldProps {
  Icon: LucideIcon;
  text?: string;
  onPress?: () => void;
  testID: string;
  style?: StyleProp<ViewStyle>;
}

function Field({ Icon, text, onPress, testID, style }: FieldProps) {
  return (
    <Pressable
      accessibilityRole={onPress && "button"}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-12 flex-row items-center gap-2 px-4 py-2 ${pressed ? "bg-neutral-50" : ""}`,
        style,
      ]}
      testID={testID}
    >
      <Icon color={theme.color("primary")} size={18} style={tw`shrink-0`} />
      <Label2 style={tw`shrink text-black`}>{text}</Label2>
    </Pressable>
  );
}
