import type { StoreType } from "./storeTypes";

const bikeShop: number = require("./pictures/bike-shop.svg");
const barberShop: number = require("./pictures/barber-shop.svg");
const beautySalon: number = require("./pictures/beauty-salon.svg");
const cafe: number = require("./pictures/cafe.svg");
const convenienceStore: number = require("./pictures/convenience-store.svg");
const deli: number = require("./pictures/deli.svg");
const dessertShop: number = require("./pictures/dessert-shop.svg");
const dryCleaner: number = require("./pictures/dry-cleaner.svg");
const genericStore: number = require("./pictures/generic-store.svg");
const gym: number = require("./pictures/gym.svg");
const hardwareStore: number = require("./pictures/hardware-store.svg");
const hotel: number = require("./pictures/hotel.svg");
const pharmacy: number = require("./pictures/pharmacy.svg");
const printShop: number = require("./pictures/print-shop.svg");
const restaurant: number = require("./pictures/restaurant.svg");
const retailStore: number = require("./pictures/retail-store.svg");
const tattooShop: number = require("./pictures/tattoo-shop.svg");
const upsStore: number = require("./pictures/ups-store.svg");
const wellness: number = require("./pictures/wellness.svg");

/** For stores without a picture, these show a shop front of the same kind. */
export const StoreTypeImages: Record<StoreType | "Other", number> = {
  "Adult Store": genericStore,
  "Barber Shop": barberShop,
  Bar: cafe,
  "Beauty Salon": beautySalon,
  "Bike Rental": bikeShop,
  Cafe: cafe,
  "Car Rental": genericStore,
  "Convenience Store": convenienceStore,
  Deli: deli,
  "Dessert Shop": dessertShop,
  "Dry Cleaner": dryCleaner,
  "Electronics Store": genericStore,
  "Fitness Center": gym,
  "Hair Salon": barberShop,
  "Hardware Store": hardwareStore,
  Hotel: hotel,
  "Luggage Storage": genericStore,
  Office: printShop,
  Pharmacy: pharmacy,
  "Print Shop": printShop,
  Restaurant: restaurant,
  "Retail Store": retailStore,
  "Shipping Store": printShop,
  "Smoke Shop": genericStore,
  "Souvenir Shop": genericStore,
  "Stationary Store": printShop,
  "Tattoo Parlor": tattooShop,
  "The UPS Store": upsStore,
  "Travel Agency": genericStore,
  "Wellness Center": wellness,
  Other: genericStore,
};

const images = new Map(Object.entries(StoreTypeImages));

export const resolveStoreTypeImage = (type?: string | null) =>
  images.get(type ?? "") ?? genericStore;
