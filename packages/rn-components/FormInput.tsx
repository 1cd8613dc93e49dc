import { Form, splitFrameProps, type FormFieldProps } from "./Form";
import { Input, type InputProps } from "./Input";

export type FormInputProps = InputProps & Omit<FormFieldProps, "children">;

/** A labelled text field. */
export function FormInput(props: FormInputProps) {
  const [frame, input] = splitFrameProps(props);
  return (
    <Form {...frame}>
      <Input {...input} />
    </Form>
  );
}
