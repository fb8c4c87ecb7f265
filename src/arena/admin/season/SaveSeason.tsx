import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { PARTIES } from "../revenue/texts";
import { texts } from "../texts";
import { openSeason, saveArenaConfig } from "./api";
import { useSeasonDraft } from "./ConfigFields";
import { configRecordOf } from "./configForm";
import { FIELD_LABELS } from "./fieldLabels";
import { useSeasonSave } from "./useSeasonSave";

/** One form runs through all the tabs, so edits on several go out with one save. */
export function SaveSeason({ id }: { id: string | undefined }) {
  const t = useText();
  const season = useSeasonDraft();
  const { draft, toSave, conflicts } = season;
  const save = useSeasonSave(texts.saved, async () => {
    const record = configRecordOf(draft);
    await (id ? saveArenaConfig(id, toSave(record)) : openSeason(record));
  });
  const { layer1_splits: splits, lucky_prizes } = conflicts;

  return (
    <>
      <ConflictNotice
        draft={season}
        labels={Object.fromEntries(Object.entries(FIELD_LABELS).map(([name, label]) => [name, t(label)]))}
        values={{
          layer1_splits:
            splits && PARTIES.map(({ key, ...label }) => `${t(label)} ${splits[key]}%`).join(", "),
          lucky_prizes: lucky_prizes?.map(({ name }) => name).join(", "),
        }}
      />
      <Button block loading={save.isPending} onClick={() => save.mutate()}>
        {t(save.isPending ? texts.saving : texts.save)}
      </Button>
    </>
  );
}
