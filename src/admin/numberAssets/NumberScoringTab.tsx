import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { Button } from "@/ui/actions/Button";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Textarea } from "@/ui/forms/Textarea";
import { QueryView } from "@/ui/frame/QueryView";
import { SaveButton } from "../panelKit/controls/buttons";
import { type Setting, settingsQuery } from "../panelKit/data/api";
import { describeSetting, indentedJson, readDocument } from "../panelKit/data/settingValues";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { CardGrid, RecordCard } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { saveValuationParameter } from "./api";
import { scoringTexts } from "./texts";

const VALUATION_GROUPS = [
  { key: "weights", prefix: "valuation.weight." },
  { key: "tier", prefix: "valuation.tier.multiplier." },
] as const;

const CULTURE_KEY = "valuation.culture.coefficients";

export function NumberScoringTab() {
  const t = useConsoleText();
  const settings = useQuery(settingsQuery("valuation."));
  return (
    <QueryView query={settings}>
      {(rows) => {
        const culture = rows.find(({ key }) => key === CULTURE_KEY);
        return (
          <CardGrid>
            {VALUATION_GROUPS.map(({ key, prefix }) => (
              <RecordCard key={key} title={t(scoringTexts[key])}>
                {rows
                  .filter((row) => row.key.startsWith(prefix) && row.value_type === "number")
                  .map((row) => (
                    <ParameterRow key={row.key} parameter={row} />
                  ))}
              </RecordCard>
            ))}
            {culture && <CultureEditor parameter={culture} />}
          </CardGrid>
        );
      }}
    </QueryView>
  );
}

function ParameterRow({ parameter }: { parameter: Setting }) {
  const t = useConsoleText();
  const edits = useDraft(parameter);
  const { draft, edit } = edits;
  const save = useConsoleAction({
    run: () => saveValuationParameter(parameter.key, edits.toSave(draft)),
    done: words.saved,
    onDone: edits.saved,
  });
  const description = t(describeSetting(parameter));
  return (
    <div className="flex flex-wrap items-center gap-2">
      <div className="min-w-0 flex-1 text-sm">
        <p>{description}</p>
        <p className="truncate font-mono text-subtle text-xs">{parameter.key}</p>
      </div>
      <NumberInput
        required
        aria-label={description}
        className="w-26 shrink-0"
        suffix={parameter.unit}
        value={draft.value_num ?? 0}
        onValueChange={(value) => edit({ value_num: value })}
      />
      {edits.changed && <SaveButton action={save} />}
      <ConflictNotice draft={edits} labels={{ value_num: description }} />
    </div>
  );
}

function CultureEditor({ parameter }: { parameter: Setting }) {
  const t = useConsoleText();
  const edits = useDraft(parameter, { value_json: indentedJson(parameter.value_json) });
  const { draft, edit } = edits;
  const save = useConsoleAction({
    run: (value_json: Setting["value_json"]) =>
      saveValuationParameter(CULTURE_KEY, edits.toSave({ value_json })),
    done: scoringTexts.cultureSaved,
    onDone: edits.saved,
  });

  function submit() {
    const coefficients = readDocument(draft.value_json);
    if (coefficients === undefined) toast.error(t(scoringTexts.badJson));
    else save.mutate(coefficients);
  }

  return (
    <RecordCard
      title={t(scoringTexts.culture)}
      description={t(scoringTexts.cultureHint)}
      actions={
        <Button size="sm" loading={save.isPending} onClick={submit}>
          {t(scoringTexts.saveCulture)}
        </Button>
      }
    >
      <Textarea
        aria-label={t(scoringTexts.culture)}
        rows={12}
        className="font-mono"
        spellCheck={false}
        value={draft.value_json}
        onChange={(event) => edit({ value_json: event.target.value })}
      />
      <ConflictNotice draft={edits} labels={{ value_json: t(scoringTexts.culture) }} />
    </RecordCard>
  );
}
