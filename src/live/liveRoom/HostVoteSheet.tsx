import { useState } from "react";
import { toast } from "sonner";
import { reloadArena } from "@/arena/season/api";
import { freeVote } from "@/arena/vote/api";
import { voteRefusals } from "@/arena/vote/texts";
import { useFreeVotesLeft } from "@/arena/vote/useFreeVotesLeft";
import { VoteSheet } from "@/arena/vote/VoteSheet";
import { VoteSuccessCard } from "@/arena/vote/VoteSuccessCard";
import type { RefusalWords } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import type { HostContestant } from "./api";

interface HostVoteSheetProps {
  roomId: string;
  contestant: HostContestant;
  onClose(): void;
}

const refusals: RefusalWords = voteRefusals;

export default function HostVoteSheet({ roomId, contestant, onClose }: HostVoteSheetProps) {
  const { id, name, contest_id: contestId, photo_url: photoUrl } = contestant;
  const freeVotesLeft = useFreeVotesLeft();
  const [voted, setVoted] = useState(false);
  const thank = () => toast.success(`已为 ${name} 投票！`);

  const voting = useDeed(freeVote(id), {
    onDone() {
      thank();
      setVoted(true);
    },
    onRefused({ code = "" }) {
      toast.error(refusals[code]?.zh ?? "投票失败,请重试");
      void reloadArena();
    },
  });

  const shared = { isCn: true, photoUrl, onClose };
  if (voted) return <VoteSuccessCard {...shared} contestantName={name} voteCount={1} />;
  return (
    <VoteSheet
      {...shared}
      selectedName={name}
      contestantId={id}
      freeVotesLeft={freeVotesLeft}
      onFreeVote={() => voting.mutate({ contestId, roomId })}
      votingFree={voting.isPending}
      onPaidVoteSuccess={thank}
    />
  );
}
