import { Form, type FormFieldProps } from "./Form";
import { PhoneNumberInput, type PhoneNumberInputProps } from "./PhoneNumberInput";

export type FormPhoneNumberInputProps = PhoneNumberInputProps &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A labelled phone number field. */
export function FormPhoneNumberInput({
  label,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  messageStyle,
  ...inputProps
}: FormPhoneNumberInputProps) {
  return (
    <Form {...{ label, message, onPressMessage, viewStyle, labelStyle, messageStyle }}>
      <PhoneNumberInput {...inputProps} />
    </Form>
  );
}
