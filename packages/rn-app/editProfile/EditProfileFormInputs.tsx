import { View } from "react-native";
import { FormProvider, useFormContext, type UseFormReturn } from "react-hook-form";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { tw } from "@tarvik/theme/tw";

import { EmailInput, NameInput, PhoneNumberInput } from "./formFields";
import { getUserDetailsValidationSchema, type UserDetails } from "./userDetails";

const rules = getUserDetailsValidationSchema();

interface Props {
  /**
   * The form that the fields belong to. Without this, they belong to the `FormProvider` around
   * them.
   */
  formContext?: UseFormReturn<UserDetails>;
  disabled?: Partial<Record<keyof UserDetails, boolean>>;
}

export function EditProfileFormInputs({ formContext, disabled = {} }: Props) {
  const { t } = useTranslation("rn-app");
  const enclosing = useFormContext<UserDetails>();
  return (
    <FormProvider {...(formContext ?? enclosing)}>
      <View style={tw`gap-4`}>
        <NameInput
          name="firstName"
          rules={{ validate: rules.firstName }}
          label={t("screen.editProfile.firstName.label")}
          disabled={disabled.firstName}
          textContentType="givenName"
          autoComplete="given-name"
        />
        <NameInput
          name="lastName"
          rules={{ validate: rules.lastName }}
          label={t("screen.editProfile.lastName.label")}
          disabled={disabled.lastName}
          textContentType="familyName"
          autoComplete="family-name"
        />
        {/* One of these two must be filled in, so a change of one also checks the other. */}
        <PhoneNumberInput
          name="phone"
          rules={{ validate: rules.phone, deps: "email" }}
          disabled={disabled.phone}
        />
        <EmailInput
          name="email"
          rules={{ validate: rules.email, deps: "phone" }}
          disabled={disabled.email}
        />
      </View>
    </FormProvider>
  );
}
