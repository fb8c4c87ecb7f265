/*
 * Lists the contestants for administration, with a form for adding one above them. It owns two
 * pieces of state, whether the form is shown and which row is being edited, and passes callbacks
 * down to change them. The form stays mounted while hidden, so it can keep its text and ask to be
 * shown again.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus, Users } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { GrowingList } from "@/ui/content/GrowingList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { AddContestantForm } from "./AddContestantForm";
import { allContestantsQuery } from "./api";
import { ContestantAdminRow } from "./ContestantAdminRow";
import { texts } from "./texts";

export function ContestantsTab() {
  const t = useText();
  // The length also supplies the new contestant's rank: with 7 rows it is 8. The add button is
  // disabled until the data is there, because a missing list counts as 0.
  const list = useQuery(allContestantsQuery);
  const [adding, setAdding] = useState(false);
  // Holds one id at most, so opening a second row closes the first.
  const [editedId, setEditedId] = useState<string | null>(null);

  return (
    <Section
      title={t(texts.title)}
      action={
        <Button size="sm" variant="soft" icon={Plus} disabled={!list.data} onClick={() => setAdding(!adding)}>
          {t(texts.add)}
        </Button>
      }
    >
      <AddContestantForm
        shown={adding}
        rank={(list.data?.length ?? 0) + 1}
        onRestored={() => setAdding(true)}
        onHide={() => setAdding(false)}
      />
      <p className="px-1 text-muted text-sm">{t(texts.note)}</p>
      <QueryView query={list} empty={<EmptyState icon={Users} title={t(texts.none)} />}>
        {(rows) => (
          <GrowingList items={rows} step={12}>
            {(drawn) =>
              drawn.map((row) => (
                <ContestantAdminRow
                  key={row.contestant.id}
                  {...row}
                  editing={row.contestant.id === editedId}
                  onEditingChange={(editing) => setEditedId(editing ? row.contestant.id : null)}
                />
              ))
            }
          </GrowingList>
        )}
      </QueryView>
    </Section>
  );
}
