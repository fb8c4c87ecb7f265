import { createContext, type ReactNode, use } from "react";
import type { Draft } from "@/core/editing/useDraft";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Input, type InputProps } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import type { StoredSeason } from "./api";
import type { ArenaConfigForm } from "./configForm";
import { FIELD_LABELS } from "./fieldLabels";
import { texts } from "./texts";

interface SeasonDraft extends Draft<StoredSeason, ArenaConfigForm> {
  /** `useCanSend` for the tab that is open. None is left before it passes, so the other tabs have. */
  canSend(): boolean;
}

export const SeasonDraftContext = createContext<SeasonDraft | null>(null);

export function useSeasonDraft(): SeasonDraft {
  const draft = use(SeasonDraftContext);
  if (!draft) throw new Error("Outside the arena's console");
  return draft;
}

type FieldOf<Value> = {
  [Name in keyof ArenaConfigForm]: ArenaConfigForm[Name] extends Value ? Name : never;
}[keyof ArenaConfigForm];

/** Fields on a card, side by side where there is room. */
export function FieldCard({ children }: { children: ReactNode }) {
  return <Card className="grid gap-4 @xl:grid-cols-2">{children}</Card>;
}

interface TypedInputProps extends Pick<InputProps, "type" | "placeholder" | "className"> {
  label: Text;
  value: string;
  onValueChange(value: string): void;
}

/** A number, unless `type` says otherwise. */
export function TypedInput({ label, type, className, onValueChange, ...input }: TypedInputProps) {
  const t = useText();
  return (
    <Field label={t(label)} aside={type === "datetime-local" && "UTC"} className={className}>
      {type ? (
        <Input type={type} onChange={({ target }) => onValueChange(target.value)} {...input} />
      ) : (
        <AmountInput onValueChange={onValueChange} {...input} />
      )}
    </Field>
  );
}

interface ConfigInputProps extends Pick<InputProps, "type" | "placeholder" | "className"> {
  name: FieldOf<string>;
}

export function ConfigInput({ name, placeholder, ...props }: ConfigInputProps) {
  const t = useText();
  const { draft, edit } = useSeasonDraft();
  return (
    <TypedInput
      label={FIELD_LABELS[name]}
      placeholder={placeholder ?? t(texts.undecided)}
      value={draft[name]}
      onValueChange={(value) => edit({ [name]: value })}
      {...props}
    />
  );
}

interface ConfigSwitchProps {
  name: FieldOf<boolean>;
  on: string;
  off: string;
}

export function ConfigSwitch({ name, on, off }: ConfigSwitchProps) {
  const { draft, edit } = useSeasonDraft();
  return (
    <Switch
      label={draft[name] ? on : off}
      checked={draft[name]}
      onCheckedChange={(checked) => edit({ [name]: checked })}
      className="col-span-full"
    />
  );
}
