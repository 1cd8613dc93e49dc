import { ProductType } from "@/api/enums";
import { DateTime } from "@tarvik/utils/dateTime";

import { findFirstChoice } from "./firstChoice";

// A Monday.
const at = (hour: number) => DateTime.fromISO("2027-03-01").set({ hour });
const stay = {
  checkIn: at(10),
  checkOut: at(18),
  products: [{ type: ProductType.BagStandard, quantity: 2 }],
  hasChangedDates: false,
};
const store = (id: string, properties: { isStoreOpen?: boolean; closesAt?: string }) => ({
  id,
  displayStatus: "OPEN" as never,
  isLocker: false,
  isStoreOpen: properties.isStoreOpen ?? true,
  openingHourExceptions: null,
  openingHours: [
    { dayOfWeek: 0, openTime: "08:00:00", closeTime: properties.closesAt ?? "20:00:00" },
  ],
  products: [{ type: ProductType.BagStandard, price: 500 }],
});

const early = store("early", { closesAt: "16:00:00" });
const later = store("later", { isStoreOpen: false });
const open = store("open", {});

test.each([
  ["the first that is open now", [early, later, open], false, "open"],
  ["one that opens in time where none is open now", [early, later], false, "later"],
  ["the first that fits, for dates that were chosen", [early, later, open], true, "later"],
  ["none where all close too early", [early], false, undefined],
])("the list begins with %s", (_, stores, hasChangedDates, id) => {
  expect(findFirstChoice(stores, { ...stay, hasChangedDates })?.id).toBe(id);
});
