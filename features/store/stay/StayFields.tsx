import { lazy, Suspense, useState } from "react";
import { Pressable, type StyleProp, useWindowDimensions, View, type ViewStyle } from "react-native";
import type { LucideIcon } from "lucide-react-native";
import CalendarClock from "lucide-react-native/icons/calendar-clock";
import Luggage from "lucide-react-native/icons/luggage";

import {
  getCheckInAndOutDatesText,
  type ParsedStorageSpot,
  useBasketBags,
  useBasketDates,
} from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SlideIn, SlideInHeader } from "@tarvik/rn-components/SlideIn";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { Label2 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

const BagsForm = lazy(() => import("./BagsForm").then((file) => ({ default: file.BagsForm })));
const DatesForm = lazy(() => import("./DatesForm").then((file) => ({ default: file.DatesForm })));

/** What limits the choice: its sizes, its hours, its clock. */
export type StayStore = Pick<ParsedStorageSpot, "city" | "openingInfo"> &
  Partial<Pick<ParsedStorageSpot, "products" | "currency">>;

interface StayFieldsProps {
  store?: StayStore;
  style?: StyleProp<ViewStyle>;
}

/** How many bags and for how long; a tap changes either. */
export function StayFields({ store, style }: StayFieldsProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const bags = useBasketBags();
  const { checkIn, checkOut } = useBasketDates();
  const [opened, setOpened] = useState<"bags" | "dates">();
  const close = () => setOpened(undefined);
  const { checkInText, checkOutText } = getCheckInAndOutDatesText(checkIn, checkOut);

  return (
    <View style={[tw`flex-row`, style]}>
      <Field
        Icon={Luggage}
        onPress={() => setOpened("bags")}
        testID="bag-count"
        text={t("screen.search.searchFilter.bagCount", { count: bags })}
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
        <Suspense fallback={<Loading />}>
          <BagsForm onDone={close} store={store} />
        </Suspense>
      </SlideIn>
      <SlideIn
        name="EditDatesModal"
        onDismiss={close}
        style={{ height: height * 0.92 }}
        visible={opened === "dates"}
      >
        <SlideInHeader onDismiss={close} title={t("cmp.modals.searchInfoModal.dates.title")} />
        <Suspense fallback={<Loading />}>
          <DatesForm onDone={close} store={store} />
        </Suspense>
      </SlideIn>
    </View>
  );
}

const Loading = () => (
  <View style={tw`h-72 items-center justify-center`}>
    <Spinner />
  </View>
);

interface FieldProps {
  Icon: LucideIcon;
  text: string;
  onPress: () => void;
  testID: string;
  style?: StyleProp<ViewStyle>;
}

function Field({ Icon, text, onPress, testID, style }: FieldProps) {
  return (
    <Pressable
      accessibilityRole="button"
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
