/*
 * Shows one card per business split rule, where an admin edits the share entries, the ecosystem
 * ratio and the active switch. Each card turns the stored split into rows with ids, keeps them in
 * a draft, and turns them back into stored form on saving. The entries and the ecosystem ratio
 * must together make 1, so editing either side changes whether the card can be saved. Cards hold
 * separate drafts, so saving one doesn't submit edits in another.
 */
import { useQuery } from "@tanstack/react-query";
import { Lock, Plus, X } from "lucide-react";
import { toast } from "sonner";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { Input } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import { SaveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { formatRatio, sumMatches, sumOf } from "../panelKit/display/figures";
import { RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type SplitRule, saveSplitRule, splitRulesQuery } from "./api";
import { RatioRow, SumBadge } from "./RatioRow";
import { entriesOf, nextSplitRowId, type SplitEntry, splitMistake, toSplitConfig } from "./splitEntries";
import { splitTexts } from "./texts";

export default function RevenueSplitsPanel() {
  const rules = useQuery(splitRulesQuery);
  return (
    <QueryList cards query={rules} empty={splitTexts.none}>
      {(rule) => <SplitRuleCard key={rule.business_key} rule={rule} />}
    </QueryList>
  );
}

function SplitRuleCard({ rule }: { rule: SplitRule }) {
  const t = useConsoleText();
  // The draft differs in shape from the rule: split_config becomes a list of rows through
  // entriesOf. The stored rule is passed first and the editable version second, and the save below
  // has to undo the conversion.
  const edits = useDraft(rule, { ...rule, split_config: entriesOf(rule) });
  const { draft, edit } = edits;
  const { split_config: entries, ecosystem_ratio, active } = draft;
  const save = useConsoleAction({
    // The rows go through toSplitConfig before toSave, so what is saved has the stored shape and
    // not the editor's rows.
    run: () =>
      saveSplitRule(rule.business_key, edits.toSave({ ...draft, split_config: toSplitConfig(entries) })),
    done: words.saved,
    refusals: { paid_key_missing: splitTexts.paidKey },
    onDone: edits.saved,
  });

  const sum = sumOf(entries.map(({ ratio }) => ratio));
  // The entries share whatever the ecosystem ratio leaves. With 0.3 for the ecosystem they must
  // add up to 0.7; lowering it to 0.2 raises the target to 0.8, and saving is blocked until the
  // entries follow.
  const matches = sumMatches(sum, 1 - ecosystem_ratio);
  // Finds the row by id because the key is itself being typed and may be empty or match another
  // row for a while. It builds a new list and a new object for the changed row, leaving the
  // current draft untouched.
  const editEntry = (id: string, change: Partial<SplitEntry>) =>
    edit({ split_config: entries.map((entry) => (entry.id === id ? { ...entry, ...change } : entry)) });

  // The button already needs a matching sum, but splitMistake also gets the entries themselves and
  // may name a problem, which is shown as a message in place of the save.
  function submit() {
    const mistake = splitMistake(entries, ecosystem_ratio);
    if (mistake) toast.error(t(mistake));
    else save.mutate();
  }

  // The save button gets the action with mutate swapped for submit, so a click can't skip that
  // check, yet it keeps the action's other state. A new entry starts with an empty key and ratio
  // 0, which leaves the sum as it was. Paid entries have a read-only key and a disabled delete
  // button, but their ratio can still be edited. The ecosystem row passes an empty span as its
  // action to keep its columns in line with the rows above. Conflicting entries are joined into
  // text such as "a 0.4, b 0.3".
  return (
    <RecordCard
      label={rule.business_key}
      title={
        <Badge variant="accent" className="whitespace-normal">
          {rule.business_key}
        </Badge>
      }
      description={rule.description}
      aside={
        <Switch label={t(words.active)} checked={active} onCheckedChange={(on) => edit({ active: on })} />
      }
      actions={
        <>
          <Button
            size="sm"
            variant="ghost"
            icon={Plus}
            className="mr-auto"
            onClick={() => edit({ split_config: [...entries, { id: nextSplitRowId(), key: "", ratio: 0 }] })}
          >
            {t(splitTexts.add)}
          </Button>
          <SaveButton action={{ ...save, mutate: submit }} disabled={!matches} />
        </>
      }
    >
      {!active && <p className="text-sm text-warning">{t(splitTexts.paused)}</p>}
      <div className="flex items-center justify-between border-t pt-3 text-muted text-sm">
        {t(splitTexts.items)}
        <SumBadge matches={matches}>
          {formatRatio(sum)} / {formatRatio(1 - ecosystem_ratio)}
        </SumBadge>
      </div>
      {entries.map(({ id, key, ratio, paid }) => (
        <RatioRow
          key={id}
          label={t(splitTexts.ratioOf(key))}
          value={ratio}
          onValueChange={(next) => editEntry(id, { ratio: next })}
          action={
            <IconButton
              size="sm"
              label={t(paid ? splitTexts.paidKey : words.delete)}
              icon={paid ? Lock : X}
              disabled={paid}
              onClick={() => edit({ split_config: entries.filter((entry) => entry.id !== id) })}
            />
          }
        >
          <Input
            aria-label={t(splitTexts.keyExample)}
            placeholder={t(splitTexts.keyExample)}
            readOnly={paid}
            value={key}
            onChange={(event) => editEntry(id, { key: event.target.value })}
          />
        </RatioRow>
      ))}
      <RatioRow
        label={t(splitTexts.ecosystem)}
        value={ecosystem_ratio}
        onValueChange={(next) => edit({ ecosystem_ratio: next })}
        action={<span className="w-8 shrink-0" />}
      >
        {t(splitTexts.ecosystem)}
      </RatioRow>
      <ConflictNotice
        draft={edits}
        labels={{
          split_config: t(splitTexts.items),
          ecosystem_ratio: t(splitTexts.ecosystem),
          active: t(words.active),
        }}
        values={{
          split_config: edits.conflicts.split_config?.map(({ key, ratio }) => `${key} ${ratio}`).join(", "),
        }}
      />
    </RecordCard>
  );
}
