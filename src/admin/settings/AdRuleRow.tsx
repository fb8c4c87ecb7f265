import { Check } from "lucide-react";
import { useEffect, useState } from "react";
import { updateAdminConfig } from "@/core/admin/updateAdminConfig";
import { unwrap } from "@/core/backend/outcome";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { NumberInput } from "@/ui/forms/NumberInput";
import type { Setting } from "../panelKit/data/api";
import { describeSetting, rangeOf, valueWithUnit } from "../panelKit/data/settingValues";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, Mono } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { adTexts } from "./texts";

const DONE_SHOWN_MS = 1500;

type RuleState = { status: "idle" | "done" } | { status: "confirm"; error?: string };

export function AdRuleRow({ rule }: { rule: Setting }) {
  const t = useConsoleText();
  const [state, setState] = useState<RuleState>({ status: "idle" });
  const edits = useDraft(rule);
  const { value_num } = edits.draft;
  const showError = (error: string) => setState((current) => ({ ...current, error }));
  const save = useConsoleAction({
    run: (new_value: number) =>
      unwrap(
        updateAdminConfig({
          param_key: rule.key,
          new_value,
          read_value: edits.read.value_num,
        }),
      ),
    done: words.updated,
    onDone: () => close("done"),
    onRefused: showError,
  });

  function close(status: "idle" | "done") {
    edits.discard();
    setState({ status });
  }

  useEffect(() => {
    if (state.status !== "done") return;
    const timer = setTimeout(() => setState({ status: "idle" }), DONE_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [state.status]);

  return (
    <fieldset aria-label={rule.key} disabled={save.isPending} className="min-w-0">
      <ListRow
        title={<Mono>{rule.key}</Mono>}
        description={
          <>
            {t(describeSetting(rule)) || "—"}
            <MetaLine>
              <span className="font-semibold text-accent">{valueWithUnit(rule)}</span>
              {rangeOf(rule)}
            </MetaLine>
          </>
        }
        trailing={
          state.status === "done" ? (
            <Badge variant="success" icon={Check}>
              {t(words.updated)}
            </Badge>
          ) : (
            state.status === "idle" && (
              <Button size="sm" variant="secondary" onClick={() => setState({ status: "confirm" })}>
                {t(adTexts.edit)}
              </Button>
            )
          )
        }
      />
      {state.status === "confirm" && (
        <Form
          className="max-w-narrow px-4 pb-4"
          onSubmit={() => (value_num === null ? showError(t(adTexts.invalidNumber)) : save.mutate(value_num))}
        >
          <Field label={t(words.newValue)} error={state.error}>
            <NumberInput
              value={value_num}
              onValueChange={(value) => {
                edits.edit({ value_num: value });
                setState({ status: "confirm" });
              }}
            />
          </Field>
          <ConflictNotice draft={edits} labels={{ value_num: t(words.presentValue) }} />
          <div className="flex gap-2">
            <Button type="submit" size="sm" loading={save.isPending}>
              {t(adTexts.confirm)}
            </Button>
            <Button size="sm" variant="secondary" onClick={() => close("idle")}>
              {t(words.cancel)}
            </Button>
          </div>
        </Form>
      )}
    </fieldset>
  );
}
