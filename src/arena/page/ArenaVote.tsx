import { useState } from "react";
import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { performDeed } from "@/core/deeds/performDeed";
import { useText } from "@/core/language/useText";
import type { Contestant } from "../contestants/contestant";
import { reloadArena } from "../season/api";
import { freeVote } from "../vote/api";
import { voteRefusals } from "../vote/texts";
import { useFreeVotesLeft } from "../vote/useFreeVotesLeft";
import { VoteSheet } from "../vote/VoteSheet";
import { VoteSuccessCard } from "../vote/VoteSuccessCard";
import { addToShownTotal } from "./api";
import { freeVoteToasts } from "./texts";
import { useGuestGate } from "./useGuestGate";

interface ArenaVoteProps {
  isCn: boolean;
  contestId: string;
  contestant: Contestant;
  startsWith?: "lucky";
  onClose(): void;
}

/** The page's vote sheet. After a free vote the page shows a card of its own, with the contestant's new total. */
export function ArenaVote({ isCn, contestId, contestant, startsWith, onClose }: ArenaVoteProps) {
  const t = useText();
  const freeVotesLeft = useFreeVotesLeft();
  const passesGuestGate = useGuestGate();
  const [voted, setVoted] = useState(false);
  const shared = { isCn, onClose, photoUrl: contestant.photo_url };

  function report(error: unknown) {
    const known = freeVoteToasts[failureCode(error) ?? ""];
    if (known) toast.error(t(known.title), { description: t(known.description) });
    else toast.error("Error", { description: explainFailure(error, voteRefusals) });
    return false;
  }

  async function castFreeVote() {
    if (!passesGuestGate()) return false;
    const voterId = await currentUserId();
    if (!voterId) return report({ code: "UNAUTHORIZED" });

    const stored = await performDeed(freeVote(contestant.id), { voterId, contestId }).then(
      () => true,
      report,
    );
    if (stored) addToShownTotal(contestant.id);
    setVoted(stored);
    void reloadArena();
    return stored;
  }

  if (voted) {
    return (
      <VoteSuccessCard {...shared} contestantName={contestant.name} voteCount={contestant.total_votes} />
    );
  }
  return (
    <VoteSheet
      {...shared}
      selectedName={contestant.name}
      contestantId={contestant.id}
      contestId={contestId}
      startsWith={startsWith}
      freeVotesLeft={freeVotesLeft}
      onFreeVote={castFreeVote}
      onPaidVoteSuccess={reloadArena}
    />
  );
}
