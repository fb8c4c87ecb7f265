import { useState } from "react";
import { toast } from "sonner";
import { type SettingValue, updateAdminConfig } from "@/core/admin/updateAdminConfig";
import { unwrap } from "@/core/backend/outcome";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { LONGEST_OPERATOR_REASON } from "../../../supabase/functions/_shared/catalogues/textLimits";
import type { Setting } from "../panelKit/data/api";
import { describeSetting, rangeOf, storedValueOf } from "../panelKit/data/settingValues";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { Mono } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { readChange, typedValueOf } from "./settingChange";
import { texts } from "./texts";

export function ConfigEditDialog({ setting, onClose }: { setting: Setting; onClose(): void }) {
  const t = useConsoleText();
  const edits = useDraft({ value: storedValueOf(setting) }, { value: typedValueOf(setting) });
  const typed = edits.draft.value;
  const setTyped = (value: string) => edits.edit({ value });
  const [reason, setReason] = useState("");
  const save = useConsoleAction({
    run: (new_value: SettingValue) =>
      unwrap(
        updateAdminConfig({
          key: setting.key,
          new_value,
          read_value: edits.read.value,
          change_reason: reason.trim(),
        }),
      ),
    done: words.saved,
    failed: texts.saveFailed,
    refusals: { ratios_must_sum_to_one: texts.sharesTogether },
    onDone: onClose,
  });

  function submit() {
    const change = readChange(setting.value_type, typed, reason);
    if ("mistake" in change) toast.error(t(change.mistake));
    else save.mutate(change.value);
  }

  return (
    <ConfirmDialog
      open
      title={t(texts.editConfig)}
      description={t(describeSetting(setting))}
      confirmLabel={t(words.save)}
      loading={save.isPending}
      onOpenChange={onClose}
      onConfirm={submit}
    >
      <Mono>{setting.key}</Mono>
      <Field
        label={`${t(words.newValue)} [${setting.value_type}]${setting.unit ? ` (${setting.unit})` : ""}`}
        hint={setting.value_type === "number" && rangeOf(setting)}
      >
        {setting.value_type === "json" ? (
          <Textarea
            rows={6}
            className="font-mono"
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
        ) : setting.value_type === "number" ? (
          <AmountInput value={typed} onValueChange={setTyped} />
        ) : (
          <Input value={typed} onChange={(event) => setTyped(event.target.value)} />
        )}
      </Field>
      <ConflictNotice draft={edits} labels={{ value: t(words.presentValue) }} />
      <Field label={t(texts.reason)}>
        <Textarea
          rows={2}
          maxLength={LONGEST_OPERATOR_REASON}
          placeholder={t(texts.reasonExample)}
          value={reason}
          onChange={(event) => setReason(event.target.value)}
        />
      </Field>
    </ConfirmDialog>
  );
}
