import { toast } from "sonner";
import { reloadArena } from "@/arena/season/api";
import { freeVote } from "@/arena/vote/api";
import { voteRefusals } from "@/arena/vote/texts";
import { useFreeVotesLeft } from "@/arena/vote/useFreeVotesLeft";
import { VoteSheet } from "@/arena/vote/VoteSheet";
import { currentUserId } from "@/core/auth/session";
import { DEED_NOTICES, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { performDeed } from "@/core/deeds/performDeed";
import type { HostContestant } from "./api";

interface HostVoteSheetProps {
  roomId: string;
  contestant: HostContestant;
  onClose(): void;
}

const refusals: RefusalWords = { ...DEED_NOTICES, ...voteRefusals };

export default function HostVoteSheet({ roomId, contestant, onClose }: HostVoteSheetProps) {
  const freeVotesLeft = useFreeVotesLeft();
  const thank = () => toast.success(`已为 ${contestant.name} 投票！`);

  async function voteFree() {
    try {
      const voterId = (await currentUserId()) ?? "";
      await performDeed(freeVote(contestant.id), { voterId, contestId: contestant.contest_id, roomId });
      thank();
      return true;
    } catch (error) {
      // Perhaps the votes of the day are used up, or the contest has ended.
      void reloadArena();
      toast.error(refusals[failureCode(error) ?? ""]?.zh ?? "投票失败,请重试");
      return false;
    }
  }

  return (
    <VoteSheet
      isCn
      selectedName={contestant.name}
      contestantId={contestant.id}
      contestId={contestant.contest_id}
      photoUrl={contestant.photo_url}
      freeVotesLeft={freeVotesLeft}
      onFreeVote={voteFree}
      onPaidVoteSuccess={thank}
      onClose={onClose}
    />
  );
}
