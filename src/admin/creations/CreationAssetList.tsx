/*
 * Shows one user's works of one kind as cards, with their count in the heading and a button that
 * opens the creation dialog. A single query feeds both the count and the cards, and QueryView puts
 * the empty state in place of the list when there is nothing to draw. The dialog is mounted just
 * while `creating` is true, so closing it also drops what its own state held.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { GrowingList } from "@/ui/content/GrowingList";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { useConsoleText } from "../panelKit/useConsoleText";
import { creationsQuery } from "./api";
import { CreateCreationDialog } from "./CreateCreationDialog";
import { CreationCard } from "./CreationCard";
import type { CreationKind } from "./kinds";
import { texts } from "./texts";

export function CreationAssetList({ kind, userId }: { kind: CreationKind; userId: string | null }) {
  const t = useConsoleText();
  // A null `userId` resolves to an empty array without a request, so a visitor gets the same empty
  // state as a user without works.
  const creations = useQuery(creationsQuery(kind, userId));
  const [creating, setCreating] = useState(false);
  // The count waits for data, but an empty array is truthy, so a user without works still reads "0
  // items". One listed work is enough to bring up the note that leads to the mall.
  return (
    <Section
      title={t(texts.mine(kind.label))}
      description={creations.data && t(texts.count(creations.data.length))}
      action={
        <Button size="sm" icon={Plus} onClick={() => setCreating(true)}>
          {t(texts.create)}
        </Button>
      }
    >
      <QueryView query={creations} empty={<EmptyPast icon={kind.icon} title={t(texts.none(kind.label))} />}>
        {(works) => (
          <>
            <HiddenPastNotice />
            {works.some(({ status }) => status === "listed") && (
              <Alert
                role="note"
                action={
                  <ButtonLink variant="link" size="sm" to="/home/mall/creator-center">
                    {t(texts.sellElsewhere)}
                  </ButtonLink>
                }
              >
                {t(texts.notForSale)}
              </Alert>
            )}
            <GrowingList items={works} step={12}>
              {(drawn) => drawn.map((work) => <CreationCard key={work.id} kind={kind} work={work} />)}
            </GrowingList>
          </>
        )}
      </QueryView>
      {creating && <CreateCreationDialog kind={kind} userId={userId} onClose={() => setCreating(false)} />}
    </Section>
  );
}
