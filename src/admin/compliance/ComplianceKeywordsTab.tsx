/*
 * Lets an operator add, search, switch and delete the keywords of the compliance check. The form
 * above sends one trimmed keyword with the chosen category, while the list below draws a
 * KeywordRow for each stored one. The typed text and the category live in the tab; each row holds
 * only its own two actions. Reads and writes go through the functions of the api module.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { type ClipboardEvent, useState } from "react";
import { toast } from "sonner";
import type { Row } from "@/core/backend/client";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { RemoveButton } from "../panelKit/controls/buttons";
import { plainOptions } from "../panelKit/controls/useOptions";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { MetaLine } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { deleteKeyword, keywordsQuery, newKeyword, switchKeyword } from "./api";
import { texts } from "./texts";

/**
 * The first choice in the form is set apart from this list, as "political", and has to stay one of
 * its entries.
 */
const COMPLIANCE_CATEGORIES = ["political", "porn", "violence", "illegal"];

export function ComplianceKeywordsTab() {
  const t = useConsoleText();
  const keywords = useQuery(keywordsQuery);
  const [category, setCategory] = useState("political");
  const [typed, setTyped] = useState("");
  // The field is emptied only when the deed is done, so a keyword that could not be added is still
  // there to send again. The category stays, ready for the next keyword.
  const add = useConsoleDeed(newKeyword(), { onDone: () => setTyped("") });

  /** The field would make one long phrase of a pasted list, which no message ever holds. */
  function refuseList(event: ClipboardEvent) {
    // Trimming comes first so that a single line copied with its line break still passes: "word\n"
    // is pasted, while "one\ntwo" is refused with a toast.
    if (!event.clipboardData.getData("text").trim().includes("\n")) return;
    event.preventDefault();
    toast.error(t(texts.oneAtATime));
  }

  // A keyword of nothing but spaces is not sent. The guard and the value sent both use the trimmed
  // text.
  return (
    <>
      <Form onSubmit={() => typed.trim() && add.mutate({ category, keyword: typed.trim() })}>
        <div className="field-row">
          <Select
            aria-label={t(texts.category)}
            className="w-32 shrink-0"
            options={plainOptions(COMPLIANCE_CATEGORIES)}
            value={category}
            onValueChange={setCategory}
          />
          <Input
            aria-label={t(texts.keyword)}
            placeholder={t(texts.keyword)}
            maxLength={LONGEST.compliance_keywords.keyword}
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
            onPaste={refuseList}
          />
          <IconButton
            type="submit"
            variant="primary"
            label={t(texts.add)}
            icon={Plus}
            loading={add.isPending}
          />
        </div>
      </Form>
      <QueryList query={keywords} empty={texts.none} searchIn={({ keyword }) => keyword}>
        {(row) => <KeywordRow key={row.id} row={row} />}
      </QueryList>
    </>
  );
}

function KeywordRow({ row }: { row: Row<"compliance_keywords"> }) {
  const t = useConsoleText();
  // Sends the opposite of the state this row was drawn with, so the button's label and its effect
  // come from the same value.
  const toggle = useConsoleAction({ run: () => switchKeyword(row.id, !row.enabled) });
  const remove = useConsoleAction({ run: () => deleteKeyword(row.id), done: words.deleted });
  // A disabled keyword stays in the list, struck through, so that it can be switched on again.
  return (
    <ListRow
      title={row.enabled ? row.keyword : <s className="text-subtle">{row.keyword}</s>}
      description={
        <MetaLine>
          <Badge variant="accent">{row.category}</Badge>
          <Badge variant="outline">{row.region_scope}</Badge>
        </MetaLine>
      }
      trailing={
        <>
          <Button size="sm" variant="secondary" loading={toggle.isPending} onClick={() => toggle.mutate()}>
            {t(row.enabled ? texts.off : texts.on)}
          </Button>
          <RemoveButton action={remove} question={texts.confirmDelete(row.keyword)} />
        </>
      }
    />
  );
}
