/*
 * Puts text, phone, code and select fields next to each other in their empty, filled, disabled and
 * faulty states. The page itself holds only the values that more than one element reads or that
 * switch a message on. FormFields leaves its values and errors to react-hook-form, while
 * LanguagesField keeps its own multiple choice and the state of its card. The select fields and
 * the picker draw on one shared list of options.
 */
import { EmailInput, NameInput, PhoneNumberInput } from "@tarvik/rn-app/editProfile/formFields";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { FormPhoneNumberInput } from "@tarvik/rn-components/FormPhoneNumberInput";
import { FormPressableInput } from "@tarvik/rn-components/FormPressableInput";
import { FormSelect } from "@tarvik/rn-components/FormSelect";
import { OneTimeCodeInput } from "@tarvik/rn-components/OneTimeCodeInput";
import { makeOption, Picker } from "@tarvik/rn-components/Picker";
import type { PhoneNumberValue } from "@tarvik/rn-components/PhoneNumberInput";
import { Caption } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { FormProvider, useForm } from "react-hook-form";

import { Case, Page } from "./_layout";

/**
 * Made once, outside the components, so the option objects stay the same from render to render.
 * The starting selections are taken out of this array and not built anew, which keeps them
 * identical to the entries on offer.
 */
const languages = ["English", "Deutsch", "Español", "Français", "Italiano", "Português"].map(
  (label) => makeOption({ label }),
);

export default function InputsPage() {
  // Shared by three selects: the "Language" field and the dropdown both read and set it, and the
  // disabled one only shows it. Choosing "Deutsch" in either of the first two therefore changes
  // all three. The searchable select is left out and gets no value from here.
  const [language, setLanguage] = useState(languages[0]);
  // Undefined until the phone field first reports a value, and the caption says "no number" until
  // then. The check for phone before phone.valid keeps the message from reading a property of
  // undefined. Once a value is there, the message shows only while valid is false.
  const [phone, setPhone] = useState<PhoneNumberValue>();
  // Decided afresh at each completed code: 12345 sets it to true, and a completed 54321 sets it
  // back to false. Typing alone doesn't clear it here, since only onCompleted writes it.
  const [wrong, setWrong] = useState(false);
  return (
    <Page title="Inputs">
      <FormInput label="First name" placeholder="As on your ID" autoComplete="given-name" />
      <FormInput
        label="E-mail"
        description="Your booking and its code arrive here."
        defaultValue="mila@example"
        message="This address isn’t complete."
        keyboardType="email-address"
        autoCapitalize="none"
      />
      <FormInput label="Booking number" value="TV-48213" disabled />
      <FormInput
        label="Notizen für das Gepäckaufbewahrungsgeschäft (freiwillig)"
        defaultValue="Zwei große Koffer und ein Instrumentenkoffer"
      />
      <FormPressableInput label="Dates" placeholder="Choose your dates" />
      <FormPressableInput label="Dates" value="12 – 14 June" />
      <FormPressableInput label="Dates" value="12 – 14 June" disabled />
      <FormSelect
        label="Language"
        options={languages}
        value={language}
        onChange={setLanguage}
        titleString="Language"
      />
      <FormSelect
        label="Searchable"
        options={languages}
        placeholder="Choose one"
        searchable
        titleString="Language"
      />
      <FormSelect
        label="In a box under the field"
        options={languages}
        value={language}
        onChange={setLanguage}
        mode="dropdown"
        showDropdownFooter
      />
      <FormSelect label="Disabled" options={languages} value={language} disabled />
      <LanguagesField />
      <FormPhoneNumberInput
        label="Mobile number"
        defaultCountry="DE"
        onChange={setPhone}
        titleString="Select a country"
        message={phone && !phone.valid && "This number isn’t complete."}
      />
      <Caption testID="phone-value">
        {phone ? `${phone.number} ${phone.valid}` : "no number"}
      </Caption>
      <FormPhoneNumberInput label="Stored number, disabled" number="+447400123456" disabled />
      <Case name="NameInput, EmailInput and PhoneNumberInput, in a form">
        <FormFields />
      </Case>
      <Case name="One-time code: 12345 is wrong">
        <OneTimeCodeInput error={wrong} onCompleted={(code) => setWrong(code === "12345")} />
      </Case>
    </Page>
  );
}

/**
 * The fields are given names and rules but no form object; FormProvider puts the form into context
 * for them. They must stay inside it.
 */
function FormFields() {
  // Mode "all" validates on change and on blur, so errors can appear although nothing here submits
  // the form. The keys of defaultValues must equal the fields' names. The phone has no entry and
  // so starts as undefined.
  const form = useForm({ mode: "all", defaultValues: { name: "Mila Okafor", email: "" } });
  // In react-hook-form a string given as the required rule both switches the rule on and serves as
  // its error message. Emptying the name field thus yields the error "Required".
  const required = { required: "Required" };
  return (
    <FormProvider {...form}>
      <NameInput name="name" label="Full name" rules={required} />
      <EmailInput name="email" rules={required} />
      <PhoneNumberInput name="phone" rules={required} />
    </FormProvider>
  );
}

function LanguagesField() {
  const [open, setOpen] = useState(false);
  // The slice is a new array holding the same option objects, so the field starts with "English,
  // Deutsch" and the shared list stays as it is. The field's text is derived from this array at
  // each render and needs no state of its own.
  const [spoken, setSpoken] = useState(languages.slice(0, 2));
  // Serves both Done and dismissal. It touches only the open flag, so whatever onChange has stored
  // in spoken stays, whichever way the card is closed.
  const close = () => setOpen(false);
  return (
    <>
      <FormPressableInput
        label="Several, on a card"
        value={spoken.map(({ label }) => label).join(", ")}
        focused={open}
        onPress={() => setOpen(true)}
      />
      <Picker
        isMultiSelect
        visible={open}
        options={languages}
        selectedValue={spoken}
        onChange={setSpoken}
        onDone={close}
        onDismiss={close}
        dialogMode="card"
        dialogModalStyle={tw`max-w-[340px]`}
        titleString="Languages"
        doneString="Done"
      />
    </>
  );
}
