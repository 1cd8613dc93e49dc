import { Form, splitFrameProps, type FormFieldProps } from "./Form";
import { Select, type SelectProps } from "./Select";

export type FormSelectProps<Value> = SelectProps<Value> &
  Omit<FormFieldProps, "children" | "description" | "descriptionStyle">;

/** A labelled select field. */
export function FormSelect<Value>(props: FormSelectProps<Value>) {
  const [frame, select] = splitFrameProps(props);
  return (
    <Form {...frame}>
      <Select<Value> {...select} />
    </Form>
  );
}
