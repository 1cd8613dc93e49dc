/**
 * Defines closed sets of string values for a storage booking domain: cities, coupons, stores,
 * lockers, reservations, refunds, reviews and price quotes. Each set is a constant object paired
 * with a type of the same name, so one import gives both a runtime lookup and a compile-time
 * union. The union is computed from the object, which makes the object the single place where a
 * value is added or removed. Nothing here validates input: a string arriving at runtime has to be
 * compared with the object's values before it can be relied on to belong to the set.
 */
export const CityOrderByField = {
  Featured: 'FEATURED',
  PaFeatured: 'PA_FEATURED',
  Priority: 'PRIORITY'
} as const;

/**
 * Works in two steps: `keyof typeof` yields the keys 'Featured' | 'PaFeatured' | 'Priority', and
 * indexing the object type with them yields the values 'FEATURED' | 'PA_FEATURED' | 'PRIORITY'. So
 * the type accepts 'PA_FEATURED' but rejects the key 'PaFeatured'. Without `as const` on the
 * object the values would widen and this type would become plain `string`. The type may reuse the
 * constant's name because TypeScript keeps types and values in separate namespaces.
 */
export type CityOrderByField = typeof CityOrderByField[keyof typeof CityOrderByField];
export const CommissionType = {
  Monetary: 'MONETARY',
  Percentage: 'PERCENTAGE'
} as const;

/**
 * Both values also occur in CouponType, so a CommissionType can be assigned to a CouponType
 * without a cast. The reverse fails to compile, because 'CREDITS' has no counterpart here.
 */
export type CommissionType = typeof CommissionType[keyof typeof CommissionType];
/**
 * Every value is a non-empty string and therefore truthy, 'COUPON_NOT_FOUND' included. Test for
 * success by comparing with CouponStatus.Valid, not by checking that a status is present.
 */
export const CouponStatus = {
  CouponCityNotAllowed: 'COUPON_CITY_NOT_ALLOWED',
  CouponExpired: 'COUPON_EXPIRED',
  CouponHasntStartedYet: 'COUPON_HASNT_STARTED_YET',
  CouponLimitExceeded: 'COUPON_LIMIT_EXCEEDED',
  CouponMinAmountNotReached: 'COUPON_MIN_AMOUNT_NOT_REACHED',
  CouponMinDaysNotReached: 'COUPON_MIN_DAYS_NOT_REACHED',
  CouponNotFound: 'COUPON_NOT_FOUND',
  CouponOnlyValidForHotels: 'COUPON_ONLY_VALID_FOR_HOTELS',
  CouponOnlyValidForNewStores: 'COUPON_ONLY_VALID_FOR_NEW_STORES',
  CouponOnlyValidForUsersWithMarketingConsent: 'COUPON_ONLY_VALID_FOR_USERS_WITH_MARKETING_CONSENT',
  CouponOwnerNotAuthorized: 'COUPON_OWNER_NOT_AUTHORIZED',
  CouponPerProductQuantityNotReached: 'COUPON_PER_PRODUCT_QUANTITY_NOT_REACHED',
  CouponPlatformNotAllowed: 'COUPON_PLATFORM_NOT_ALLOWED',
  CouponReservationSourceExcluded: 'COUPON_RESERVATION_SOURCE_EXCLUDED',
  CouponServiceNotAllowed: 'COUPON_SERVICE_NOT_ALLOWED',
  CouponStoreLimitExceeded: 'COUPON_STORE_LIMIT_EXCEEDED',
  CouponStoreNotAllowed: 'COUPON_STORE_NOT_ALLOWED',
  CouponSupportedOnAppsOnly: 'COUPON_SUPPORTED_ON_APPS_ONLY',
  CouponUserLimitExceeded: 'COUPON_USER_LIMIT_EXCEEDED',
  MonetaryCouponMustMatchStoreCurrency: 'MONETARY_COUPON_MUST_MATCH_STORE_CURRENCY',
  OnlyCreditsCouponsCanBeRedeemed: 'ONLY_CREDITS_COUPONS_CAN_BE_REDEEMED',
  PleaseRedeemCouponFirst: 'PLEASE_REDEEM_COUPON_FIRST',
  Valid: 'VALID'
} as const;

/**
 * A switch over this union can be made exhaustive by assigning the leftover case to `never`; a
 * newly added status then shows up as a compile error at that switch.
 */
export type CouponStatus = typeof CouponStatus[keyof typeof CouponStatus];
export const CouponType = {
  Credits: 'CREDITS',
  Monetary: 'MONETARY',
  Percentage: 'PERCENTAGE'
} as const;

export type CouponType = typeof CouponType[keyof typeof CouponType];
/**
 * Closure is spread over several values, so comparing with Closed alone misses ClosedAtCheckIn and
 * ClosedAtCheckOut.
 */
export const DisplayStatus = {
  Closed: 'CLOSED',
  ClosedAtCheckIn: 'CLOSED_AT_CHECK_IN',
  ClosedAtCheckOut: 'CLOSED_AT_CHECK_OUT',
  MaxDaysExceeded: 'MAX_DAYS_EXCEEDED',
  Open: 'OPEN',
  OutOfCapacity: 'OUT_OF_CAPACITY'
} as const;

export type DisplayStatus = typeof DisplayStatus[keyof typeof DisplayStatus];
export const LockerStatus = {
  Cancelled: 'CANCELLED',
  CheckedIn: 'CHECKED_IN',
  CheckedOut: 'CHECKED_OUT',
  New: 'NEW'
} as const;

export type LockerStatus = typeof LockerStatus[keyof typeof LockerStatus];
/**
 * Never is the string 'NEVER', which is truthy, so a plain boolean test on this setting would
 * treat it like Always. Compare with the members explicitly.
 */
export const OpenAppStore = {
  Always: 'ALWAYS',
  MobileOnly: 'MOBILE_ONLY',
  Never: 'NEVER'
} as const;

export type OpenAppStore = typeof OpenAppStore[keyof typeof OpenAppStore];
export const PartnershipType = {
  Hotel: 'HOTEL'
} as const;

/**
 * With a single member the union collapses to the literal type 'HOTEL'. Adding a second member
 * widens it, and code that assumed one possible value may then stop compiling.
 */
export type PartnershipType = typeof PartnershipType[keyof typeof PartnershipType];
export const PoiOrderByField = {
  Distance: 'DISTANCE',
  Tier: 'TIER'
} as const;

export type PoiOrderByField = typeof PoiOrderByField[keyof typeof PoiOrderByField];
export const PoiType = {
  Airport: 'AIRPORT',
  AmusementPark: 'AMUSEMENT_PARK',
  Beach: 'BEACH',
  BusStation: 'BUS_STATION',
  EventVenue: 'EVENT_VENUE',
  Mall: 'MALL',
  Monument: 'MONUMENT',
  Museum: 'MUSEUM',
  Neighborhood: 'NEIGHBORHOOD',
  NotableStreet: 'NOTABLE_STREET',
  Other: 'OTHER',
  Park: 'PARK',
  Port: 'PORT',
  Stadium: 'STADIUM',
  SubwayStation: 'SUBWAY_STATION',
  TouristAttraction: 'TOURIST_ATTRACTION',
  TownSquare: 'TOWN_SQUARE',
  TrainStation: 'TRAIN_STATION',
  University: 'UNIVERSITY'
} as const;

export type PoiType = typeof PoiType[keyof typeof PoiType];
/**
 * Values carry a BAG_ or LOCKER_ prefix, so the two families can be told apart by prefix, but the
 * size words differ between them: 'BAG_STANDARD' has no 'LOCKER_STANDARD' equivalent.
 */
export const ProductType = {
  BagCompact: 'BAG_COMPACT',
  BagOddsize: 'BAG_ODDSIZE',
  BagStandard: 'BAG_STANDARD',
  LockerExtralarge: 'LOCKER_EXTRALARGE',
  LockerLarge: 'LOCKER_LARGE',
  LockerMedium: 'LOCKER_MEDIUM',
  LockerSmall: 'LOCKER_SMALL'
} as const;

export type ProductType = typeof ProductType[keyof typeof ProductType];
export const RefundPolicy = {
  ManualRefund: 'MANUAL_REFUND',
  NoRefund: 'NO_REFUND',
  RefundSamePaymentMethod: 'REFUND_SAME_PAYMENT_METHOD',
  RefundToCredits: 'REFUND_TO_CREDITS'
} as const;

export type RefundPolicy = typeof RefundPolicy[keyof typeof RefundPolicy];
/**
 * FoundAnotherService, Other, PaidWithCashInstead and StoreClosed have the same strings in
 * ReviewReason. A bare 'STORE_CLOSED' therefore doesn't reveal which set it came from.
 */
export const RefundReason = {
  CantFindLocker: 'CANT_FIND_LOCKER',
  CantFindStore: 'CANT_FIND_STORE',
  ChangeOfPlans: 'CHANGE_OF_PLANS',
  ExpectedLockers: 'EXPECTED_LOCKERS',
  FoundAnotherService: 'FOUND_ANOTHER_SERVICE',
  LocationTooFar: 'LOCATION_TOO_FAR',
  LockerUnavailable: 'LOCKER_UNAVAILABLE',
  MyBagsCannotFitInTheLocker: 'MY_BAGS_CANNOT_FIT_IN_THE_LOCKER',
  NoSupplyForStoreRebook: 'NO_SUPPLY_FOR_STORE_REBOOK',
  Other: 'OTHER',
  PaidWithCashInstead: 'PAID_WITH_CASH_INSTEAD',
  StoreClosed: 'STORE_CLOSED',
  TestBooking: 'TEST_BOOKING',
  UncomfortableLocation: 'UNCOMFORTABLE_LOCATION',
  UseAnotherLocation: 'USE_ANOTHER_LOCATION',
  WrongBagNumber: 'WRONG_BAG_NUMBER',
  WrongDates: 'WRONG_DATES',
  WrongNumberOfLockerDoors: 'WRONG_NUMBER_OF_LOCKER_DOORS'
} as const;

export type RefundReason = typeof RefundReason[keyof typeof RefundReason];
export const Region = {
  Africa: 'AFRICA',
  Asia: 'ASIA',
  CentralAmerica: 'CENTRAL_AMERICA',
  Europe: 'EUROPE',
  MiddleEast: 'MIDDLE_EAST',
  NorthAmerica: 'NORTH_AMERICA',
  Oceania: 'OCEANIA',
  SouthAmerica: 'SOUTH_AMERICA'
} as const;

export type Region = typeof Region[keyof typeof Region];
/**
 * Has the same values as StoreCheckInMethod. Unions of string literals are compared by content, so
 * the compiler lets the two be swapped freely until one of them gains or loses a value.
 */
export const ReservationCheckInMethod = {
  Auto: 'AUTO',
  LockerApp: 'LOCKER_APP',
  LockerCustomer: 'LOCKER_CUSTOMER',
  Manual: 'MANUAL',
  ManualCustomer: 'MANUAL_CUSTOMER'
} as const;

export type ReservationCheckInMethod = typeof ReservationCheckInMethod[keyof typeof ReservationCheckInMethod];
export const ReservationCheckInSource = {
  Admin: 'ADMIN',
  Auto: 'AUTO',
  Customer: 'CUSTOMER',
  Partner: 'PARTNER'
} as const;

export type ReservationCheckInSource = typeof ReservationCheckInSource[keyof typeof ReservationCheckInSource];
export const ReservationPaymentReceiver = {
  Store: 'STORE',
  Tarvik: 'TARVIK'
} as const;

export type ReservationPaymentReceiver = typeof ReservationPaymentReceiver[keyof typeof ReservationPaymentReceiver];
export const ReservationSource = {
  Online: 'ONLINE',
  PartnerAcquired: 'PARTNER_ACQUIRED',
  WalkIn: 'WALK_IN'
} as const;

export type ReservationSource = typeof ReservationSource[keyof typeof ReservationSource];
/**
 * CancellationRequested and Cancelled are separate states, so a check for one doesn't cover the
 * other. 'CANCELLED' is also a LockerStatus value, which means comparing a reservation status with
 * LockerStatus.Cancelled compiles and matches.
 */
export const ReservationStatus = {
  CancellationRequested: 'CANCELLATION_REQUESTED',
  Cancelled: 'CANCELLED',
  Confirmed: 'CONFIRMED',
  Failed: 'FAILED',
  NoShow: 'NO_SHOW',
  Processing: 'PROCESSING',
  TimedOut: 'TIMED_OUT'
} as const;

export type ReservationStatus = typeof ReservationStatus[keyof typeof ReservationStatus];
export const ReviewOrderByField = {
  CompletedAt: 'COMPLETED_AT',
  PreferredLanguage: 'PREFERRED_LANGUAGE',
  Rating: 'RATING',
  Relevance: 'RELEVANCE',
  UserId: 'USER_ID'
} as const;

export type ReviewOrderByField = typeof ReviewOrderByField[keyof typeof ReviewOrderByField];
export const ReviewReason = {
  AdditionalSecurity: 'ADDITIONAL_SECURITY',
  ChargedExtraAtStore: 'CHARGED_EXTRA_AT_STORE',
  ConvenientLocation: 'CONVENIENT_LOCATION',
  EasyCico: 'EASY_CICO',
  FastService: 'FAST_SERVICE',
  FoundAnotherService: 'FOUND_ANOTHER_SERVICE',
  FriendlyStaff: 'FRIENDLY_STAFF',
  HardCico: 'HARD_CICO',
  HardToFindStore: 'HARD_TO_FIND_STORE',
  InconvenientLocation: 'INCONVENIENT_LOCATION',
  OpenLate: 'OPEN_LATE',
  Other: 'OTHER',
  OverchargedDueToCico: 'OVERCHARGED_DUE_TO_CICO',
  PaidWithCashInstead: 'PAID_WITH_CASH_INSTEAD',
  PartnerDidNotKnowTarvik: 'PARTNER_DID_NOT_KNOW_TARVIK',
  PartnerWasNotPaid: 'PARTNER_WAS_NOT_PAID',
  PoorStaffService: 'POOR_STAFF_SERVICE',
  SafetyConcerns: 'SAFETY_CONCERNS',
  StoreClosed: 'STORE_CLOSED',
  TechnicalIssues: 'TECHNICAL_ISSUES',
  TurnedAwayByStore: 'TURNED_AWAY_BY_STORE',
  UnprofessionalProcess: 'UNPROFESSIONAL_PROCESS',
  WrongExpectationsDedicatedBusiness: 'WRONG_EXPECTATIONS_DEDICATED_BUSINESS',
  WrongExpectationsLockers: 'WRONG_EXPECTATIONS_LOCKERS'
} as const;

export type ReviewReason = typeof ReviewReason[keyof typeof ReviewReason];
/**
 * Matching is case-sensitive: 'ASC' fits the derived type, while 'asc' is a compile error.
 */
export const SortOrderDirection = {
  Asc: 'ASC',
  Desc: 'DESC'
} as const;

export type SortOrderDirection = typeof SortOrderDirection[keyof typeof SortOrderDirection];
export const StoragePriceQuotePaymentSource = {
  Card: 'CARD',
  Credits: 'CREDITS',
  Store: 'STORE'
} as const;

export type StoragePriceQuotePaymentSource = typeof StoragePriceQuotePaymentSource[keyof typeof StoragePriceQuotePaymentSource];
/**
 * A subset of StoragePriceQuotePaymentSource without 'STORE'. A destination can be passed where a
 * source is expected, but a source must first be narrowed to exclude 'STORE' before it can serve
 * as a destination.
 */
export const StoragePriceQuoteRefundDestination = {
  Card: 'CARD',
  Credits: 'CREDITS'
} as const;

export type StoragePriceQuoteRefundDestination = typeof StoragePriceQuoteRefundDestination[keyof typeof StoragePriceQuoteRefundDestination];
export const StoreCheckInMethod = {
  Auto: 'AUTO',
  LockerApp: 'LOCKER_APP',
  LockerCustomer: 'LOCKER_CUSTOMER',
  Manual: 'MANUAL',
  ManualCustomer: 'MANUAL_CUSTOMER'
} as const;

/**
 * `as const` makes the object's properties readonly for the compiler only; it doesn't freeze the
 * object at runtime, so a write through a cast would change the value for every importer.
 */
export type StoreCheckInMethod = typeof StoreCheckInMethod[keyof typeof StoreCheckInMethod];
