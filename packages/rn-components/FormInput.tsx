import { Form, type FormFieldProps } from "./Form";
import { Input, type InputProps } from "./Input";

export type FormInputProps = InputProps & Omit<FormFieldProps, "children">;

/** A labelled text field. */
export function FormInput({
  label,
  description,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  descriptionStyle,
  messageStyle,
  ...inputProps
}: FormInputProps) {
  const frame = { label, description, message, onPressMessage, viewStyle };
  return (
    <Form {...frame} {...{ labelStyle, descriptionStyle, messageStyle }}>
      <Input {...inputProps} />
    </Form>
  );
}
