import { useState } from "react";
import { useExclusive } from "@/core/async/useExclusive";
import { useOnceShown } from "@/core/async/useOnceShown";
import { explainFailure } from "@/core/backend/explainFailure";
import type { ChatConversation } from "@/core/chat/conversations";
import type { MemberProfile } from "@/core/chat/people";
import { useUserSearch } from "@/core/chat/useUserSearch";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { SearchInput } from "@/ui/forms/SearchInput";
import { ErrorState } from "@/ui/frame/ErrorState";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { MemberRow } from "./MemberRow";
import { texts } from "./texts";

interface AddPeopleSheetProps {
  open: boolean;
  members: MemberProfile[];
  onClose: () => void;
  /** Gives the chat in which the candidate is now, or null after a failure. */
  onInvite: (candidate: MemberProfile) => Promise<ChatConversation | null>;
  /** Not called once the sheet is closed: what is being written by then is meant for those who were there before. */
  onJoined: (joined: ChatConversation) => void;
}

export function AddPeopleSheet({ open, onClose, ...search }: AddPeopleSheetProps) {
  const t = useText();
  return (
    <BottomSheet
      bleed
      open={open}
      onOpenChange={onClose}
      title={t(texts.addPeople)}
      className="h-[min(80dvh,32rem)]"
    >
      <CandidateSearch {...search} />
    </BottomSheet>
  );
}

function CandidateSearch({ members, onInvite, onJoined }: Omit<AddPeopleSheetProps, "open" | "onClose">) {
  const t = useText();
  const [query, setQuery] = useState("");
  const { status, users: found, error, retry } = useUserSearch(query);
  const [inviting, run] = useExclusive();
  const onceShown = useOnceShown();

  const invite = (candidate: MemberProfile) =>
    run(async () => {
      const joined = await onInvite(candidate);
      if (joined) onceShown(() => onJoined(joined));
    });

  const candidates = found.filter((user) => !members.some((member) => member.user_id === user.user_id));
  return (
    <>
      <div className="px-5 pt-1">
        <SearchInput autoFocus value={query} onValueChange={setQuery} placeholder={t(texts.search)} />
      </div>
      {status === "failed" && <ErrorState title={explainFailure(error)} onRetry={retry} />}
      {status !== "failed" && candidates.length === 0 ? (
        <p className="px-5 py-10 text-center text-muted text-sm">
          {t(status === "idle" ? texts.typeMore : texts.noMatch)}
        </p>
      ) : (
        <ul className="px-1">
          {candidates.map((candidate) => (
            <MemberRow
              key={candidate.user_id}
              member={candidate}
              action={
                <Button size="sm" variant="soft" disabled={inviting} onClick={() => invite(candidate)}>
                  {t(texts.add)}
                </Button>
              }
            />
          ))}
        </ul>
      )}
    </>
  );
}
