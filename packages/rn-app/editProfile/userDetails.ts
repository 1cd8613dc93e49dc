import { appTranslator } from "@tarvik/i18n/appTranslator";
import type { PhoneNumberValue } from "@tarvik/rn-components/PhoneNumberInput";
import { emailExp } from "@tarvik/utils/emailExp";

export interface UserDetails {
  firstName: string;
  lastName: string;
  email: string;
  /** Missing while the field is empty. */
  phone?: Pick<PhoneNumberValue, "number" | "valid">;
}

type StoredUser = { [Field in keyof UserDetails]?: string | null };

/**
 * Returns what is wrong with a field's value, in the app's language, or nothing. `details` has the
 * values of all fields.
 */
type Rule<Field extends keyof UserDetails> = (
  value: UserDetails[Field],
  details: UserDetails,
) => string | undefined;

const texts = "rn-app:helpers.forms.userDetailsFormValidation";

export const getFirstNameValidationSchema = (): Rule<"firstName"> => (firstName) =>
  firstName.trim() ? undefined : appTranslator.t(`${texts}.firstName.required`);

export const getLastNameValidationSchema = (): Rule<"lastName"> => (lastName) =>
  lastName.trim() ? undefined : appTranslator.t(`${texts}.lastName.required`);

// People sign in with their address or their phone number, so an account needs at least one.
export const getEmailValidationSchema =
  (): Rule<"email"> =>
  (email, { phone }) => {
    if (email) return emailExp.test(email) ? undefined : appTranslator.t(`${texts}.email.notValid`);
    return phone?.number ? undefined : appTranslator.t(`${texts}.email.required`);
  };

export const getPhoneValidationSchema =
  (): Rule<"phone"> =>
  (phone, { email }) => {
    if (phone?.number) return phone.valid ? undefined : appTranslator.t(`${texts}.phone.validity`);
    return email ? undefined : appTranslator.t(`${texts}.phone.required`);
  };

export const getUserDetailsValidationSchema = () => ({
  firstName: getFirstNameValidationSchema(),
  lastName: getLastNameValidationSchema(),
  email: getEmailValidationSchema(),
  phone: getPhoneValidationSchema(),
});

export const getUserDetailsInitialValues = (user?: StoredUser | null): UserDetails => ({
  firstName: user?.firstName ?? "",
  lastName: user?.lastName ?? "",
  email: user?.email ?? "",
  phone: user?.phone ? { number: user.phone, valid: true } : undefined,
});
