import { appTranslator } from "@tarvik/i18n/appTranslator";
import type { PhoneNumberValue } from "@tarvik/rn-components/PhoneNumberInput";
import { emailExp } from "@tarvik/utils/emailExp";

export interface UserDetails {
  firstName: string;
  lastName: string;
  email: string;
  /** Absent while the field is empty. */
  phone?: Pick<PhoneNumberValue, "number" | "valid">;
}

type StoredUser = { [Field in keyof UserDetails]?: string | null };

/** What is wrong with a field's value among the others, in the language of the interface. */
type Rule<Field extends keyof UserDetails> = (
  value: UserDetails[Field],
  details: UserDetails,
) => string | undefined;

const texts = "rn-app:helpers.forms.userDetailsFormValidation";

export const getFirstNameValidationSchema = (): Rule<"firstName"> => (firstName) =>
  firstName.trim() ? undefined : appTranslator.t(`${texts}.firstName.required`);

export const getLastNameValidationSchema = (): Rule<"lastName"> => (lastName) =>
  lastName.trim() ? undefined : appTranslator.t(`${texts}.lastName.required`);

// An account is reached and signed in to by either: one of the two has to stay.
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
