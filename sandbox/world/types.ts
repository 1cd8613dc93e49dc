export type ProductType =
  | "BAG_COMPACT"
  | "BAG_ODDSIZE"
  | "BAG_STANDARD"
  | "LOCKER_EXTRALARGE"
  | "LOCKER_LARGE"
  | "LOCKER_MEDIUM"
  | "LOCKER_SMALL";

export type DisplayStatus =
  | "CLOSED"
  | "CLOSED_AT_CHECK_IN"
  | "CLOSED_AT_CHECK_OUT"
  | "MAX_DAYS_EXCEEDED"
  | "OPEN"
  | "OUT_OF_CAPACITY";

export type StoreCheckInMethod =
  "AUTO" | "LOCKER_APP" | "LOCKER_CUSTOMER" | "MANUAL" | "MANUAL_CUSTOMER";

export type Coordinates = { latitude: number; longitude: number };

export type Holiday = { id: string; name: string; date: string };

export type City = {
  id: string;
  slug: string;
  name: string;
  state: string | null;
  /** Two letters, as in "GB". */
  country: string;
  timezone: string;
  currency: string;
  coordinates: Coordinates;
  holidays: Holiday[];
  /**
   * This isn't enumerable. City and store refer to each other, so a store couldn't be turned into
   * JSON otherwise.
   */
  mainStore: Store | null;
};

/** `dayOfWeek` is 0 for Monday; times are "HH:mm:ss". */
export type OpeningHour = { dayOfWeek: number; openTime: string; closeTime: string };

/** Dates are days at the store, such as "2027-03-01", both included. */
export type OpeningHourException = {
  startDate: string;
  endDate: string;
  openTime: string | null;
  closeTime: string | null;
  closed: boolean;
  reason: string | null;
  holidayId: string | null;
};

export type StoreProduct = {
  type: ProductType;
  /** Hundredths of the currency unit, per item and day. */
  price: number;
  dimensions: string | null;
};

export type ImageRef = { externalId: string };

/**
 * Has all fields of the schema's `StorageSpot`, except for `distance` and `displayStatus`. These
 * depend on the request, so `toStorageSpot` adds them.
 */
export type Store = {
  id: string;
  nickname: string;
  name: string;
  type: string;
  price: number;
  lowestPrice: number;
  locale: string;
  tips: boolean;
  visibilityBoost: boolean;
  products: StoreProduct[];
  /**
   * How long a locker waits until the customer confirms, in seconds. Null means without a limit.
   */
  dopuTimeout: number | null;
  gmbExternalId: string | null;
  gmbLocationName: string | null;
  gmbLocationPlaceId: string | null;
  address: { street: string; zipCode: string };
  checkInMethod: StoreCheckInMethod;
  customerCicoEnabled: boolean;
  city: City;
  coordinates: Coordinates;
  directions: string;
  excludedReservationSources: string[];
  kioskImage: ImageRef | null;
  maxDays: number | null;
  openingHours: OpeningHour[];
  openingHourExceptions: OpeningHourException[];
  partnershipInfo: { partnership: "HOTEL"; freeDays: number; keepsFee: boolean } | null;
  acceptsDirectPayments: boolean;
  pictures: ImageRef[];
  productImages: { externalId: string; subType: string }[];
  reviewCount: number;
  rating: number | null;
  services: { key: string; name: string }[];
  tags: { key: string; name: string; colorHex: string; weight: number }[];
  thumbnail: ImageRef | null;
  chatEnabled: boolean;

  // The schema doesn't have the following fields. Only the sandbox uses them.

  /** A "paused" store can be looked at but not booked. A "delisted" one is not found. */
  listing: "active" | "paused" | "delisted";
  /** Items (bags, or locker compartments) that fit at the same time; 0 is a full store. */
  capacity: number;
  /** How many days ahead a stay may begin. Null means any time. */
  maxDaysInAdvance: number | null;
  /** Compartments per locker size; empty for shops. */
  compartments: Partial<Record<ProductType, number>>;
  /** The name that Japanese searches get. */
  nicknameJa: string;
};

/** The codes with which a price quote refuses a stay. */
export type StayRefusal =
  | "invalid_dates"
  | "max_days_exceeded"
  | "max_days_in_advance_exceeded"
  | "out_of_capacity"
  | "store_is_closed_on_dates"
  | "store_is_not_active";

export type Stay = {
  /** ISO texts on the store's clock, or with an offset. */
  checkIn: string;
  checkOut: string;
  /** Items to be stored; 1 when absent. */
  items?: number;
  /** Items that other bookings have in the store during the stay; 0 when absent. */
  booked?: number;
  /** The time on the sandbox's clock. */
  now: Date;
};

export type StoreFilter = {
  checkInDate?: string | null;
  checkOutDate?: string | null;
  bags?: number | null;
  excludeUnavailable?: boolean | null;
  capacityCheck?: boolean | null;
  includeLockers?: boolean | null;
};

export type NearbySearch = {
  /** Without this, distances are null, and stores are in no special order. */
  coordinates?: Coordinates | null;
  ids?: readonly (string | null)[] | null;
  /** How many stores to return, 20 if absent. */
  first?: number | null;
  /** How many stores to skip first. */
  skip?: number;
  /** The greatest distance in metres. If absent, it is 50,000, or unlimited for a search by ids. */
  distance?: number | null;
  filter?: StoreFilter | null;
  /** Returns how many items are booked at a store during the filter's dates. */
  bookedAt?: (storeId: string) => number;
  now: Date;
};

/** A store as a search has found it. */
export type StoreHit = {
  store: Store;
  /** Metres. */
  distance: number | null;
  displayStatus: DisplayStatus;
};

export type NearbyResult = { hits: StoreHit[]; hasMore: boolean };

export type StoreReview = {
  id: string;
  rating: number;
  feedback: string | null;
  /** The English translation. Null if the review is in English. */
  translatedFeedback: string | null;
  completedAt: string;
  user: { firstName: string; lastName: string; profilePictureUrl: string | null };
  /** In the order "RELEVANCE", higher ones come first. */
  relevance: number;
};

export type World = {
  seed: number;
  cities: readonly City[];
  stores: readonly Store[];
  /** Every store, delisted ones included. */
  storeById: ReadonlyMap<string, Store>;
  /** The rating of all stores together, which the service advertises. */
  aggregateRating: { averageRating: number; count: number };
};

/** The query in the address of a request to the maps service. */
export type MapsQuery = Readonly<Record<string, string | undefined>>;

export type AddressComponent = { long_name: string; short_name: string; types: string[] };

export type GeocodeResult = {
  place_id: string;
  formatted_address: string;
  address_components: AddressComponent[];
  geometry: {
    location: { lat: number; lng: number };
    location_type: string;
    viewport: {
      northeast: { lat: number; lng: number };
      southwest: { lat: number; lng: number };
    };
  };
  types: string[];
};

export type MapsStatus = "OK" | "ZERO_RESULTS" | "INVALID_REQUEST" | "NOT_FOUND";

export type AutocompleteBody = {
  status: MapsStatus;
  predictions: {
    place_id: string;
    description: string;
    structured_formatting: { main_text: string; secondary_text?: string };
    types: string[];
  }[];
};

export type GeocodeBody = { status: MapsStatus; results: GeocodeResult[] };

export type TextSearchBody = {
  status: MapsStatus;
  results: (Omit<GeocodeResult, "address_components"> & { name: string })[];
};

export type PlaceDetailsBody = {
  status: MapsStatus;
  result?: {
    name: string;
    address_components: AddressComponent[];
    opening_hours?: {
      periods: { open: { day: number; time: string }; close?: { day: number; time: string } }[];
    };
  };
};
