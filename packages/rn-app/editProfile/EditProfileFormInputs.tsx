import { View } from "react-native";
import { Controller, useFormContext, type UseFormReturn } from "react-hook-form";

import { getCurrentLocale } from "@tarvik/i18n/appTranslator";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { emailInputProps } from "@tarvik/rn-components/emailInputProps";
import { FormInput, type FormInputProps } from "@tarvik/rn-components/FormInput";
import { FormPhoneNumberInput } from "@tarvik/rn-components/FormPhoneNumberInput";
import { tw } from "@tarvik/theme/tw";

import { getUserDetailsValidationSchema, type UserDetails } from "./userDetails";

type TextField = "firstName" | "lastName" | "email";

const hints: Record<TextField, FormInputProps> = {
  firstName: { autoComplete: "given-name", textContentType: "givenName" },
  lastName: { autoComplete: "family-name", textContentType: "familyName" },
  email: emailInputProps,
};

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
  const { control, formState: storedState } = formContext ?? enclosing;
  const storedPhone = storedState.defaultValues?.phone?.number ?? "";

  const renderText = (name: TextField) => (
    <Controller
      control={control}
      name={name}
      // A change of the address also checks the phone number, because one of them must be filled
      // in.
      rules={{ validate: rules[name], deps: name === "email" ? "phone" : undefined }}
      render={({ field, fieldState, formState }) => (
        <FormInput
          label={t(`screen.editProfile.${name}.label`)}
          message={(fieldState.isTouched || formState.isSubmitted) && fieldState.error?.message}
          value={field.value}
          onChangeText={(text) => field.onChange(name === "email" ? text.trim() : text)}
          onBlur={field.onBlur}
          disabled={disabled[name]}
          clearButtonMode="while-editing"
          returnKeyType="done"
          {...hints[name]}
        />
      )}
    />
  );

  return (
    <View style={tw`gap-4`}>
      {renderText("firstName")}
      {renderText("lastName")}
      <Controller
        control={control}
        name="phone"
        rules={{ validate: rules.phone, deps: "email" }}
        render={({ field, fieldState }) => (
          <FormPhoneNumberInput
            // The field reads `number` only at first, so another stored number needs a new field.
            key={storedPhone}
            label={t("screen.editProfile.phone.label")}
            message={fieldState.error?.message}
            number={storedPhone}
            defaultCountry={getCurrentLocale()?.countryCode}
            onChange={field.onChange}
            onBlur={field.onBlur}
            disabled={disabled.phone}
            clearButtonMode="while-editing"
            titleString={t("screen.editProfile.phone.title")}
            searchPlaceholder={t("screen.editProfile.phone.searchPlaceholder")}
            doneString={t("screen.editProfile.phone.done")}
            cancelString={t("screen.editProfile.phone.cancel")}
          />
        )}
      />
      {renderText("email")}
    </View>
  );
}
