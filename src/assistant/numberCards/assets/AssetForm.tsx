/*
 * Lays out the frame shared by the inheritance, loan and sub-grant forms, and the number field
 * they use. The calling card owns the values, the checks and the request; the frame draws them and
 * reports a cancellation through onResult.
 */
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { IntentCard } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { CardActions, type CardProps } from "../CardParts";
import { textRule, texts } from "../texts";

interface AssetFormProps
  extends Omit<CardProps, "params">,
    Omit<ComponentProps<typeof CardActions>, "onCancel"> {
  icon: LucideIcon;
  title: string;
  explanation: string;
  children: ReactNode;
}

/**
 * The fieldset disables the native controls inside it while busy, so the values cannot drift from
 * those already sent. CardActions sits outside it and handles busy by itself.
 */
export function AssetForm({ icon, title, explanation, onResult, children, ...actions }: AssetFormProps) {
  const t = useText(textRule);
  return (
    <IntentCard>
      <div className="flex gap-3">
        <IconTile icon={icon} />
        <div>
          <p className="font-semibold">{title}</p>
          <p className="text-muted text-xs">{explanation}</p>
        </div>
      </div>
      <fieldset disabled={actions.busy} className="flex min-w-0 flex-col gap-3">
        {children}
      </fieldset>
      <CardActions {...actions} onCancel={() => onResult(t(texts.cancelled))} />
    </IntentCard>
  );
}

interface DigitsFieldProps {
  label: string;
  placeholder: string;
  value: string;
  onValueChange: (value: string) => void;
}

/**
 * Typed text passes through normalizeCallNumber before it reaches the parent, so the state holds
 * the normalized form. The starting value is shown as the parent gives it.
 */
export function DigitsField({ label, onValueChange, ...input }: DigitsFieldProps) {
  return (
    <Field label={label}>
      <Input
        inputMode="decimal"
        onChange={(event) => onValueChange(normalizeCallNumber(event.target.value))}
        {...input}
      />
    </Field>
  );
}
