/*
 * Connects the vote sheet to the arena page for one contestant. A free vote passes the guest gate
 * and goes to the backend; success raises the total in the cached standings and swaps the sheet
 * for a card, while a refusal becomes a toast and a new read of the arena. Paid votes run within
 * the sheet, which shows a card of its own.
 */
import { useState } from "react";
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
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

  const voting = useDeed(freeVote(contestant.id), {
    refusals: voteRefusals,
    onDone: () => setVoted(true),
    onRefused({ code = "", reason }) {
      // A code with wording of its own gets it; any other refusal shows its reason under a plain
      // "Error".
      const known = freeVoteToasts[code];
      if (known) toast.error(t(known.title), { description: t(known.description) });
      else toast.error("Error", { description: reason });
      void reloadArena();
    },
  });

  function voteFree() {
    if (!passesGuestGate()) return;
    // The page takes `contestant` from the cached standings, so raising the total there from 12 to
    // 13 makes the success card show 13 without waiting for a read.
    voting.mutate({ contestId }, { onSuccess: () => addToShownTotal(contestant.id) });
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
      startsWith={startsWith}
      freeVotesLeft={freeVotesLeft}
      onFreeVote={voteFree}
      votingFree={voting.isPending}
    />
  );
}
