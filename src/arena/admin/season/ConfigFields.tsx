import type { ReactNode } from "react";
import { type FieldPathByValue, useController, useFormContext } from "react-hook-form";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { FormField } from "@/ui/forms/FormField";
import { Input, type InputProps } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import type { ArenaConfigForm } from "./configForm";
import { texts } from "./texts";

export const useConfigForm = () => useFormContext<ArenaConfigForm>();

/** Fields on a card, side by side where there is room. */
export function FieldCard({ children }: { children: ReactNode }) {
  return <Card className="grid gap-4 @xl:grid-cols-2">{children}</Card>;
}

interface ConfigInputProps extends Pick<InputProps, "type" | "placeholder" | "className"> {
  name: FieldPathByValue<ArenaConfigForm, string>;
  label: Text;
}

/** A number, unless `type` says otherwise. */
export function ConfigInput({ name, label, type = "number", placeholder, className }: ConfigInputProps) {
  const t = useText();
  return (
    <FormField
      form={useConfigForm()}
      name={name}
      label={t(label)}
      aside={type === "datetime-local" && "UTC"}
      className={className}
    >
      {(field) => (
        <Input
          type={type}
          step={type === "number" ? "any" : undefined}
          placeholder={placeholder ?? t(texts.undecided)}
          {...field}
        />
      )}
    </FormField>
  );
}

interface ConfigSwitchProps {
  name: FieldPathByValue<ArenaConfigForm, boolean>;
  on: string;
  off: string;
}

export function ConfigSwitch({ name, on, off }: ConfigSwitchProps) {
  const { field } = useController({ control: useConfigForm().control, name });
  return (
    <Switch
      label={field.value ? on : off}
      checked={field.value}
      onCheckedChange={field.onChange}
      className="col-span-full"
    />
  );
}
