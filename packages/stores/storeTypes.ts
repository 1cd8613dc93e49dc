import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";

/** What a partner store can be, as the back end writes it. */
export const StoreTypes = [
  "Adult Store",
  "Barber Shop",
  "Bar",
  "Beauty Salon",
  "Bike Rental",
  "Cafe",
  "Car Rental",
  "Convenience Store",
  "Deli",
  "Dessert Shop",
  "Dry Cleaner",
  "Electronics Store",
  "Fitness Center",
  "Hair Salon",
  "Hardware Store",
  "Hotel",
  "Luggage Storage",
  "Office",
  "Pharmacy",
  "Print Shop",
  "Restaurant",
  "Retail Store",
  "Shipping Store",
  "Smoke Shop",
  "Souvenir Shop",
  "Stationary Store",
  "Tattoo Parlor",
  "The UPS Store",
  "Travel Agency",
  "Wellness Center",
] as const;

export type StoreType = (typeof StoreTypes)[number];

const text = <Name extends string>(name: Name) => `cmp.useStorageTypeText.${name}` as const;

/** Whatever isn't named here is a "Local shop". */
const texts = new Map<unknown, TextKey<"store">>([
  ["Adult Store", text("adultStore")],
  ["Barber Shop", text("barberShop")],
  ["Bar", text("bar")],
  ["Beauty Salon", text("beautySalon")],
  ["Bike Rental", text("bikeRental")],
  ["Cafe", text("cafe")],
  ["Convenience Store", text("convenienceStore")],
  ["Deli", text("deli")],
  ["Dessert Shop", text("dessertShop")],
  ["Dry Cleaner", text("dryCleaner")],
  ["Electronics Store", text("electronicsStore")],
  ["Fitness Center", text("gym")],
  ["Hair Salon", text("hairSalon")],
  ["Hardware Store", text("hardwareStore")],
  ["Hotel", text("hotel")],
  ["Locker", text("locker")],
  ["Luggage Storage", text("luggageStorage")],
  ["Office", text("office")],
  ["Pharmacy", text("pharmacy")],
  ["Print Shop", text("printingStore")],
  ["Restaurant", text("restaurant")],
  ["Retail Store", text("retailStore")],
  ["Shipping Store", text("shippingStore")],
  ["Smoke Shop", text("smokeShop")],
  ["Souvenir Shop", text("souvenirShop")],
  ["Stationary Store", text("stationaryStore")],
  ["Tattoo Parlor", text("tattooParlor")],
  ["The UPS Store", text("upsStore")],
  ["Travel Agency", text("travelAgency")],
  ["Wellness Center", text("wellnessCenter")],
]);

/** "Hotel", "Cafe", in the app's language. */
export function useStoreTypeText(type: string | null | undefined) {
  const { t } = useTranslation("store");
  return t(texts.get(type) ?? text("localShop"));
}
