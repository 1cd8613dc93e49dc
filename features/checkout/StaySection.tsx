import { type ReactNode, useState } from "react";
import { View } from "react-native";
import CalendarDays from "lucide-react-native/icons/calendar-days";
import Luggage from "lucide-react-native/icons/luggage";

import {
  getCheckInAndOutDatesText,
  getCheckInDate,
  getCheckOutDate,
  getDateTimePickerStrings,
  getTotalProductAmount,
  ItemsSelector,
  type ParsedStorageSpot,
  settleStay,
  useBasket,
  useBasketDates,
  useBasketProducts,
  useStorageSpot,
  useTimeLimits,
} from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { Button } from "@tarvik/rn-components/Button";
import { DateTimePicker } from "@tarvik/rn-components/DateTimePicker";
import { ListItem, ListItemButton, ListItemIcon } from "@tarvik/rn-components/ListItem";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { SlideIn } from "@tarvik/rn-components/SlideIn";
import { Label2, Paragraph1, Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { getAddress } from "@tarvik/stores/getAddress";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";

/** Where, what and when. */
export function StaySection() {
  const store = useStorageSpot();
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  if (!store) return <StaySkeleton />;
  return (
    <View>
      <View style={tw`pb-3 pt-4`}>
        <Title4 level={1}>{name}</Title4>
        <Paragraph2 style={tw`mt-1 text-neutral-800`}>{getAddress(store)}</Paragraph2>
      </View>
      <BagsRow store={store} />
      <Separator />
      <DatesRow store={store} />
      <Separator />
    </View>
  );
}

function EditableRow({
  icon,
  children,
  onPress,
  testID,
}: {
  icon: ReactNode;
  children: ReactNode;
  onPress: () => void;
  testID: string;
}) {
  const { t } = useTranslation();
  return (
    <ListItemButton onPress={onPress} testID={testID}>
      <ListItemIcon>{icon}</ListItemIcon>
      <View style={tw`flex-1`}>{children}</View>
      <Label2 style={tw`ml-3 text-primary`}>{t("cmp.basketFormItem.button.edit")}</Label2>
    </ListItemButton>
  );
}

function BagsRow({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const products = useBasketProducts();
  const updateProducts = useBasket((state) => state.updateProducts);
  const [items, setItems] = useState(products);
  const [isOpen, setIsOpen] = useState(false);

  const count = getTotalProductAmount(
    products.filter(({ type }) => store.products?.some((product) => product?.type === type)),
  );
  if (store.isLocker) {
    return (
      <ListItem>
        <ListItemIcon>
          <Luggage />
        </ListItemIcon>
        <Paragraph1>{t("cmp.basket.lockerInfo2", { lockerDoors: count })}</Paragraph1>
      </ListItem>
    );
  }
  return (
    <>
      <EditableRow
        icon={<Luggage />}
        testID="edit-bags"
        onPress={() => {
          setItems(products);
          setIsOpen(true);
        }}
      >
        <Paragraph1>{t("cmp.bagPicker.numOfBags", { count })}</Paragraph1>
      </EditableRow>
      <ResponsiveSlideIn
        name="EditBagsModal"
        visible={isOpen}
        onDismiss={() => setIsOpen(false)}
        title={t("cmp.editBagsModal.subtitleV2")}
        content={
          <ItemsSelector
            items={items}
            onUpdate={(next) => setItems(next.map((item) => ({ ...item })))}
            availableProducts={store.products}
            currency={store.currency}
            showPrice
          />
        }
        actions={
          <Button
            onPress={() => {
              updateProducts(items);
              setIsOpen(false);
            }}
          >
            {t("cmp.editBagsModal.save")}
          </Button>
        }
      />
    </>
  );
}

function DatesRow({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const { checkIn, checkOut } = useBasketDates();
  const [isOpen, setIsOpen] = useState(false);
  const { checkInText, checkOutText } = getCheckInAndOutDatesText(checkIn, checkOut);
  const close = () => setIsOpen(false);
  return (
    <>
      <EditableRow icon={<CalendarDays />} testID="edit-dates" onPress={() => setIsOpen(true)}>
        <StayTime label={t("helper.date.startLabel_v2")} time={checkInText} />
        <StayTime label={t("helper.date.endLabel_v3")} time={checkOutText} />
      </EditableRow>
      <SlideIn name="DatesModal" visible={isOpen} onDismiss={close} style={tw`top-0 rounded-none`}>
        <StayPicker store={store} onClose={close} />
      </SlideIn>
    </>
  );
}

function StayTime({ label, time }: { label: string; time: string }) {
  return (
    <View style={tw`flex-row flex-wrap`}>
      <Paragraph1 style={tw`w-20 text-neutral-800`}>{label}</Paragraph1>
      <Paragraph1>{time.trim()}</Paragraph1>
    </View>
  );
}

function StayPicker({ store, onClose }: { store: ParsedStorageSpot; onClose: () => void }) {
  const updateDates = useBasket((state) => state.updateDates);
  const limits = useTimeLimits({
    storageSpot: store,
    checkInDisabled: false,
    initialValues: useBasketDates(),
  });
  const [minStartTime, maxStartTime, minEndTime, maxEndTime] = limits.timeLimit;

  function apply(checkIn: DateTime, checkOut: DateTime) {
    const { openingHours = [], openingHourExceptions = [] } = store.openingInfo;
    const hours = { openingHours, openingHoursExceptions: openingHourExceptions };
    const now = storeNow(store);
    updateDates(settleStay({ checkIn, checkOut }, { ...hours, now, checkInDisabled: false }));
    onClose();
  }

  return (
    <DateTimePicker
      initialStartDate={limits.checkInDate}
      initialEndDate={limits.checkOutDate}
      {...{ minStartTime, maxStartTime, minEndTime, maxEndTime }}
      isDateDisabled={limits.isDateDisabled}
      onDatesUpdated={limits.handleDateLimits}
      strings={getDateTimePickerStrings(false)}
      formatStartDate={(start) => getCheckInDate(start)}
      formatEndDate={(start, end) => getCheckOutDate(start, end)}
      onApply={apply}
      onClose={onClose}
    />
  );
}

export function StaySkeleton() {
  return (
    <View aria-busy>
      <View style={tw`gap-2 pb-4 pt-5`}>
        <Skeleton style={tw`h-5 w-56`} />
        <Skeleton style={tw`h-4 w-72`} />
      </View>
      <Skeleton style={tw`my-4 h-6 w-32`} />
      <Separator />
      <Skeleton style={tw`my-4 h-10 w-60`} />
      <Separator />
    </View>
  );
}
