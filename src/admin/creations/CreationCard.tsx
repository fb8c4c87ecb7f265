/*
 * Draws one work as a card with its cover, status and prices, and lets its status be changed while
 * it is a draft or listed. A press on a button runs a mutation that writes the new status, reports
 * the outcome in a toast and then reloads the works of that kind. The card keeps no copy of the
 * status, so badge and buttons change when the reloaded work arrives as a prop.
 */
import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { ownMedia } from "@/core/backend/ownMedia";
import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { confirm } from "@/ui/overlays/confirm";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type ChosenStatus, type Creation, reloadCreations, setCreationStatus } from "./api";
import type { CreationKind } from "./kinds";
import { texts } from "./texts";

/**
 * The keys are plain strings because the status comes from the database. One without an entry
 * gives undefined, which leaves the variant to Badge.
 */
const CREATION_STATUS_STYLES: Record<string, "secondary" | "success" | "info" | "danger"> = {
  draft: "secondary",
  listed: "success",
  sold: "info",
  removed: "danger",
};

/**
 * Prices are compared with null rather than tested for truth, so a price of 0 is still drawn. Sold
 * and removed works get no buttons, which makes both states final on this card.
 */
export function CreationCard({ kind, work }: { kind: CreationKind; work: Creation }) {
  const t = useConsoleText();
  const { title, description, status, price_quon, price_usd } = work;
  // A falsy result here puts the kind's emoji in place of the picture.
  const cover = ownMedia(work.cover_url);
  return (
    <Card role="group" aria-label={title} padding="sm" className="flex items-center gap-3">
      <div
        aria-hidden
        className="flex size-18 shrink-0 items-center justify-center overflow-hidden rounded-control bg-fill text-headline"
      >
        {cover ? (
          <img src={cover} alt="" loading="lazy" className="size-full object-cover" />
        ) : (
          kind.placeholder
        )}
      </div>
      <div className="min-w-0 flex-1 space-y-0.5">
        <div className="flex flex-wrap items-center gap-x-2">
          <h3 className="truncate font-semibold">{title}</h3>
          <Badge variant={CREATION_STATUS_STYLES[status]} className="shrink-0">
            {status}
          </Badge>
        </div>
        <p className="truncate text-muted text-sm">{description ?? t(texts.noDescription)}</p>
        <p className="flex flex-wrap gap-x-3 font-medium text-sm tabular-nums">
          {price_quon !== null && <span className="text-accent">{formatQuon(price_quon)} Quon</span>}
          {price_usd !== null && <span>{formatUsd(price_usd, "cents")}</span>}
        </p>
      </div>
      {(status === "draft" || status === "listed") && <StatusButtons kind={kind} work={work} />}
    </Card>
  );
}

function StatusButtons({ kind, work }: { kind: CreationKind; work: Creation }) {
  const t = useConsoleText();
  // The chosen status is the mutation's variable, so `onSuccess` can pick its toast by it: "draft"
  // reads "Unlisted". The reload hangs on `onSettled`, which runs after a failure too, so the card
  // then shows what the database really holds.
  const change = useMutation({
    mutationFn: (status: ChosenStatus) => setCreationStatus(kind, work.id, status),
    onSuccess: (_, status) => toast.success(t(texts.changedTo[status])),
    onError: (error) => toast.error(explainFailure(error)),
    onSettled: () => reloadCreations(kind),
  });
  // The parent draws these buttons for drafts and listed works alone, so "not listed" means draft
  // here, and the first button switches between the two.
  const isListed = work.status === "listed";

  // Removal writes the status "removed" and leaves the row in its table. Nothing is sent until the
  // question is answered with yes.
  async function remove() {
    const question = { title: t(texts.confirmRemoval), confirmLabel: t(texts.remove), danger: true };
    if (await confirm(question)) change.mutate("removed");
  }

  return (
    <div className="flex shrink-0 flex-col gap-2">
      <Button
        size="sm"
        variant={isListed ? "secondary" : "soft"}
        disabled={change.isPending}
        onClick={() => change.mutate(isListed ? "draft" : "listed")}
      >
        {t(isListed ? texts.unlist : texts.list)}
      </Button>
      <Button size="sm" variant="danger-soft" disabled={change.isPending} onClick={remove}>
        {t(texts.remove)}
      </Button>
    </div>
  );
}
