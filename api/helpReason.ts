/**
 * Why a customer asks for support. The back end stores these sentences with the conversation, and
 * the app finds the conversation again by them: never change or translate them. The names were
 * asked for in these two styles, and never leave the app.
 */
export const HelpReason = {
  NEED_HELP_WITH_BOOKING: "Need help with my luggage storage booking",
  STORE_IS_CLOSED: "Store is closed",
  CANT_FIND_STORE: "Can't find store",
  STORE_REFUSED_BAGS: "Store refused bags",
  FEEL_UNSAFE_STORING_BAGS: "Feel unsafe storing bags",
  NEED_CUSTOMER_SUPPORT: "Need customer support",
  CANT_GET_BAGS: "Can't get bags",
  HAVE_SAFETY_ISSUE: "Have a safety issue",
  GOT_OVERCHARGED: "Got overcharged",
  NEED_MORE_TIME: "Need more time",
  CANT_UPDATE_BAGS: "Can't update my bags",
  MyBagsCannotFitInTheLocker: "My bags cannot fit in the locker and not larger size is available",
  CantPickUpLocker: "Can't pick up from locker",
  NeedHelpWithLockerDropOff: "Need help with locker drop off",
  LockerAutomaticCancellation: "My locker reservation was automatically cancelled",
} as const;

export type HelpReason = (typeof HelpReason)[keyof typeof HelpReason];
