import { Form, splitFrameProps, type FormFieldProps } from "./Form";
import { PhoneNumberInput, type PhoneNumberInputProps } from "./PhoneNumberInput";

export type FormPhoneNumberInputProps = PhoneNumberInputProps &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A labelled phone number field. */
export function FormPhoneNumberInput(props: FormPhoneNumberInputProps) {
  const [frame, input] = splitFrameProps(props);
  return (
    <Form {...frame}>
      <PhoneNumberInput {...input} />
    </Form>
  );
}
