/*
 * Lets the user name one heir for a number, starting from what the assistant understood. The two
 * numbers can be edited, while the trigger mode comes from the request and is just displayed.
 * Confirming checks the fields, sends them through nameHeir, and then either reports the outcome
 * and shows a done card or puts the refusal under the form.
 */
import { ScrollText } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useText } from "@/core/language/useText";
import { type CardProps, DoneCard, failureText, paramText } from "../CardParts";
import { textRule, assetTexts as texts } from "../texts";
import { AssetForm, DigitsField } from "./AssetForm";
import { nameHeir, TRIGGER_MODES } from "./api";

/**
 * A missing or unknown mode falls back to "manual" instead of throwing during render;
 * "inactive_365d" passes unchanged.
 */
const modeSchema = z.catch(z.enum(TRIGGER_MODES), "manual");

export function InheritanceSetupCard({ params, ...card }: CardProps) {
  const t = useText(textRule);
  const [number, setNumber] = useState(paramText(params.zumi_number));
  const [heir, setHeir] = useState(paramText(params.heir_zumi_number));
  const [error, setError] = useState<string>();
  const mode = modeSchema.parse(params.trigger_mode);

  // The success line reads the current field values. They still match what was sent because
  // AssetForm locks the fields while the request is pending.
  const setup = useExclusiveMutation({
    mutationFn: () => nameHeir(number, heir, mode),
    onSuccess: () => card.onResult(`${t(texts.heirTold(number, heir, mode))} ${t(texts.heirOnlyNoted)}`),
    onError: (refusal) => setError(failureText(texts.heirFailed, refusal)),
  });

  // Checks stop at the first empty field, so one message shows at a time. The old error is cleared
  // before sending, or it would stay beside the new attempt.
  function confirm() {
    if (!number) return setError(t(texts.needsNumber));
    if (!heir) return setError(t(texts.needsHeir));
    setError(undefined);
    setup.mutate();
  }

  if (setup.isSuccess) return <DoneCard>{t(texts.heirNamed)}</DoneCard>;
  return (
    <AssetForm
      {...card}
      icon={ScrollText}
      title={t(texts.heirTitle)}
      explanation={t(texts.heirExplained)}
      confirmLabel={t(texts.confirmHeir)}
      busy={setup.isPending}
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
        label={t(texts.heir)}
        placeholder={t(texts.otherExample)}
        value={heir}
        onValueChange={setHeir}
      />
      <p className="text-muted text-xs">{t(texts.trigger(`${mode} (${TRIGGER_MODES.join(" / ")})`))}</p>
      <p className="text-warning text-xs">{t(texts.heirOnlyNoted)}</p>
    </AssetForm>
  );
}
