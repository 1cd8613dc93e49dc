import { Form, splitFrameProps, type FormFieldProps } from "./Form";
import { PressableInput, type PressableInputProps } from "./PressableInput";

export type FormPressableInputProps = PressableInputProps &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A `PressableInput` with a label. */
export function FormPressableInput(props: FormPressableInputProps) {
  const [frame, input] = splitFrameProps(props);
  return (
    <Form {...frame}>
      <PressableInput {...input} />
    </Form>
  );
}
