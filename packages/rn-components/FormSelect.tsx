import { Form, type FormFieldProps } from "./Form";
import { Select, type SelectProps } from "./Select";

export type FormSelectProps<Value> = SelectProps<Value> &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A labelled select field. */
export function FormSelect<Value>({
  label,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  messageStyle,
  ...selectProps
}: FormSelectProps<Value>) {
  return (
    <Form {...{ label, message, onPressMessage, viewStyle, labelStyle, messageStyle }}>
      <Select {...selectProps} />
    </Form>
  );
}
