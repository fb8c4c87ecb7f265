/*
 * Prepares a grant that lets another number use chosen abilities of the user's number for some
 * days. The request's parameters fill the fields, with fallbacks for scopes and duration, and the
 * user can change them all. Confirming runs the checks in order and sends the grant; success is
 * reported to the assistant and replaces the form, while a refusal stays below it for another try.
 */
import { KeyRound } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { toggled } from "@/ui/forms/toggled";
import { type CardProps, DoneCard, failureText, paramText, saidAmount } from "../CardParts";
import { textRule, assetTexts as texts } from "../texts";
import { AssetForm, DigitsField } from "./AssetForm";
import { createSubGrant } from "./api";

/**
 * Both the chips and the schema below are built from this list, so a key added here is drawn and
 * accepted together.
 */
const SUBGRANT_SCOPES = [
  { key: "call", label: texts.call },
  { key: "message", label: texts.sendMessages },
  { key: "share_qr", label: texts.shareQr },
] as const;
const DEFAULT_DAYS = 30;

/**
 * The fallback covers the whole list: one unknown scope, as in ["call", "other"], turns it into
 * ["call"]. An empty array is valid and stays empty, which confirm then refuses.
 */
const scopesSchema = z.catch(z.array(z.enum(SUBGRANT_SCOPES.map(({ key }) => key))), ["call"]);

export function SubGrantCreateCard({ params, ...card }: CardProps) {
  const t = useText(textRule);
  const [number, setNumber] = useState(paramText(params.zumi_number));
  const [grantee, setGrantee] = useState(paramText(params.grantee_zumi_number));
  const [scopes, setScopes] = useState(() => scopesSchema.parse(params.scopes));
  // A readable number is kept, and no mention of days gives "30". A blank, meaning that the days
  // named could not be read, stays blank so the user has to fill it in.
  const [days, setDays] = useState(saidAmount(params.duration_days) ?? String(DEFAULT_DAYS));
  const [error, setError] = useState<string>();
  // Turns the text into whole days, at least one: "7.6" gives 8, "0.4" rounds to 0 and is raised
  // to 1, and blank or unreadable text gives 30.
  const duration_days = Math.max(Math.round(Number(days) || DEFAULT_DAYS), 1);

  const grant = useExclusiveMutation({
    mutationFn: createSubGrant,
    // Reads the values from state, which AssetForm's locked fields keep equal to those sent.
    onSuccess: () => {
      const told = t(texts.grantTold(number, grantee, scopes.join("/"), duration_days));
      card.onResult(`${told} ${t(texts.grantOnlyNoted)}`);
    },
    onError: (refusal) => setError(failureText(texts.grantFailed, refusal)),
  });

  const toggle = (key: (typeof scopes)[number]) => setScopes(toggled(scopes, key));

  function confirm() {
    if (!number || !grantee) return setError(t(texts.needsGrantee));
    // A blank is refused just when the request named days that could not be read. Otherwise it
    // passes and means the 30 days shown as placeholder.
    if (!days && params.duration_days === "") return setError(t(texts.needsDays));
    if (scopes.length === 0) return setError(t(texts.needsScope));
    setError(undefined);
    grant.mutate({ zumi_number: number, grantee_zumi_number: grantee, scopes, duration_days });
  }

  if (grant.isSuccess) return <DoneCard>{t(texts.granted)}</DoneCard>;
  return (
    <AssetForm
      {...card}
      icon={KeyRound}
      title={t(texts.grantTitle)}
      explanation={t(texts.grantExplained)}
      confirmLabel={t(texts.confirmGrant)}
      busy={grant.isPending}
      error={error}
      onConfirm={confirm}
    >
      <DigitsField
        label={t(texts.yourNumber)}
        placeholder={t(texts.numberExample)}
        value={number}
        onValueChange={setNumber}
      />
      <DigitsField
        label={t(texts.grantee)}
        placeholder={t(texts.otherExample)}
        value={grantee}
        onValueChange={setGrantee}
      />
      <fieldset>
        <legend className="mb-1.5 font-medium text-sm">{t(texts.scopes)}</legend>
        <ChipRow wrap>
          {SUBGRANT_SCOPES.map(({ key, label }) => (
            <Chip key={key} selected={scopes.includes(key)} onClick={() => toggle(key)}>
              {t(label)}
            </Chip>
          ))}
        </ChipRow>
      </fieldset>
      <Field label={t(texts.days)}>
        <AmountInput suggests inputMode="numeric" placeholder="30" value={days} onValueChange={setDays} />
      </Field>
      <p className="text-warning text-xs">{t(texts.grantOnlyNoted)}</p>
    </AssetForm>
  );
}
