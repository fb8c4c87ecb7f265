/*
 * Lists the vote packages of the contestant's event and buys one when it is pressed. Each button
 * builds its own cast and sends it through the shared ballot, after a confirmation unless test
 * mode is on. The tab remembers which package was chosen last, because the pending flag belongs to
 * the whole ballot and does not tell which button started it.
 */
import { useQuery } from "@tanstack/react-query";
import { Package } from "lucide-react";
import { useState } from "react";
import type { Row } from "@/core/backend/client";
import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Spinner } from "@/ui/frame/Spinner";
import { confirm } from "@/ui/overlays/confirm";
import { votePackagesQuery } from "./api";
import { packageTexts as texts } from "./texts";
import type { Ballot } from "./useCast";

interface PackageButtonProps {
  offer: Row<"vote_packages">;
  ballot: Ballot;
  /**
   * Decides only where the spinner appears. The disabling follows isPending, so while one purchase
   * runs the other packages cannot be pressed either.
   */
  isChosen: boolean;
  onChoose(): void;
}

function PackageButton({ offer, ballot, isChosen, onChoose }: PackageButtonProps) {
  const t = useText();
  const { id, name, vote_count, bonus_lottery_entries: bonus, price_quon } = offer;
  const { settings, send, isPending } = ballot;
  const { testMode } = settings;
  const price = formatQuon(price_quon, "price");

  // The price shown in the question is formatted, but the cast carries the raw price_quon of the
  // offer.
  async function cast() {
    const question = {
      title: t(texts.question(name, price)),
      description: t(texts.isFinal),
      confirmLabel: t(texts.buy),
    };
    // In test mode the left side is false, so the question is never opened. Otherwise a refusal
    // ends here, before anything is marked or sent.
    if (!testMode && !(await confirm(question))) return;
    // Comes after the question, so that a package the voter declined is not marked, and before
    // sending, so that the spinner has its place once the request is pending.
    onChoose();
    // The bonus is not part of vote_count in the cast. It enters only the test message: 10 votes
    // with a bonus of 2 pass 10 and 12 to that text.
    send(
      { vote_type: "package", package_id: id, vote_count, paid_quon: price_quon, test_mode: testMode },
      testMode ? texts.doneInTest(name, vote_count, vote_count + bonus) : texts.done(name, vote_count, price),
    );
  }

  return (
    <CardButton disabled={isPending} onClick={cast} className="flex items-center gap-3 tabular-nums">
      <span className="min-w-0 flex-1">
        <span className="block font-semibold">{name}</span>
        <span className="block text-muted text-sm">
          {t(texts.votes(vote_count))}
          {bonus > 0 && t(texts.bonus(bonus))}
        </span>
      </span>
      {isPending && isChosen && <Spinner size="sm" />}
      <span className="text-right">
        <span className="block font-semibold text-accent">{price} Quon</span>
        <span className="block text-muted text-xs">{formatUsd(offer.price_usd)}</span>
      </span>
    </CardButton>
  );
}

export function PackageTab({ ballot }: { ballot: Ballot }) {
  const t = useText();
  // Not cleared when a purchase ends. That does no harm to the spinner, which also needs
  // isPending, and the next choice replaces it.
  const [chosen, setChosen] = useState<string | null>(null);
  const packages = useQuery(votePackagesQuery(ballot.contestant.event_id));
  return (
    <QueryView query={packages} empty={<EmptyState icon={Package} title={t(texts.none)} />}>
      {(offers) =>
        offers.map((offer) => (
          <PackageButton
            key={offer.id}
            offer={offer}
            ballot={ballot}
            isChosen={offer.id === chosen}
            onChoose={() => setChosen(offer.id)}
          />
        ))
      }
    </QueryView>
  );
}
