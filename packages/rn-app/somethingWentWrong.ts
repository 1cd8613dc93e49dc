/**
 * The text for every failure that has no words of its own. Its key is named after signing up, which
 * says the same.
 */
export const SOMETHING_WENT_WRONG = "rn-app:hooks.getRegistrationError.unknown";
