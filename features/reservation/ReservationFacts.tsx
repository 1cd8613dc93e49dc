import type { ReactNode } from "react";
import { View } from "react-native";
import CalendarDays from "lucide-react-native/icons/calendar-days";
import CreditCard from "lucide-react-native/icons/credit-card";
import Luggage from "lucide-react-native/icons/luggage";
import MapPin from "lucide-react-native/icons/map-pin";

import {
  getDirectionsForStore,
  getReservationDate,
  getTranslatedProductAmount,
  type Reservation,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { withIconLook } from "@tarvik/rn-components/iconElement";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { getAddress } from "@tarvik/stores/getAddress";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";
import type { DateTime } from "@tarvik/utils/dateTime";

const writeTime = (date: DateTime) =>
  date.toLocaleStringGlobal({
    weekday: "short",
    month: "short",
    day: "numeric",
    hour: "numeric",
    minute: "2-digit",
  });

/** Where, when, what and how much. */
export function ReservationFacts({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { store, products, status } = reservation;
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const isOn = status === "CONFIRMED" || status === "PROCESSING";
  return (
    <View style={tw`rounded-xl border border-neutral-300 px-4`}>
      {store && (
        <Fact icon={<MapPin />}>
          <Title6 level={2}>{name}</Title6>
          <Paragraph2 selectable style={tw`mt-1 text-neutral-800`}>
            {getAddress(store)}
          </Paragraph2>
          {isOn && (
            <Button
              variant="secondary"
              viewStyle={tw`mt-3 self-start`}
              onPress={() => getDirectionsForStore(store)}
            >
              {t("cmp.reservationSummary.reservationSummaryList.storeDirections.title")}
            </Button>
          )}
        </Fact>
      )}
      <Separator />
      <Fact icon={<CalendarDays />}>
        <Row
          label={t("cmp.reservations.reservationCard.checkIn_v2")}
          value={writeTime(getReservationDate(reservation, "checkInDate", "checkedInAt"))}
        />
        <Row
          label={t("cmp.reservations.reservationCard.checkOut_v2")}
          value={writeTime(getReservationDate(reservation, "checkOutDate", "checkedOutAt"))}
        />
      </Fact>
      <Separator />
      <Fact icon={<Luggage />}>
        {products?.map(
          (product) =>
            product?.type &&
            product.quantity && (
              <Paragraph1 key={product.type}>
                {getTranslatedProductAmount(product.type, product.quantity)}
              </Paragraph1>
            ),
        )}
      </Fact>
      {isOn && <Amount reservation={reservation} />}
    </View>
  );
}

function Amount({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { amount, currency, payments } = reservation;
  if (typeof amount !== "number") return null;
  const money = (hundredths: number) => formatStripeAmount(hundredths, currency ?? undefined);
  const paidBy = (provider: string) =>
    (payments ?? []).reduce(
      (sum, payment) => sum + (payment?.paymentProvider === provider ? (payment.amount ?? 0) : 0),
      0,
    );
  const credits = paidBy("credits");
  const atStore = paidBy("store");
  return (
    <>
      <Separator />
      <Fact icon={<CreditCard />}>
        {credits > 0 && (
          <Row label={t("screens.checkout.priceBreakdown.credits")} value={money(credits)} />
        )}
        {atStore > 0 ? (
          <Paragraph1>
            {t(
              "cmp.reservationSummary.reservationSummaryList.directPaymentsInstructions.payAtReception",
              { amount: money(atStore) },
            )}
          </Paragraph1>
        ) : (
          <Row label={t("cmp.costBreakdown.total")} value={money(amount - credits)} />
        )}
      </Fact>
    </>
  );
}

function Fact({ icon, children }: { icon: ReactNode; children: ReactNode }) {
  return (
    <View style={tw`flex-row py-4`}>
      <View aria-hidden style={tw`mr-3 pt-0.5`}>
        {withIconLook(icon, tw`h-5 w-5 text-black`)}
      </View>
      <View style={tw`flex-1 gap-1`}>{children}</View>
    </View>
  );
}

function Row({ label, value }: { label: string; value: string }) {
  return (
    <View style={tw`flex-row flex-wrap justify-between`}>
      <Paragraph1 style={tw`mr-4 text-neutral-800`}>{label}</Paragraph1>
      <Paragraph1>{value}</Paragraph1>
    </View>
  );
}
