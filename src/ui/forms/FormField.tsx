import type { ComponentProps, ReactNode } from "react";
import {
  type Control,
  type ControllerRenderProps,
  type FieldPath,
  type FieldValues,
  useController,
} from "react-hook-form";
import { Field } from "./Field";

interface FormFieldProps<Values extends FieldValues, Name extends FieldPath<Values>, Output>
  extends Omit<ComponentProps<typeof Field>, "error" | "children"> {
  form: { control: Control<Values, unknown, Output> };
  name: Name;
  /** Spread `field` on a native control; any other takes `field.value` and `field.onChange`. */
  children(field: ControllerRenderProps<Values, Name>): ReactNode;
}

/** A `Field` that holds one value of a `useZodForm` and shows its error. */
export function FormField<Values extends FieldValues, Name extends FieldPath<Values>, Output>({
  form,
  name,
  children,
  ...props
}: FormFieldProps<Values, Name, Output>) {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <Field error={fieldState.error?.message} {...props}>
      {children(field)}
    </Field>
  );
}
