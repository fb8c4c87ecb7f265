import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import { VIP_LEVEL_ORDER, type VipLevel } from "@/core/identity/vipLevels";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST_OPERATOR_REASON } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { upperCaseOptions } from "../panelKit/controls/useOptions";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { shortId } from "../panelKit/display/figures";
import { FieldPair } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type LevelChange, levelGrant } from "./api";
import { CountryCodePicker } from "./CountryCodePicker";
import { grantTexts } from "./texts";

const VIP_GRANT_LEVELS = upperCaseOptions(VIP_LEVEL_ORDER);
const EMPTY_GRANT = { number: "", level: "v" as VipLevel, country: "", reason: "" };

export function VipManualGrantTab() {
  const t = useConsoleText();
  const { draft, edit } = useDraft(EMPTY_GRANT);
  const name = useQuery(typedNumberQuery(draft.number)).data?.display_name;
  const [lastChange, setLastChange] = useState<LevelChange | null>(null);
  const grant = useConsoleDeed(levelGrant(), {
    done: grantTexts.granted,
    doneDetail: (change) => grantTexts.change(change.from_level, change.to_level),
    restore: edit,
    onDone: setLastChange,
  });

  async function submit() {
    if (!draft.number) return void toast.error(t(grantTexts.numberMissing));
    const target = `${draft.level.toUpperCase()}${draft.country && ` (${draft.country})`}`;
    if (
      await confirm({
        title: t(grantTexts.question(draft.number, target)),
        description: [name, t(grantTexts.audited)].filter(Boolean).join(" · "),
        confirmLabel: t(grantTexts.grantNow),
      })
    )
      grant.mutate(draft);
  }

  return (
    <Card className="max-w-page">
      <Form onSubmit={submit}>
        <p className="text-muted text-sm">⚠️ {t(grantTexts.warning)}</p>
        <FieldPair>
          <Field label={t(grantTexts.number)} hint={name}>
            <Input
              placeholder="2115xxxxxxx"
              inputMode="numeric"
              value={draft.number}
              onChange={(event) => edit({ number: normalizeCallNumber(event.target.value) })}
            />
          </Field>
          <Field label={t(grantTexts.level)}>
            <Select
              options={VIP_GRANT_LEVELS}
              value={draft.level}
              onValueChange={(level) => edit({ level })}
            />
          </Field>
        </FieldPair>
        <CountryCodePicker value={draft.country} onChange={(country) => edit({ country })} />
        <Field label={t(grantTexts.reason)}>
          <Input
            placeholder={t(grantTexts.reasonExample)}
            maxLength={LONGEST_OPERATOR_REASON}
            value={draft.reason}
            onChange={(event) => edit({ reason: event.target.value })}
          />
        </Field>
        <Button type="submit" disabled={grant.isPending}>
          {t(grant.isPending ? grantTexts.working : grantTexts.submit)}
        </Button>
        {lastChange && (
          <p role="status" className="text-sm text-success">
            ✓ {lastChange.from_level} → <b>{lastChange.to_level}</b> · user {shortId(lastChange.user_id)}
          </p>
        )}
      </Form>
    </Card>
  );
}
