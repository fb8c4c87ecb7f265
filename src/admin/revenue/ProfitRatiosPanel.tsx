/*
 * Edits the ratios by which profit is divided, with the tax reserve kept apart from the split.
 * Stored settings are turned into a map from key to number, which seeds a draft; the rows edit
 * that draft, and only a split that adds up to 1 can be saved. One key list drives the rows, the
 * sum and the conflict labels. Saving sends what the draft's toSave returns, and its saved
 * callback runs once the action is done.
 */
import { useQuery } from "@tanstack/react-query";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { Button } from "@/ui/actions/Button";
import { QueryView } from "@/ui/frame/QueryView";
import { SaveButton } from "../panelKit/controls/buttons";
import { settingsQuery } from "../panelKit/data/api";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { formatRatio, sumMatches, sumOf } from "../panelKit/display/figures";
import { CardGrid, RecordCard } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { saveProfitRatios } from "./api";
import { RatioRow, SumBadge } from "./RatioRow";
import { ratioTexts } from "./texts";

/**
 * The group decides both the card a ratio appears in and whether it counts towards the sum. Adding
 * a "split" entry therefore changes what has to add up to 1, while a "tax" entry doesn't.
 */
const PROFIT_RATIO_KEYS = [
  { key: "profit.tax_reserve_ratio", en: "Tax Reserve", zh: "税务储备", group: "tax" },
  { key: "profit.b_circle", en: "B · 1st Circle", zh: "B 第一商圈", group: "split" },
  { key: "profit.c_circle", en: "C · 2nd Circle", zh: "C 第二商圈", group: "split" },
  { key: "profit.cv_lottery", en: "CV Lottery", zh: "CV 抽奖", group: "split" },
  { key: "profit.vip_pool", en: "VIP Pool", zh: "VIP 池", group: "split" },
  { key: "profit.major_contribution", en: "Major Contribution", zh: "重大贡献", group: "split" },
  { key: "profit.charity", en: "Charity", zh: "慈善", group: "split" },
  { key: "profit.platform_maintenance", en: "Maintenance", zh: "平台维护", group: "split" },
  { key: "profit.national_division", en: "National Division", zh: "国家分部", group: "split" },
  { key: "profit.asset_pool", en: "Asset Pool", zh: "资产池", group: "split" },
];

const ratiosOf = (group: string) => PROFIT_RATIO_KEYS.filter((ratio) => ratio.group === group);

export default function ProfitRatiosPanel() {
  // Asks for settings by the prefix "profit.", which each key in the list above shares. A key
  // without that prefix would need its own query.
  const settings = useQuery(settingsQuery("profit."));
  return (
    <QueryView query={settings}>
      {(rows) => (
        <RatiosEditor stored={Object.fromEntries(rows.map((row) => [row.key, row.value_num ?? 0]))} />
      )}
    </QueryView>
  );
}

/**
 * Mounted by QueryView with the loaded rows, so the draft starts from stored values. A null number
 * has already become 0 by then.
 */
function RatiosEditor({ stored }: { stored: Record<string, number> }) {
  const t = useConsoleText();
  const edits = useDraft(stored);
  const { draft, changed, edit } = edits;
  const save = useConsoleAction({
    // The backend can refuse a wrong sum as well, and that refusal is shown with its own text, so
    // the check on the button isn't the only one.
    run: () => saveProfitRatios(edits.toSave(draft)),
    done: ratioTexts.saved,
    doneDetail: ratioTexts.updated,
    refusals: { ratios_must_sum_to_one: ratioTexts.wrongSum },
    onDone: edits.saved,
  });

  // Adds up the nine split ratios from the draft, so the badge follows each edit. A key with no
  // stored row counts as 0. Eight ratios of 0.1 and one of 0.2 give 1; lowering the last to 0.1
  // gives 0.9 and disables saving. The tax ratio is left out.
  const sum = sumOf(ratiosOf("split").map(({ key }) => draft[key] ?? 0));
  const matches = sumMatches(sum, 1);
  // Taking key out of the entry leaves the rest to serve as the label pair for t. Each edit passes
  // a single key to the draft, so the other ratios keep their values.
  const rowsOf = (group: string) =>
    ratiosOf(group).map(({ key, ...label }) => (
      <RatioRow
        key={key}
        label={t(label)}
        value={draft[key] ?? 0}
        onValueChange={(ratio) => edit({ [key]: ratio })}
      >
        <p className="font-medium">{t(label)}</p>
        <p className="truncate font-mono text-subtle text-xs">{key}</p>
      </RatioRow>
    ));

  // Reset needs only a change, while saving needs a change and a matching sum, so a broken split
  // can still be discarded.
  return (
    <>
      <CardGrid>
        <RecordCard
          title={t(ratioTexts.split)}
          description={t(ratioTexts.splitNote)}
          aside={<SumBadge matches={matches}>{formatRatio(sum)}</SumBadge>}
        >
          {rowsOf("split")}
        </RecordCard>
        <RecordCard title={t(ratioTexts.tax)} description={t(ratioTexts.taxNote)}>
          {rowsOf("tax")}
        </RecordCard>
      </CardGrid>
      <ConflictNotice
        draft={edits}
        labels={Object.fromEntries(PROFIT_RATIO_KEYS.map(({ key, ...label }) => [key, t(label)]))}
      />
      <div className="sticky bottom-0 -mx-4 flex gap-2 border-t bg-canvas px-4 pt-3 pb-safe-3">
        <Button size="sm" variant="secondary" disabled={!changed || save.isPending} onClick={edits.discard}>
          {t(ratioTexts.reset)}
        </Button>
        <SaveButton action={save} disabled={!changed || !matches} />
      </div>
    </>
  );
}
