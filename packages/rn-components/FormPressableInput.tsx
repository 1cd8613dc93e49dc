import { Form, type FormFieldProps } from "./Form";
import { PressableInput, type PressableInputProps } from "./PressableInput";

export type FormPressableInputProps = PressableInputProps &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A labelled field that opens something. */
export function FormPressableInput({
  label,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  messageStyle,
  ...inputProps
}: FormPressableInputProps) {
  return (
    <Form {...{ label, message, onPressMessage, viewStyle, labelStyle, messageStyle }}>
      <PressableInput {...inputProps} />
    </Form>
  );
}
