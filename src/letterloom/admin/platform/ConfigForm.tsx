/*
 * Edits the number of one setting and asks for a reason. Submitting runs `save`, which checks both
 * inputs and only then starts the mutation. The mutation sends the new value together with the one
 * that was read, reports the outcome in a toast and reloads the settings. The form closes after a
 * success and stays open with its input after a failure.
 */
import { useMutation } from "@tanstack/react-query";
import { Save } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { updateAdminConfig } from "@/core/admin/updateAdminConfig";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { AmountInput } from "@/ui/forms/AmountInput";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { LONGEST_OPERATOR_REASON } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { type ConfigRow, letterloomConfigQuery } from "./api";
import { refusals, textRule, texts } from "./texts";

/**
 * Counted in characters after trimming.
 */
const SHORTEST_REASON = 5;

/**
 * Returns the first mistake as a text to translate, or null when the input can be sent.
 */
function mistakeIn(value: string, reason: string) {
  // Must come first: `Number("")` is 0, so an empty field would otherwise pass as a zero.
  if (value === "") return texts.enterValue;
  // Refuses NaN, as from "abc", and also Infinity, as from "1e999".
  if (!Number.isFinite(Number(value))) return texts.invalidNumber;
  // Spaces around the reason don't count: " fix " has 3 characters and is refused, while "typo!"
  // has 5 and passes.
  return reason.trim().length < SHORTEST_REASON ? texts.reasonTooShort : null;
}

export function ConfigForm({ row, onClose }: { row: ConfigRow; onClose: () => void }) {
  const t = useText(textRule);
  // The draft holds text, so that a half-typed number can stay in the field. A null value starts
  // as an empty field, and 0 starts as "0".
  const edits = useDraft(row, { value_num: String(row.value_num ?? "") });
  const value = edits.draft.value_num;
  const [reason, setReason] = useState("");
  const saving = useMutation({
    // `Number(value)` relies on `save` having checked the text first.
    mutationFn: () =>
      unwrap(
        updateAdminConfig({
          key: row.key,
          new_value: Number(value),
          read_value: edits.read.value_num,
          change_reason: reason.trim(),
        }),
      ),
    onSuccess: () => toast.success(t(texts.saved)),
    onError: (error) => toast.error(t(texts.saveFailed), { description: explainFailure(error, refusals) }),
    // Runs after success and failure alike. The mutation counts as pending until this promise
    // settles, so both buttons stay blocked during the reload, and the form closes only after it.
    async onSettled(_, error) {
      await reloadQueries(letterloomConfigQuery.queryKey);
      if (!error) onClose();
    },
  });

  function save() {
    const mistake = mistakeIn(value, reason);
    if (mistake) toast.error(t(mistake));
    else saving.mutate();
  }

  return (
    <Form onSubmit={save}>
      <Field label={t(texts.newValue)}>
        <AmountInput value={value} onValueChange={(value_num) => edits.edit({ value_num })} />
      </Field>
      <ConflictNotice draft={edits} labels={{ value_num: t(texts.current) }} />
      <Field label={t(texts.reason)}>
        <Input
          placeholder={t(texts.sampleReason)}
          maxLength={LONGEST_OPERATOR_REASON}
          value={reason}
          onChange={({ target }) => setReason(target.value)}
        />
      </Field>
      <div className="flex justify-end gap-2">
        <Button variant="ghost" disabled={saving.isPending} onClick={onClose}>
          {t(texts.cancel)}
        </Button>
        <Button type="submit" icon={Save} loading={saving.isPending}>
          {t(texts.save)}
        </Button>
      </div>
    </Form>
  );
}
