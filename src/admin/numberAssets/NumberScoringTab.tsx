import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { Button } from "@/ui/actions/Button";
import { Textarea } from "@/ui/forms/Textarea";
import { QueryView } from "@/ui/frame/QueryView";
import { SaveButton } from "../panelKit/controls/buttons";
import { NumberInput } from "../panelKit/controls/NumberInput";
import { type Setting, settingsQuery } from "../panelKit/data/api";
import { describeSetting, indentedJson, readDocument } from "../panelKit/data/settingValues";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useDraft } from "../panelKit/data/useDraft";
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
            {culture && <CultureEditor stored={indentedJson(culture.value_json)} />}
          </CardGrid>
        );
      }}
    </QueryView>
  );
}

function ParameterRow({ parameter }: { parameter: Setting }) {
  const t = useConsoleText();
  const { draft, changed, edit, discard } = useDraft({ value_num: parameter.value_num });
  const save = useConsoleAction({
    run: () => saveValuationParameter(parameter.key, draft),
    done: words.saved,
    onDone: discard,
  });
  const description = t(describeSetting(parameter));
  return (
    <div className="flex items-center gap-2">
      <div className="min-w-0 flex-1 text-sm">
        <p>{description}</p>
        <p className="truncate font-mono text-subtle text-xs">{parameter.key}</p>
      </div>
      <NumberInput
        aria-label={description}
        className="w-26 shrink-0"
        suffix={parameter.unit}
        value={draft.value_num}
        onValueChange={(value) => edit({ value_num: value ?? 0 })}
      />
      {changed && <SaveButton action={save} />}
    </div>
  );
}

function CultureEditor({ stored }: { stored: string }) {
  const t = useConsoleText();
  const { draft, edit, discard } = useDraft({ text: stored });
  const save = useConsoleAction({
    run: (value_json: Setting["value_json"]) => saveValuationParameter(CULTURE_KEY, { value_json }),
    done: scoringTexts.cultureSaved,
    onDone: discard,
  });

  function submit() {
    const coefficients = readDocument(draft.text);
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
        value={draft.text}
        onChange={(event) => edit({ text: event.target.value })}
      />
    </RecordCard>
  );
}
